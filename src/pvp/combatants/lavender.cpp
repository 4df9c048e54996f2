/*
 * Ties a button and a countdown label, both found in the separate group "recbts", to a spell of
 * invincibility for the ant. A press takes the ant out of its fight, blocks the button and starts
 * a routine that holds the state and writes the seconds left. The level in the shop decides both
 * whether the button can be pressed and how long the spell lasts.
 */
#include "pvp/combatants/lavender.h"

#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "platform/widgets/button.h"
#include "platform/widgets/label.h"
#include "pvp/arena/raid_costumes.h"
#include "state/shops.h"
#include "units/fighter.h"
#include "units/rebirth.h"
#include "units/shine.h"

static const Behaviour known("Lavender", Behaviour::Adds<Lavender>);

void Lavender::Created() {
    fighter = owner.Get<Fighter>();
    const Object* second = Stage::FindAlsoInactive("recbts");
    if (!second) return Stage::Missing("\"recbts\"");
    button = second->Need<Button>("lavenderbt");
    left = second->Need<Label>("lavenderbt/seconds");
    button->pressed = [this] { PressInvinc(); };
    button->pressable = Puntos.shops.hsiplv > 0;
    if (Puntos.shops.hsiplv > 0) left->SetText(std::to_string(ShopState::hsipbonus[Puntos.shops.hsiplv]));
}

void Lavender::PressInvinc() {
    if (fighter->dead) return;
    owner.Get<Rebirth>()->LeaveFight();
    // Nothing here makes it pressable again, which limits the spell to one use.
    button->pressable = false;
    Start(StayInvincible(ShopState::hsipbonus[Puntos.shops.hsiplv]));
}

/// On the real clock.
Routine Lavender::StayInvincible(int seconds) {
    fighter->Enter(Fighter::State::Invincible);
    auto& shine = owner.Need<Shine>("");
    shine.Show(true);
    // With 3 seconds the label shows 3, 2 and 1, and is cleared after the third wait.
    for (; seconds > 0; --seconds) {
        left->SetText(std::to_string(seconds));
        co_await RealSeconds(1);
    }
    left->SetText("");
    shine.Show(false);
    shine.HideWreath();
    fighter->Enter(Fighter::State::Ground);
    DressForRaid(owner);
}
