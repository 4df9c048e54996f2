// The end of a raid: its results are saved and shown to the player.
#include <spdlog/fmt/fmt.h>

#include "clans/pool.h"
#include "economy/deeds.h"
#include "interface/colours.h"
#include "interface/game_window.h"
#include "persistence/raid_record.h"
#include "persistence/save_data.h"
#include "platform/sound/sound.h"
#include "platform/stage/clock.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "platform/widgets/label.h"
#include "pvp/battle/pvp_handler.h"
#include "pvp/raid_kind.h"
#include "state/chambers.h"
#include "state/leagues.h"
#include "state/quests.h"
#include "state/raid.h"
#include "state/statistics.h"
#include "texts/lang.h"
#include "texts/raids.h"

namespace {

struct Loot {
    const char* card;
    Chamber::Number chamber;
    int* gotten;
    int* left;
    int RaidResults::Bonus::*extra;
};
constexpr Loot loots[] = {
    {"fungus", Chamber::Food, &Puntos.raid.gottenfungus, &Puntos.raid.pvpfungus, &RaidResults::Bonus::food},
    {"leaf", Chamber::Leaf, &Puntos.raid.gottenleaf, &Puntos.raid.pvpleaf, &RaidResults::Bonus::leaf},
    {"seed", Chamber::Seed, &Puntos.raid.gottenseed, &Puntos.raid.pvpseed, &RaidResults::Bonus::seed},
    {"insectp", Chamber::Parts, &Puntos.raid.gotteninsectpart, &Puntos.raid.pvpinsectpart, &RaidResults::Bonus::insect},
};

void Store(const Loot& loot, RaidResults& results) {
    const Chamber& chamber = chambers[loot.chamber];
    const int brought = std::max(*loot.gotten + results.extra.*loot.extra, 0), before = *chamber.stock;
    *chamber.stock = StockWith(before, brought, (*chamber.capacity)[chamber.Level()]);
    results.lost.*loot.extra = brought - (*chamber.stock - before);
}

void CountRaid(bool victory) {
    if (RaidKind::Now().invented) {
        if (victory) ++Puntos.statistics.botwins;
        return;
    }
    ++Puntos.statistics.pvpbattles;
    ++(victory ? Puntos.statistics.pvpwins : Puntos.statistics.pvploses);
}

/// Informs all that count victories: quests, the guide, seasonal events and the clan.
void TellOfVictory(int pheromones) {
    for (int i = 0; i < pheromones; ++i) Happened(Deed::PheromoneWon);
    Happened(Deed::RaidPaid);
    Happened(Deed::RaidWon);
    ClanPool::RaisePoints(pheromones, true);
}

/// All in one frame, so that nothing is lost if the game is closed right after it.
void TakeHome(RaidResults& results) {
    const bool rated = RaidKind::Now().rated;
    Puntos.leagues.elorating += results.p1final;
    for (const Loot& loot : loots) Store(loot, results);
    Puntos.stock.*PayingLeague().phero += results.gottenphero;
    CountRaid(results.victory);
    if (results.victory) TellOfVictory(results.gottenphero);
    SaveData::SaveResForced();  // including the points of seasonal events
    SaveData::SaveStats();
    RaidRecord::SaveOutcome(rated);
    if (rated) RaidRecord::Report(results.destroyed, results.p2final);
}

}  // namespace

void PVPHandler::CalculateResults() {
    Clock::scale = 0;
    Music::Stop();
    owner.Need<Label>("news").SetText("");
    owner.Need<GameWindow>("cancelpanel").Close();
    owner.Need("solapacancel").SetActive(false);  // there is nothing left to give up
    results = RaidResults::Of(score.Destroyed());
    if (RaidKind::Now().counts) TakeHome(results);
    ShowResults();
    for (const Loot& loot : loots) *loot.gotten = 0;
    Start(PopUpResult());
}

// --- The panel ---

void PVPHandler::ShowResults() const {
    const Object& panel = owner.Need("resultpanel");
    const auto write = [&](const char* label, const std::string& text) { panel.Need<Label>(label).SetText(text); };
    const auto lost = [](int before, int now) { return Join({Lang::unitslost, before - now}); };
    write("resulttext", std::string(results.victory ? Lang::victory : Lang::defeat));
    const float first = RaidKind::Now().prizes.front();
    const std::string wanted = results.victory ? "" : fmt::format(" / {:.0f}%", first);
    write("percentage", fmt::format("{:.2f}%{}", results.destroyed, wanted));
    write("ranktext", results.p1final ? fmt::format("{:+}", results.p1final) : "0");
    write("punitslosttext", lost(playerinitialunits, Puntos.raid.playerunits));
    write("eunitslosttext", lost(enemyinitialunits, Puntos.raid.pvpenemyunits));
    if (!results.victory) {
        for (const char* label : {"resulttext", "ranktext"}) panel.Need<Label>(label).colour = alarmColour;
    }
    ShowPrizes("resultpanel/pheromones");
    ShowLoot();
}

/// "197/500": what was taken, of all that could be won. A test wins nothing, so it shows "0/0". Below it is what came
/// on top, or in red how much less was stored, as there was no more room. Nothing ever comes on top of an invented
/// colony's loot.
void PVPHandler::ShowLoot() const {
    const RaidKind& kind = RaidKind::Now();
    for (const Loot& loot : loots) {
        const Object& card = owner.Need("resultpanel/" + std::string(loot.card));
        const int taken = *loot.gotten, all = taken + std::max(*loot.left, 0);
        card.Need<Label>("got").SetText(kind.counts ? fmt::format("{}/{}", taken, all) : "0/0");
        const int lost = results.lost.*loot.extra;
        auto& extra = card.Need<Label>("extra");
        extra.SetText(kind.invented && !lost ? "" : fmt::format("{:+}", results.extra.*loot.extra - lost));
        if (lost > 0) extra.colour = alarmColour;
    }
}

Routine PVPHandler::PopUpResult() {
    constexpr double silence = 3, opening = 0.7, each = 1;
    co_await RealSeconds(silence);
    owner.Need<Label>("timesuptext").SetText("");
    owner.Need("resultpanel").SetActive(true);
    co_await RealSeconds(opening);
    for (int i = 0; i < results.gottenphero; ++i) {
        PopUp("resultpanel/pheromones", i);
        Sound::Play("gem");
        co_await RealSeconds(each);
    }
}

void PVPHandler::Continue() {
    Puntos.raid.returnfrompvp = Puntos.quests.dontshowtut = true;
    Stage::OpenScene("Scene01");
}
