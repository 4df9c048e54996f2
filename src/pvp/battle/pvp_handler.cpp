/*
 * Runs the raid's clock and brings the raid to a single end. Frame waits until both sides are
 * placed, initialises once and then counts down, while kills and losses arrive through CountKill
 * and UpdateNumbers. Running out of units, time or will, or felling the queen, each tries to set
 * isover; the first to do so has the results calculated, and later ones return without effect.
 */
#include "pvp/battle/pvp_handler.h"

#include "interface/game_window.h"
#include "persistence/online.h"
#include "persistence/outbox.h"
#include "persistence/raid_record.h"
#include "persistence/save_data.h"
#include "platform/sound/sound.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/label.h"
#include "pvp/arena/raid_arena.h"
#include "pvp/raid_kind.h"
#include "state/raid.h"
#include "texts/news.h"
#include "texts/raids.h"

static const Behaviour known("PVPHandler", Behaviour::Adds<PVPHandler>);

void PVPHandler::Created() {
    owner.Need<Button>("cancelpanel/confirmcancelbt").pressed = [this] { CancelAtk(); };
    owner.Need<Button>("resultpanel/okbt").pressed = [this] { Continue(); };
}

// --- The clock ---

void PVPHandler::Frame() {
    // Comes before the returns below, so the warning stays current while the raid loads and after
    // it has ended.
    owner.Need<Label>("networkwarn").SetText(Online::WarningText());
    if (!initialized && RaidArena::Begun()) Initialize();
    // Checks isover after Initialize, which can itself end the raid.
    if (!initialized || isover) return;
    ShowTime();
    timer -= Clock::Frame();
    if (timer <= 0) TimeUP();
}

void PVPHandler::Initialize() {
    initialized = true;
    Music::Play("music/battle");
    playerinitialunits = Puntos.raid.playerunits;
    enemyinitialunits = Puntos.raid.pvpenemyunits;
    Puntos.raid.pvpenemyfcannons = static_cast<int>(Puntos.raid.enemyplants.size());
    score.Begin();
    ShowPlayers();
    ShowTime();
    // Before UpdateNumbers: without an army the raid ends there at once, which removes the mark again.
    if (RaidKind::Now().rated) RaidRecord::MarkOpponent();
    if (RaidKind::Now().counts) Pay();
    Start(KeepInTouch());
    UpdateNumbers();
}

/// Token and shield are used up only now, so a raid that never gets this far costs neither.
void PVPHandler::Pay() {
    Puntos.raid.pherobdaily = std::max(0, Puntos.raid.pherobdaily - 1);
    Outbox::Save(Writer::PheroDailies);
    if (RaidKind::Now().rated && Puntos.raid.endsshield) SaveData::SaveShieldFromGemShop(0, 0);
}

/// Keeps the player marked as online, so that nobody raids their colony meanwhile.
Routine PVPHandler::KeepInTouch() const {
    constexpr double pause = 20;
    while (true) {
        co_await RealSeconds(pause);
        // Checked after the pause, since the raid may have ended during it.
        if (isover) co_return;
        SaveData::MarkOnline();
        Online::SaveSrvTime();
    }
}

void PVPHandler::QuitAsked() {
    if (Online::HoldsQuit()) return;
    // Saves and quits only at the first request, however often it is repeated.
    if (!std::exchange(quits, true)) SaveData::SaveAndQuit();
}

// --- The score ---

void PVPHandler::CountKill(int kill) {
    if (isover) return;
    // Only if Add returns true is the score cut and a defeat checked; otherwise the display alone
    // is refreshed.
    score.Add(kill) ? UpdateNumbers() : ShowNumbers();
}

void PVPHandler::UpdateNumbers() {
    score.Cut();
    ShowNumbers();
    if (Puntos.raid.playerunits < 1) Lose();
}

// --- The ends ---

void PVPHandler::End(Text why) {
    if (std::exchange(isover, true)) return;
    owner.Need<Label>("timesuptext").SetText(why);
    CalculateResults();
}

void PVPHandler::Lose() { End(Lang::unitsover); }
void PVPHandler::TimeUP() { End(Lang::timeup); }
void PVPHandler::CancelAtk() { End(Lang::cancelledattack); }

void PVPHandler::Win() {
    // Set before UpdateNumbers, so that a victory without surviving units isn't turned into a
    // defeat there: Lose then finds the raid over.
    if (std::exchange(isover, true)) return;
    score.TakeAll();
    UpdateNumbers();
    CalculateResults();
}
