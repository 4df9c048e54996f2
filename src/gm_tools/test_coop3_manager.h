#pragma once

#include "coop/framework/shared_room.h"

/// A game master looks in at a room of the great frog: nobody sees him there, and he does nothing but speak.
class TestCoop3Manager : public SharedRoom {
public:
    static TestCoop3Manager* The() { return dynamic_cast<TestCoop3Manager*>(SharedRoom::The()); }

    /// The room is the frog's, and whatever is said there comes from a game master.
    static void BecomeMaster();

    void Created() override;
    /// By the code of the room, a private one or one for all. For whoever is no game master there is no room.
    Handler Enter(std::string code, bool isPrivate);

    Role Plays() const override { return Role::Watches; }
    void End(int why) override;
    void Win() override;

private:
    void Join();
    bool MissesLeader(const Data& online) const;
    void PlayersChanged() override;

    bool joining = false;
};
