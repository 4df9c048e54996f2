#pragma once

#include <array>

#include "coop/framework/room_part.h"
#include "coop/framework/room_record.h"

/// Keeps the fight in step on all screens. Each player reports where their ant is and how much damage they have dealt
/// so far; the leader also reports what the bosses do. A boss's remaining hit points are its `final` ones less
/// everybody's damage.
class FightSync : public OnlyPart<FightSync> {
public:
    void Entered() override;
    void Came(RoomMate& mate) override;
    void Reported(RoomMate& mate, const Data& dyn) override;

    // The player's damage; see RoomLink. CoopRoom calls these only while the player is in.
    void SendKingHp(int dealt);
    void SendQueenHp(int dealt);

private:
    template <class Value, class Hear>
    void HearBoss(const RoomKey<Value>& key, int number, Hear hear);
    /// Reports the player's total damage to a boss if it has grown, and time is left.
    void Tell(int boss, int dealt);
    /// Everybody's damage to one boss has changed: shows each player's share in the list, and tells the boss the sum.
    /// The first such report begins the fight.
    void GetEnemyHp(const Data& hits);
    void GetQueenHp(const Data& hits);
    void ShowOwnShare() const;

    std::array<int, 2> told{};  // the last total for each boss
    bool shares = false;        // the list shows everybody's share of the damage
    Data heard;                 // what all have dealt to the first boss
};
