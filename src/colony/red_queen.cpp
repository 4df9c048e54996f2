/*
 * Gives the red queen her hit points, shows her health bar when she is struck, and passes her
 * death on to RedAntRandomizator, which ends the colony.
 */
#include "colony/red_queen.h"

#include "colony/red_colony.h"
#include "persistence/online.h"
#include "platform/picture/particles.h"
#include "platform/sound/sound.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "units/health_bar.h"

static const Behaviour known("RedQueen", Behaviour::Adds<RedQueen>);

void RedQueen::Created() {
    fighter = owner.Get<Fighter>();
    healthBar = owner.Need<HealthBar>("HpCanvas");
}

void RedQueen::Enabled() {
    fighter->hitpoints = fighter->currenthitpoints = 30;
    fighter->tough = true;
    healthBar->owner.SetActive(false);
}

void RedQueen::Struck(Fighter*) {
    constexpr float peace = 5;  // seconds without a blow after which the fight is over
    healthBar->Show(*fighter);
    healthBar->HideAfter(peace);
}

void RedQueen::Fall(Text) {
    for (const char* effect : {"dust", "blood"}) Particles::Burst(effect, owner.Position());
    Sound::From(owner.Position(), "fall");
    RedAntRandomizator::ShowThrone(false);
    // The throne is hidden at once, but the colony dies after the answer. The lambda holds nothing
    // of this queen, so her object may be gone by then.
    Online::WhenAnswered([] { RedAntRandomizator::KillQueen(); });
}
