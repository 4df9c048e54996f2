#include "interface/touch_menu.h"

#include "homemap/move_player.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"

static const Behaviour known("TouchMenu", Behaviour::Adds<TouchMenu>);

const TouchMenu::ButtonOf TouchMenu::buttons[7] = {{PickUp, "pickup"},  {Gather, "gather"}, {MakeSource, "source"},
                                                   {Drop, "drop"},      {Attack, "attack"}, {Retreat, "retreat"},
                                                   {Disband, "disband"}};

void TouchMenu::Created() {
    const auto press = [this](const char* name, auto handler) {
        owner.Need<Button>(std::string("menu/") + name).pressed = [handler] {
            if (MovePlayer* player = MovePlayer::The()) (player->*handler)();
        };
    };
    press("pickup", &MovePlayer::PickUpBt);
    press("gather", &MovePlayer::GatherBt);
    press("source", &MovePlayer::SourceLeafButton);
    press("drop", &MovePlayer::DropBt);
    press("attack", &MovePlayer::AttackBt);
    press("retreat", &MovePlayer::CancelAttack);
    press("disband", &MovePlayer::ReleaseArmy);
}

void TouchMenu::Show(const std::string& title, std::string_view icon, unsigned actions, const std::string& amount) {
    Object& menu = owner.Need("menu");
    menu.SetActive(true);
    owner.Need<Label>("menu/about/title").SetText(title);
    SetAmount(amount);
    if (!icon.empty()) owner.Need<Image>("menu/about/icon").Show(icon);
    SetActions(actions);
}

void TouchMenu::SetActions(unsigned actions) {
    offered = actions;
    for (const auto& [action, name] : buttons) owner.Need(std::string("menu/") + name).SetActive(actions & action);
    // The title lies on the uppermost button, of which there are at most two.
    constexpr float row = 66;
    const bool two = actions & (MakeSource | Attack | Retreat);
    owner.Need("menu/about").SetLocalPosition({0, two ? 0 : -row});
}

void TouchMenu::SetAmount(const std::string& amount) { owner.Need<Label>("menu/about/amount").SetText(amount); }
void TouchMenu::SetSourceChosen(bool chosen) { owner.Need<Button>("menu/source").pressable = !chosen; }
void TouchMenu::SetTargetNear(bool near) { owner.Need<Button>("menu/attack").pressable = near; }
void TouchMenu::Hide() { owner.Need("menu").SetActive(false); }
bool TouchMenu::Open() const { return owner.Need("menu").InScene(); }
