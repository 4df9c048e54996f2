/*
 * Keeps the soldiers' buttons in step with the army. Created ties them to MovePlayerCoop, Frame
 * reads ArmyCommand to show the fitting one, and the ant's steering asks TakesTap about taps.
 */
#include "coop/fighters/room_orders.h"

#include "coop/fighters/move_player_coop.h"
#include "platform/input/touch.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "platform/widgets/button.h"
#include "platform/widgets/label.h"
#include "pvp/combatants/pvp_dragger.h"
#include "state/settings.h"
#include "units/army_command.h"
#include "units/fighter.h"

static const Behaviour known("RoomOrders", Behaviour::Adds<RoomOrders>);

void RoomOrders::Created() {
    owner.Need<Button>("attackbt").pressed = [] { MovePlayerCoop::The()->AttackBt(); };
    owner.Need<Button>("retirebt").pressed = [] { MovePlayerCoop::The()->CancelAttack(); };
}

void RoomOrders::Frame() {
    const ArmyCommand* army = ArmyCommand::The();
    if (!army) return;
    const bool alive = !army->owner.Get<Fighter>()->dead;
    const auto show = [](Button& button, bool shown, bool pressable) {
        if (button.owner.Active() != shown) button.owner.SetActive(shown);
        button.pressable = pressable;
    };
    // Both buttons need army mode and differ in `armyattacking`, so at most one shows. Without a
    // target the attack button stays visible but can't be pressed.
    show(owner.Need<Button>("attackbt"), army->armymode && !army->armyattacking, alive && army->Target());
    show(owner.Need<Button>("retirebt"), army->armymode && army->armyattacking, alive);
    owner.Need<Label>("sourceammounttext").SetText(army->armymode ? std::to_string(army->currentarmy) : "");
}

bool RoomOrders::TakesTap() {
    // While locked, the tap is left to the ant, even in joystick mode.
    if (!PVPDragger::Unlocked()) return false;
    if (Touches::Pressed()) PVPDragger::MoveOrders(Touches::Place());
    return Puntos.settings.joystickmode;
}
