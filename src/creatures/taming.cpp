/*
 * Keeps one creature asleep in the chamber until its time is up, then hands it to the army.
 * StartCapture and ResumeCapture both end in LayDown, which sets running; from then on Frame
 * counts the time and draws the bar. When the time is full, Frame waits for the server's answer,
 * and AddToArmy does the rest. Species, skin, start and progress live in Puntos.creatures, where a
 * species of 0 means that the chamber is free.
 */
#include "creatures/taming.h"

#include <spdlog/fmt/fmt.h>

#include "army/army.h"
#include "creatures/meadow.h"
#include "economy/deeds.h"
#include "interface/alerts.h"
#include "interface/map_bar.h"
#include "interface/menus.h"
#include "persistence/online.h"
#include "persistence/save_data.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "state/chambers.h"
#include "state/creatures.h"
#include "state/moments.h"
#include "state/species.h"
#include "state/statistics.h"
#include "texts/creatures.h"
#include "texts/lang.h"
#include "units/creature.h"
#include "units/long_body.h"

static const Behaviour known("Taming", Behaviour::Adds<Taming>);

namespace {

constexpr float shortest = 0.1f;  // seconds that are always left when a saved taming goes on

// A start that seems to lie in the future, because the clocks differ, counts as 0 seconds.
float TamedFor(int64_t serverSecond) { return static_cast<float>(std::max<int64_t>(SecondsSince(serverSecond), 0)); }

// Saving comes first, because it still needs the species and the skin that the next lines wipe
// out.
void FreeChamber() {
    SaveData::SaveTaming(Puntos.creatures.tamingspecies, false, Puntos.creatures.tamingskin);
    Puntos.creatures.tamingspecies = Puntos.creatures.tamingskin = 0;
    Puntos.creatures.tamingtime = 0;
    Puntos.creatures.tamedseconds = 0;
}

}  // namespace

void Taming::Created() { bar = owner.Need<MapBar>("storebar"); }

// --- It begins ---

void Taming::StartCapture(const Species& species, int skin) {
    SaveData::SaveTaming(species.id, true, skin);
    Puntos.creatures.tamedseconds = 0;
    LayDown(species);
}

void Taming::ResumeCapture() {
    if (!Puntos.creatures.tamingspecies) return;
    const Species* species = FindSpecies(Puntos.creatures.tamingspecies);
    // A saved species that is unknown or has no timer could never finish, so the chamber is freed
    // instead.
    if (!species || !species->tamingtimer) return FreeChamber();
    // Without a built chamber nothing is laid down, but the saved taming stays as it is.
    if (Puntos.chambers[Chamber::Creatures].level < 1) return;
    // The species holds a pointer to a member: it names the field of Puntos.creatures with its
    // full duration.
    const auto whole = static_cast<float>(Puntos.creatures.*species->tamingtimer);
    // With a duration of 3600, progress starts at 3599.9 at most. So even a taming that ran out
    // long ago is laid down first and ends through Frame, like one that was watched.
    Puntos.creatures.tamedseconds = std::min(TamedFor(Puntos.creatures.tamingtime), whole - shortest);
    LayDown(*species);
}

void Taming::LayDown(const Species& species) {
    Creature* one = Meadow::Bring(species, Puntos.creatures.tamingskin);
    creature = one->owner;
    creature->SetPosition(owner.Position());
    creature->SetTurn(owner.Turn());
    // Scale 1 stands for the size in the wild: a chamberscale half as large as the wildscale gives
    // 0.5.
    const float size = species.chamberscale / species.wildscale;
    creature->SetLocalScale({size, size});
    creature->SetActive(true);
    constexpr float curl = -18;  // degrees from piece to piece: stretched out, a long body would lie in the wall
    creature->Get<LongBody>()->LieDown(curl);
    one->fighter->Enter(Fighter::State::Captured);
    one->fighter->dead = true;  // so that nobody attacks it
    tamed = &species;
    running = true;
}

// --- It goes on ---

void Taming::Frame() {
    if (!running) return;
    const auto whole = static_cast<float>(Puntos.creatures.*tamed->tamingtimer);
    const float slept = TamedFor(Puntos.creatures.tamingtime) - 1;  // by the server's clock, which cuts off fractions
    // Frames give a smooth count, and the clock catches up after a pause: at 40 counted seconds
    // and 101 by the clock, it goes on from 100. Progress never falls back.
    Puntos.creatures.tamedseconds = std::max(Puntos.creatures.tamedseconds + Clock::Frame(), slept);
    // Cleared before the wait for the server, so later frames return early and the creature cannot
    // join twice.
    running = Puntos.creatures.tamedseconds < whole;
    if (running) return ShowTime(whole);
    bar->Hide();
    Online::WhenAnswered([self = Ref<Taming>(*this)] {
        if (self) self->AddToArmy();
    });
}

void Taming::ShowTime(float whole) {
    const int left = static_cast<int>(whole - Puntos.creatures.tamedseconds);
    // With 3725 seconds left this gives 01:02:05, but without hours only 02:05, so a species that
    // takes an hour or longer needs the flag.
    const std::string hours = tamed->hours ? fmt::format("{:02}:", left / 3600) : "";
    bar->Show(fmt::format("{} {}{:02}:{:02}", Lang::enslaving, hours, left / 60 % 60, left % 60));
    bar->Fill(Puntos.creatures.tamedseconds / whole);
}

void Taming::AddToArmy() {
    // Copied before FreeChamber sets the skin to 0.
    const DefInsect joining{.type = tamed->id, .skin = Puntos.creatures.tamingskin};
    FreeChamber();
    Army::Join(joining);
    ++Puntos.statistics.insectscaptured;
    Happened(Deed::CreatureTamed);
    SaveData::SaveStats();
    Alerts::ShowAlertWindow(Alerts::Outcome, tamed->added, tamed->Icon());
    Menus::UpdateResources();
    // The object came from the pool, so the chamber's scale is undone before it is switched off.
    creature->SetLocalScale({1, 1});
    creature->SetActive(false);
}
