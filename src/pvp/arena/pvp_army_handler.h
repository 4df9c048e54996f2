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

    /// One slot a creature, as in the army window.
    void PopulateBar();
    /// Chooses a slot, 0 to 11, or takes the choice back. While something is chosen, the ant's next tap deploys it.
    void PressingButton(int slot);
    void PressPlant();
    /// The ground was tapped: what is chosen stands there now.
    void Deployed(Vec2 place);
    /// Nothing happens while the ant is dead.
    void DeployAll();
    /// The ant has died, or is back: the plant is not chosen any more.
    void PlayerDieDeselectPlant();

    /// Of the player's creatures, with flowers and pet.
    static float GetSpeed(float base);
    /// What the lab has made of a species, the player's or the opponent's; null for one that it does not know.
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
    bool plantselected = false;  // its button shows it, also while a slot was chosen after it
    bool initialized = false;
    std::array<Ref<Object>, slots> units;
    Ref<Button> plantbt, deployallbt;
    Ref<Object> plantp;
};
