/*
 * Passes presses of four buttons on to the player's ant, and refreshes the buttons and the soldier
 * count in each frame from the army's state. Nothing is stored here: which button of a pair is
 * shown follows from whether the army follows or attacks at that moment.
 */
#include "pvp/combatants/order_buttons.h"

#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/label.h"
#include "pvp/combatants/move_player_pvp.h"
#include "state/raid.h"
#include "units/army_command.h"

static const Behaviour known("OrderButtons", Behaviour::Adds<OrderButtons>);

void OrderButtons::Created() {
    static constexpr std::pair<const char*, void (MovePlayerPVP::*)()> orders[] = {
        {"recruitbt", &MovePlayerPVP::CallSoldiers},
        {"disbandbt", &MovePlayerPVP::ReleaseArmy},
        {"attackbt", &MovePlayerPVP::AttackBt},
        {"cancelatkbt", &MovePlayerPVP::CancelAttack},
    };
    for (const auto& [name, order] : orders) {
        // The ant is looked up at the press, not here, so it needn't exist yet when the buttons
        // are created.
        owner.Need<Button>(name).pressed = [order = order] { (MovePlayerPVP::The()->*order)(); };
    }
}

void OrderButtons::Frame() {
    const ArmyCommand* army = ArmyCommand::The();
    const MovePlayerPVP* ant = MovePlayerPVP::The();
    if (!army || !ant) return;
    // With a dead ant the attack counts as over: the attack button comes back in place of the
    // retreat button, but can't be pressed.
    const bool follows = army->armymode, attacks = army->armyattacking && !ant->Dead();
    const auto show = [this](const char* name, bool shown, bool pressable) {
        Button& button = owner.Need<Button>(name);
        // Switches the button on or off only when that changes, as this runs in each frame.
        if (button.owner.Active() != shown) button.owner.SetActive(shown);
        button.pressable = pressable;
    };
    show("recruitbt", !follows, Puntos.raid.playerarmy >= 1);
    show("disbandbt", follows, true);
    show("attackbt", !attacks, army->Target() && !ant->Dead());
    show("cancelatkbt", attacks, true);
    owner.Need<Label>("armyammount").SetText(std::to_string(Puntos.raid.playerarmy));
}
