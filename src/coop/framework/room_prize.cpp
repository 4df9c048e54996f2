#include "coop/framework/room_prize.h"

#include "clans/pool.h"
#include "coop/framework/ready_check.h"
#include "coop/framework/room_rules.h"
#include "economy/skin_manager.h"
#include "economy/till.h"
#include "events/christmas_crab.h"
#include "garden/flower_seeds.h"
#include "persistence/outbox.h"
#include "persistence/save_data.h"
#include "platform/stage/random.h"
#include "state/coop.h"
#include "state/events.h"
#include "state/feasts.h"
#include "state/home_map.h"
#include "state/skins.h"
#include "state/statistics.h"
#include "units/bonuses.h"

namespace {

bool ForClan(const RoomRules& rules) { return rules.clantries && Puntos.coop.OfClan(); }

/// Uses up today's paid win. False if there was none left, or if the player hasn't paid for the run.
bool TakeToday(const RoomRules& rules) {
    const ReadyCheck* entry = ReadyCheck::The();
    const bool feastIsOver = rules.IsChristmas() && Puntos.events.evento != Feast::christmas;
    if (!rules.Counts() || feastIsOver || (entry && !entry->HasPaid())) return false;
    return std::exchange(*(ForClan(rules) ? rules.clantries : rules.tries), 1) == 0;
}

bool DrawCostume(int costume) {
    constexpr int lucky = 155, all = 1001, perPetLevel = 10;  // a pet of level 40, doubled, still leaves 201 tickets
    if (Puntos.skins.skins2unlocked.at(static_cast<size_t>(costume))) return false;
    const int tickets = all - perPetLevel * static_cast<int>(PetLevelInRoom(PetStat::RoomCostume));
    if (Random::Whole(0, tickets) != lucky) return false;
    SkinManager::UnlockSpecialSkin(costume);
    return true;
}

/// The termites on the tree at home rest for a while after every victory, also one that pays nothing. The saved rest
/// begins now, in case the game is closed; for a player who walks home it begins anew there.
void LetTermitesRest() {
    SaveData::SaveTerOff(true);
    Puntos.map.termitesoff = true;
    Puntos.map.tertimelast = 0;
}

void CountTermites() {
    ++Puntos.statistics.cooprewards;
    SaveData::SaveTertries();
}

void CountCrab() {
    ++Puntos.statistics.crabrewards;
    if (Puntos.coop.crabbar < Puntos.coop.crabmaxbar) ++Puntos.coop.crabbar;
    Outbox::Save(Writer::CrabPts | Writer::Crabtries);
}

void CountFrog() {
    ++Puntos.statistics.frogrewards;
    if (Puntos.coop.frogbar < Puntos.coop.frogmaxbar) ++Puntos.coop.frogbar;
    if (Puntos.map.frogpond == 2) Puntos.map.frogpond = 1;  // the one at home leaves the workers in peace
    Outbox::Save(Writer::Frog);
    FlowerSeeds::AddRedSageSeed(1, false, true);
}

void CountSnowCrab() {
    Puntos.events.xcrabbar = std::min(Puntos.events.xcrabbar + 1, ChristmasCrab::xprogress);
    Outbox::Save(Writer::EventOthers);
}

constexpr void (*counts[])() = {CountTermites, CountCrab, CountFrog, CountSnowCrab};  // by room

}  // namespace

RoomPrize RoomPrize::Book() {
    constexpr int leader = 1;
    const RoomRules& rules = RoomRules::Now();
    if (rules.number == 1) LetTermitesRest();
    if (!TakeToday(rules)) return {};
    counts[rules.IsChristmas() ? RoomRules::christmas - 1 : rules.number - 1]();
    RoomPrize prize{.paid = true};
    if (rules.reward) prize.amount = Till::Credit(rules.Prize());
    if (rules.costume) prize.costume = DrawCostume(rules.costume);
    SaveData::SaveResources();
    SaveData::SaveStats();
    if (ForClan(rules) && Puntos.coop.cooprank == leader) ClanPool::WinRoom(rules.number);
    return prize;
}
