#include "pvp/defence/venus_def.h"

#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "pvp/defence/venus_atk.h"
#include "state/raid.h"
#include "units/health_bar.h"

static const Behaviour known("VenusDef", Behaviour::Adds<VenusDef>);

void VenusDef::Created() {
    fighter = owner.Get<Fighter>();
    healthBar = owner.Need<HealthBar>("HpCanvas");
}

void VenusDef::Enabled() {
    fighter->hitpoints = fighter->currenthitpoints = RaidState::venushp[LevelOf(Puntos.raid.currentenemyvhp)];
    healthBar->Show(*fighter);
    ShowStars();
}

/// The average of its three levels.
void VenusDef::ShowStars() const {
    const int levels = Puntos.raid.currentenemyvhp + Puntos.raid.currentenemyvrange + Puntos.raid.currentenemyvatk;
    const auto& places = healthBar->owner.Need("stars").Children();
    const int stars = std::clamp(Round(static_cast<float>(levels) / 3), 1, static_cast<int>(places.size()));
    for (size_t i = 0; i < places.size(); ++i) places[i]->SetActive(static_cast<int>(i) < stars);
}

void VenusDef::Struck(Fighter*) { healthBar->Show(*fighter); }

void VenusDef::Stop() { owner.Below<VenusAtk>()->Die(); }

void VenusDef::Fall(Text) {
    constexpr double lies = 5;
    healthBar->owner.SetActive(false);
    After(lies, [this] { owner.SetActive(false); });
}
