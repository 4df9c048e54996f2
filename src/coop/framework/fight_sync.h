#pragma once

#include <array>

#include "coop/framework/room_part.h"
#include "coop/framework/room_record.h"

/// Keeps the fight in step on all screens. Each player tells where his ant is and what he has dealt so far; the leader
/// also what the bosses do. A boss has its final hit points less the sum of all that was dealt.
class FightSync : public OnlyPart<FightSync> {
public:
    void Entered() override;
    void Came(RoomMate& mate) override;
    void Reported(RoomMate& mate, const Data& dyn) override;
    void LateFrame() override;

    // What goes out; see RoomLink. CoopRoom calls them only while the player is in.
    void SendPlayerPos(Vec2 place, int code);
    void SendKingPos(Vec2 place);
    void SendCrabPos(int waypoint);
    void SendKingAtk(int attack, int variant);
    void SendQueenAtk(int attack, int variant);
    void SendKingHp(int dealt);
    void SendQueenHp(int dealt);

private:
    template <class Value, class Hear>
    void HearBoss(const RoomKey<Value>& key, int number, Hear hear);
    /// All that the player has dealt to a boss, when it is more than before.
    void Tell(int boss, int dealt);
    /// What all have dealt to one boss: shares for the list, the sum for the boss. The first word of it begins the
    /// fight.
    void GetEnemyHp(const Data& hits);
    void GetQueenHp(const Data& hits);
    void ShowOwnShare() const;

    std::array<int, 2> told{};  // the last total for each boss
    bool shares = false;        // the list has bars
    Data heard;                 // what all have dealt to the first boss
};
