/*
 * Shows the actions open to the ant as a stack of buttons and forwards a press to `MovePlayer`.
 * One table ties each action bit to a child of "menu" and a call; `Created` attaches the calls,
 * and `SetActions` shows and stacks the buttons. `offered` keeps the last bits even after `Hide`,
 * so `Offered` asks `Open` first.
 */
#include "interface/touch_menu.h"

#include "homemap/move_player.h"
#include "platform/picture/camera.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"

static const Behaviour known("TouchMenu", Behaviour::Adds<TouchMenu>);

namespace {

/// From bottom to top, if several are offered.
struct ButtonOf {
    TouchMenu::Action action;
    const char* name;
    void (*press)(MovePlayer&);
};
using Ant = MovePlayer;
// Each name must match a button under "menu". The order here decides the stacking, not the value
// of the bits: `MakeSource` stands above `Drop` although its bit is lower.
constexpr ButtonOf buttons[] = {
    {TouchMenu::PickUp, "pickup", [](Ant& ant) { ant.PickUpBt(); }},
    {TouchMenu::Gather, "gather", [](Ant& ant) { ant.GatherBt(); }},
    {TouchMenu::Drop, "drop", [](Ant& ant) { ant.DropBt(); }},
    {TouchMenu::Disband, "disband", [](Ant& ant) { ant.ReleaseArmy(); }},
    {TouchMenu::MakeSource, "source", [](Ant& ant) { ant.SourceLeafButton(); }},
    {TouchMenu::Attack, "attack", [](Ant& ant) { ant.AttackBt(); }},
    {TouchMenu::Retreat, "retreat", [](Ant& ant) { ant.CancelAttack(); }},
    {TouchMenu::Dig, "dig", [](Ant& ant) { ant.DigBt(1); }},
    {TouchMenu::DigSilver, "digsilver", [](Ant& ant) { ant.DigBt(2); }},
    {TouchMenu::DigGold, "diggold", [](Ant& ant) { ant.DigBt(3); }},
    {TouchMenu::Plant, "plant", [](Ant& ant) { ant.PlantBT(); }},
    {TouchMenu::Water, "water", [](Ant& ant) { ant.WaterBT(); }},
    {TouchMenu::Harvest, "harvest", [](Ant& ant) { ant.HarvestBT(); }},
};

}  // namespace

void TouchMenu::Created() {
    for (const ButtonOf& button : buttons) {
        owner.Need<Button>(std::string("menu/") + button.name).pressed = [press = button.press] {
            // Looked up at each press, so the buttons do nothing while there is no player.
            if (MovePlayer* player = MovePlayer::The()) press(*player);
        };
    }
}

void TouchMenu::Started() { countdowns = owner.Parent()->Need("countdowns"); }

/// Countdowns that the open menu would cover fade out.
void TouchMenu::Frame() {
    constexpr float seconds = 0.2f;
    const float step = Clock::RealFrame() / seconds, top = owner.Need<Widget>("menu/about").Place().Top();
    for (Object* countdown : countdowns->Children()) {
        auto& plate = *countdown->Get<Widget>();
        // Heights grow upwards, so a plate is reached when its lower edge lies below the top of
        // "menu/about". With the menu closed none is reached, and they fade in again.
        const bool reached = Open() && plate.Place().Bottom() < top;
        plate.alpha = std::clamp(plate.alpha + (reached ? -step : step), 0.0f, 1.0f);
    }
}

void TouchMenu::Show(const std::string& title, std::string_view icon, unsigned actions, const std::string& amount) {
    Object& menu = owner.Need("menu");
    menu.SetActive(true);
    owner.Need<Label>("menu/about/title").SetText(title);
    SetAmount(amount);
    // Without an icon the previous picture stays, whereas an empty amount clears its text.
    if (!icon.empty()) owner.Need<Image>("menu/about/icon").Show(icon);
    SetActions(actions);
}

void TouchMenu::StandFor(std::string_view thing) { owner.Need<Widget>("menu").StandFor(thing); }

// Offered buttons close ranks without gaps. For `PickUp` and `Drop` they stand at 0 and 64, `high`
// ends at 128 and "menu/about" goes to 124; with no action it goes to 0 rather than -4.
void TouchMenu::SetActions(unsigned actions) {
    constexpr float row = 64;
    offered = actions;
    float high = 0;
    for (const ButtonOf& button : buttons) {
        Object& object = owner.Need(std::string("menu/") + button.name);
        object.SetActive(actions & button.action);
        if (!object.Active()) continue;
        object.SetLocalPosition({0, high});
        high += row;
    }
    constexpr float closer = 4;
    owner.Need("menu/about").SetLocalPosition({0, std::max(high - closer, 0.0f)});
}

void TouchMenu::SetAmount(const std::string& amount) { owner.Need<Label>("menu/about/amount").SetText(amount); }
void TouchMenu::SetWaterCost(int water) { owner.Need<Label>("menu/water/txt").SetText(std::to_string(water)); }
// The button stays offered when it can't be pressed, so `Offers` doesn't change.
void TouchMenu::SetSourceChosen(bool chosen) { owner.Need<Button>("menu/source").pressable = !chosen; }
void TouchMenu::SetTargetNear(bool near) { owner.Need<Button>("menu/attack").pressable = near; }
void TouchMenu::Hide() { owner.Need("menu").SetActive(false); }
bool TouchMenu::Open() const { return owner.Need("menu").InScene(); }
