#include "interface/army_buttons.h"

#include "colony/def_point.h"
#include "homemap/move_player.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"

static const Behaviour known("ArmyButtons", Behaviour::Adds<ArmyButtons>);

namespace {
constexpr double beat = 7;  // of the ring's pulse: a little more than once a second
}

void ArmyButtons::Created() {
    const auto press = [this](const char* name, auto handler) {
        owner.Need<Button>(name).pressed = [handler] {
            if (MovePlayer* player = MovePlayer::The()) (player->*handler)();
        };
    };
    press("recruitbt", &MovePlayer::CallSoldiers);
    press("defbt", &MovePlayer::BTDeployDef);
    owner.Need<Image>("defbt/cooldown").clockwise = true;
}

void ArmyButtons::Frame() {
    if (!MovePlayer::The()) return;
    ShowCall();
    ShowDefence();
}

/// The ant can't call with something in its jaws, and nobody hears it from inside the nest.
void ArmyButtons::ShowCall() const {
    const MovePlayer& player = *MovePlayer::The();
    owner.Need<Button>("recruitbt").pressable = !player.Dead() && !player.Carried() && player.Where() != Place::Nest;
}

void ArmyButtons::ShowDefence() const {
    const DefPoint* point = DefPoint::The();
    const bool placed = point && point->Placed();
    const float ready = point ? point->Ready() : 1;
    Button& button = owner.Need<Button>("defbt");
    button.pressable = ready >= 1;
    const bool placing = MovePlayer::The()->deploydef;
    button.Icon().Show(placed ? "icon/defence_lift" : placing ? "icon/defence_place" : "icon/defence");
    // While the player chooses the spot on the map, the button looks pressed and its ring pulses.
    if (std::exchange(button.selected, placing) != placing) button.SetLook(placing ? "ui/square_pressed" : "square");
    Image& cooldown = button.owner.Need<Image>("cooldown");
    cooldown.shown = ready < 1 || placing;
    cooldown.fill = ready;
    cooldown.alpha = placing ? 0.7f + 0.3f * static_cast<float>(std::sin(Clock::Real() * beat)) : 1;
    button.owner.Need<Label>("count").SetText(placed ? std::to_string(point->armycount) : "");
}
