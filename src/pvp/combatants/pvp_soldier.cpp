/*
 * Adds a single spell of invincibility to the soldier's usual behaviour, shown by a second sprite
 * over the ant. Switching the soldier on refills the spell and hides that sprite; using it empties
 * `invtimer`, which blocks any further use until then.
 */
#include "pvp/combatants/pvp_soldier.h"

#include "platform/picture/particles.h"
#include "platform/picture/sprite.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"

static const Behaviour known("PVPSoldier", Behaviour::Adds<PVPSoldier>);

// Runs once while the program loads, so the effect is known before any soldier needs it.
static const bool taught = [] {
    const Colour pale = Colour::Hex(0xfff6e2, 0.6f);
    Particles::Teach({{.name = "lastbreath",
                       .picture = "effect/puff",
                       .atOnce = 5,
                       .life = {0.7f, 1.3f},
                       .speed = {0.3f, 0.9f},
                       .direction = {60, 120},
                       .size = {0.25f, 0.5f},
                       .grows = 1.8f,
                       .spread = {0.5f, 0.3f},
                       .from = pale,
                       .to = pale.Alpha(0)}});
    return true;
}();

void PVPSoldier::Created() {
    BlackSoldier::Created();
    ant = owner.Need<Sprite>("ant");
    skin2 = owner.Need<Sprite>("ant/skin2");
}

void PVPSoldier::Enabled() {
    BlackSoldier::Enabled();
    invtimer = 10;
    skin2->owner.SetActive(false);
}

/// The white light over the ant always has the ant's current shape.
void PVPSoldier::LateFrame() {
    // Done late in the frame, after the ant's picture may have changed, so the light doesn't lag
    // behind.
    if (skin2->owner.Active()) skin2->Show(ant->Shown());
}

void PVPSoldier::BecomeInvincible() {
    if (!fighter->dead && invtimer > 0 && fighter->How() == Fighter::State::Ground) Start(StayInvincible());
}

Routine PVPSoldier::StayInvincible() {
    fighter->Enter(Fighter::State::Invincible);
    skin2->owner.SetActive(true);
    // The timer is emptied as the wait begins, not when it ends, so a second call during the spell
    // finds 0 and is refused.
    co_await Seconds(std::exchange(invtimer, 0));
    skin2->owner.SetActive(false);
    fighter->Enter(Fighter::State::Ground);
}
