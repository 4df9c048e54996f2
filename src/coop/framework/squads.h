#pragma once

#include <vector>

#include "coop/framework/room_part.h"
#include "coop/framework/room_record.h"

/// The soldiers whom everybody brings: a tenth of his army. Each player's own ones do as he orders; on the other
/// screens copies of them do as he reports.
class Squads : public OnlyPart<Squads> {
public:
    void Entered() override;
    void Dressed(RoomMate& mate, const Data& stat) override;
    void Reported(RoomMate& mate, const Data& dyn) override;

    // What the others hear of the player's own; see RoomLink.
    void SoldiersAtk(int boss);
    void SoldiersCancelAtk();
    void DieSelfSoldier(Object& soldier);

    /// All of the player's own live again.
    void Revive();
    /// The player's own who live.
    int Own() const { return own; }
    /// How many of them came along.
    int Full() const { return static_cast<int>(squad.size()); }

private:
    void Report(int boss) const;
    void TellAmount() const;

    std::vector<Ref<Object>> squad;  // by their index, fallen ones too
    int own = 0;
};
