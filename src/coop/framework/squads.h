#pragma once

#include <vector>

#include "coop/framework/room_part.h"
#include "coop/framework/room_record.h"

/// The soldiers that each player brings: a tenth of the most that their colony can have. On the player's own screen
/// they follow orders; on the other screens, copies of them do what the player's game reports.
class Squads : public OnlyPart<Squads> {
public:
    void Entered() override;
    void Frame() override;
    void Dressed(RoomMate& mate, const Data& stat) override;
    void Reported(RoomMate& mate, const Data& dyn) override;

    // What the others are told about the player's own soldiers; see RoomLink.
    void SoldiersAtk(int boss);
    void SoldiersCancelAtk();
    void DieSelfSoldier(Object& soldier);

    /// Brings all of the player's own soldiers back to life.
    void Revive();
    /// How many of the player's own soldiers are alive.
    int Own() const { return own; }
    /// How many the player has brought.
    int Full() const { return static_cast<int>(squad.size()); }

private:
    void Report(int boss) const;
    void TellAmount() const;

    std::vector<Ref<Object>> squad;  // by their index, fallen ones too
    int own = 0;
};
