#include "pvp/combatants/bystander.h"

#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "units/body.h"

static const Behaviour known("Bystander", Behaviour::Adds<Bystander>);

void Bystander::Enabled() { Unbuilt("raids: what a " + std::string(owner.Get<Fighter>()->What().word) + " does"); }

void Bystander::Fall(int) {
    if (auto* body = owner.Get<Body>()) return body->Die();
    owner.SetActive(false);
}
