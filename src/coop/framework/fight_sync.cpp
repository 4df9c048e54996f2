#include "coop/framework/fight_sync.h"

#include <cmath>

#include <spdlog/fmt/fmt.h>

#include "coop/fighters/boss_health.h"
#include "coop/fighters/coop_boss.h"
#include "coop/fighters/move_other.h"
#include "coop/framework/fight_course.h"
#include "coop/framework/room_mates.h"
#include "coop/framework/room_record.h"
#include "coop/framework/room_rules.h"
#include "coop/framework/shared_room.h"
#include "platform/stage/layout.h"
#include "platform/stage/stage.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "platform/widgets/list.h"
#include "state/coop.h"

static const Behaviour known("FightSync", Behaviour::Adds<FightSync>);

namespace {

const DataNode& Record() { return SharedRoom::The()->Record(); }

/// In percent of all bosses' hit points; at most 100, however hard the last blow was. Halves go to the even neighbour,
/// as on every other screen.
float ShareOf(int damage) {
    const RoomRules& rules = RoomRules::Now();
    int all = 0;
    for (const RoomRules::Boss& boss : rules.bosses) all += boss.final ? *boss.final : 0;
    if (all == 0) return 0;
    const float fine = rules.decimals == 2 ? 100 : 10;
    return std::min(std::nearbyint(100 * static_cast<float>(damage) / static_cast<float>(all) * fine) / fine, 100.0f);
}

void ShowShare(const Object& row, float share) {
    row.Need<Image>("dmgbar/Dbar").fill = share / 100;
    row.Need<Label>("dmgbar/dmg").SetText(fmt::format("{}%", share));
}

void BeginShare(const Object& row) {
    row.Need("dmgbar").SetActive(true);
    ShowShare(row, 0);
}

/// Adds up everybody's damage to one boss, which `hits` holds by player id, and shows each friend's share, which counts
/// both bosses.
int64_t SumUp(const Data& hits, int boss) {
    int64_t sum = 0;
    for (const auto& [id, value] : hits.Children()) {
        const int dealt = RoomRecord::hits.read(value).value_or(0);
        sum += dealt;
        RoomMate* mate = RoomMates::The()->Find(id);
        if (!mate) continue;
        mate->damage[boss] = std::max(dealt, 0);
        ShowShare(*mate->row, ShareOf(mate->damage[0] + mate->damage[1]));
    }
    return sum;
}

std::vector<Object*> Rows() { return RoomMates::The()->owner.Get<List>()->Entries(); }

}  // namespace

void FightSync::Entered() {
    const auto listen = [&](const char* totals, void (FightSync::*hear)(const Data&)) {
        Record().At(totals).OnValue(this, [this, hear](const Data& hits) {
            if (hits.Exists() && SharedRoom::The()->IsIn()) (this->*hear)(hits);
        });
    };
    listen("King/hp", &FightSync::GetEnemyHp);
    listen("Queen/hp", &FightSync::GetQueenHp);
    HearBoss(RoomRecord::bossPlace, 1, [](CoopBoss& boss, Vec2 place) { boss.GetPos(place); });
    HearBoss(RoomRecord::waypoint, 1, [](CoopBoss& boss, int waypoint) { boss.GetPos(waypoint); });
    const auto attack = [](CoopBoss& boss, const BossMove& move) {
        if (!move.attack) return;
        FightCourse& course = *FightCourse::The();
        if (course.HearsOldNews()) boss.CatchUp();
        const bool late = course.LateBy(move.seconds) > 0;
        late ? boss.Miss(move.attack, move.variant) : boss.GetAtk(move.attack, move.variant);
    };
    HearBoss(RoomRecord::move, 1, attack);
    HearBoss(RoomRecord::secondMove, 2, attack);
}

/// A game master who begins to watch during a fight receives the damage before the players who dealt it.
void FightSync::Came(RoomMate& mate) {
    if (!shares) return;
    BeginShare(*mate.row);
    SumUp(heard, 0);
}

// --- Ants ---

void FightSync::Reported(RoomMate& mate, const Data& dyn) {
    if (const auto ant = RoomRecord::place.In(dyn); ant && mate.ant) mate.ant->GetPos(*ant);
}

// --- What the leader's bosses do ---

template <class Value, class Hear>
void FightSync::HearBoss(const RoomKey<Value>& key, int number, Hear hear) {
    key.At(Record()).OnValue(this, [&key, number, hear](const Data& told) {
        const std::optional<Value> value = key.read(told);
        const BossHealth* health = BossHealth::Of(number);
        CoopBoss* boss = health ? health->owner.Get<CoopBoss>() : nullptr;
        if (value && boss && !SharedRoom::The()->Leads() && SharedRoom::The()->IsIn()) hear(*boss, *value);
    });
}

// --- Everybody's damage ---

void FightSync::SendKingHp(int dealt) { Tell(0, dealt); }
void FightSync::SendQueenHp(int dealt) { Tell(1, dealt); }

void FightSync::Tell(int boss, int dealt) {
    ShowOwnShare();
    if (dealt <= told[boss] || FightCourse::The()->IsOver()) return;
    told[boss] = dealt;
    SharedRoom::The()->Tell(boss == 0 ? RoomRecord::hits : RoomRecord::secondHits, dealt);
}

void FightSync::ShowOwnShare() const { ShowShare(*RoomMates::The()->OwnRow(), ShareOf(Puntos.coop.coopdmg)); }

void FightSync::GetEnemyHp(const Data& hits) {
    FightCourse::The()->Begin();
    if (!std::exchange(shares, true)) {
        for (const Object* row : Rows()) BeginShare(*row);
    }
    heard = hits;
    const int64_t sum = SumUp(hits, 0);
    if (BossHealth* boss = BossHealth::Of(1)) boss->GetHP(sum);
}

void FightSync::GetQueenHp(const Data& hits) {
    FightCourse::The()->ShowSecondBoss();
    const int64_t sum = SumUp(hits, 1);
    if (BossHealth* boss = BossHealth::Of(2)) boss->GetHP(sum);
}
