#include "pvp/combatants/blue_queen.h"

#include "platform/picture/animation.h"
#include "platform/picture/particles.h"
#include "platform/sound/sound.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "state/raid.h"
#include "units/health_bar.h"
#include "units/landmarks.h"

static const Behaviour known("BlueQueen", Behaviour::Adds<BlueQueen>);

void BlueQueen::Created() {
    fighter = owner.Get<Fighter>();
    healthBar = owner.Need<HealthBar>("HpCanvas");
}

void BlueQueen::Enabled() {
    constexpr int eachLevel = 120;
    fighter->hitpoints = fighter->currenthitpoints = Puntos.raid.pvpsoldierslevel * eachLevel;
    fighter->tough = true;
    healthBar->owner.SetActive(false);
}

void BlueQueen::Struck(Fighter*) {
    healthBar->Show(*fighter);
    Puntos.raid.pvpqueenunderattack = true;
}

void BlueQueen::Fall(Text) {
    constexpr double lies = 6;
    healthBar->owner.SetActive(false);
    Puntos.raid.pvpqueenunderattack = false;
    ShowScenery("decoratives", false);
    owner.Below<Animator>()->SetFlag("dead", true);
    for (const char* effect : {"dust", "blood"}) Particles::Burst(effect, owner.Position());
    Sound::From(owner.Position(), "fall");
    After(lies, [this] { owner.SetActive(false); });
}
