#include "pvp/combatants/order_buttons.h"

#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/label.h"
#include "pvp/combatants/move_player_pvp.h"
#include "state/raid.h"
#include "units/army_command.h"

static const Behaviour known("OrderButtons", Behaviour::Adds<OrderButtons>);

void OrderButtons::Created() {
    static constexpr struct {
        const char* name;
        void (MovePlayerPVP::*order)();
        int place;
    } orders[] = {
        {"recruitbt", &MovePlayerPVP::CallSoldiers, 0},
        {"disbandbt", &MovePlayerPVP::ReleaseArmy, 0},
        {"attackbt", &MovePlayerPVP::AttackBt, 1},
        {"cancelatkbt", &MovePlayerPVP::CancelAttack, 1},
    };
    for (const auto& [name, order, place] : orders) {
        owner.Need<Button>(name).pressed = [name, order, &last = last[place]] {
            constexpr double twice = 0.35;  // seconds
            const bool again = Clock::Real() < std::exchange(last.tap, Clock::Real()) + twice;
            if (again && last.order != name) return;
            last.order = name;
            (MovePlayerPVP::The()->*order)();
        };
    }
}

void OrderButtons::Frame() {
    const ArmyCommand* army = ArmyCommand::The();
    const MovePlayerPVP* ant = MovePlayerPVP::The();
    if (!army || !ant) return;
    const bool follows = army->armymode, attacks = army->armyattacking && !ant->Dead();
    const auto show = [this](const char* name, bool shown, bool pressable) {
        Button& button = owner.Need<Button>(name);
        if (button.owner.Active() != shown) button.owner.SetActive(shown);
        button.pressable = pressable;
    };
    show("recruitbt", !follows, Puntos.raid.playerarmy >= 1);
    show("disbandbt", follows, true);
    show("attackbt", !attacks, army->Target() && !ant->Dead());
    show("cancelatkbt", attacks, true);
    owner.Need<Label>("armyammount").SetText(std::to_string(Puntos.raid.playerarmy));
}
