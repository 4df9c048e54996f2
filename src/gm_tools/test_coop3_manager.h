#pragma once

#include "coop/framework/shared_room.h"

/// Lets a game master watch a room of the great frog. The players don't see the game master, who can only write in the
/// chat.
class TestCoop3Manager : public SharedRoom {
public:
    static TestCoop3Manager* The() { return dynamic_cast<TestCoop3Manager*>(SharedRoom::The()); }

    /// Chooses the frog's room, and the name and colour that mark a game master in the chat.
    static void BecomeMaster();

    void Created() override;
    /// Enters the private or public room with this code. Players who aren't game masters are told that there is none.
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
