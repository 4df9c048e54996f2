#include "pvp/defence/venus_def.h"

#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "pvp/defence/venus_atk.h"
#include "state/puntos.h"

static const Behaviour known("VenusDef", Behaviour::Adds<VenusDef>);

void VenusDef::Enabled() {
    auto& self = *owner.Get<Fighter>();
    self.hitpoints = self.currenthitpoints = RaidState::venushp[Puntos.currentenemyvhp];
}

void VenusDef::Stop() {
    if (auto* head = owner.Below<VenusAtk>()) head->Die();
}

void VenusDef::Fall(int) {
    constexpr double lies = 5;
    After(lies, [this] { owner.SetActive(false); });
}
