#pragma once

#include <array>

#include "platform/stage/single.h"
#include "state/creatures.h"

class Button;

/// The army bar of a raid: creatures wait in twelve slots until the player presses one and then the ground, or calls
/// all of them to the ant. The plant that paralyses can be placed once.
class PVPArmyHandler : public Single<PVPArmyHandler> {
public:
    void Created() override;
    void Started() override;
    void Frame() override;

    /// Fills one slot for each creature, as in the army window.
    void PopulateBar();
    /// Selects a slot, 0 to 11, or deselects it. While something is selected, the next tap on the ground deploys it.
    void PressingButton(int slot);
    void PressPlant();
    /// The ground was tapped: places what is selected there.
    void Deployed(Vec2 place);
    /// Nothing happens while the ant is dead.
    void DeployAll();
    /// Deselects the plant. Called when the player's ant dies and when it is reborn.
    void PlayerDieDeselectPlant();

    /// The speed of the player's creatures, with the bonuses of flowers and pet.
    static float GetSpeed(float base);
    /// The lab's upgrades for a species, in the player's colony and in the opponent's; null if there are none.
    static const Upgrades* GetCr(int species);
    static const Upgrades* GetEneCr(int species);

private:
    static constexpr int slots = 12, nothing = 12, plant = 15;

    void Select(int what);
    void SelectPlant(bool chosen);
    void UnselectAll() const;
    void PlacePlant(Vec2 place);
    void CheckDeployed() const;

    int selected = nothing;
    bool plantselected = false;  // as its button shows; stays true if a slot is selected after it
    bool initialized = false;
    std::array<Ref<Object>, slots> units;
    Ref<Button> plantbt, deployallbt;
    Ref<Object> plantp;
};
