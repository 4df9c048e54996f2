#pragma once

#include <string>
#include <string_view>

#include "platform/stage/single.h"

/// What the player's ant can do with the thing it touches: a title, a picture, what is left, and the buttons that fit.
/// While soldiers follow the ant, the menu is about them.
class TouchMenu : public Single<TouchMenu> {
public:
    enum Action : unsigned {
        PickUp = 1,
        Gather = 2,
        MakeSource = 4,
        Drop = 8,
        Attack = 16,
        Retreat = 32,
        Disband = 64,
        Dig = 128,
        DigSilver = 256,
        DigGold = 512,
        Plant = 1024,
        Water = 2048,
        Harvest = 4096,
    };

    void Created() override;
    void Started() override;
    void Frame() override;

    void Show(const std::string& title, std::string_view icon, unsigned actions, const std::string& amount = "");
    /// Which of several equal things it is about (see Widget::StandFor): players go on to the next plot before the
    /// server has answered for the last one.
    void StandFor(std::string_view thing);
    void SetActions(unsigned actions);
    void SetAmount(const std::string& amount);
    void SetWaterCost(int water);
    /// Whether the workers already gather there.
    void SetSourceChosen(bool chosen);
    /// Whether there is an enemy to attack.
    void SetTargetNear(bool near);
    void Hide();
    bool Open() const;
    /// Whether the menu is open and has this button.
    bool Offers(Action action) const { return Offered() & action; }
    /// All actions that it offers now.
    unsigned Offered() const { return Open() ? offered : 0; }

private:
    unsigned offered = 0;
    Ref<Object> countdowns;  // shown above the menu
};
