#pragma once

#include "platform/stage/single.h"

class Dragger;
class Slider;

/// The defence tab of the battle window: which creature guards which part of the nest, and how the soldiers are shared
/// out among its three posts. Nothing counts until it is assigned.
class BattleDefenseMenu : public Single<BattleDefenseMenu> {
public:
    void Created() override;
    void Enabled() override;

    /// Draws the tab anew; cards stay where they were dragged.
    void RefreshArmy();
    /// The same, and every creature is back where it was assigned. Whoever changed the army calls it, also while the
    /// tab is hidden: then it is done when it shows.
    void LoadInitialData();
    void AssignDefenders();
    /// Everybody back into the list, and no soldier at any post.
    void ClearPos();

private:
    void LimitSlider(Slider& moved);
    void ShowSoldiers();
    void FreeAllPlaces();

    std::vector<Ref<Dragger>> units;
    bool laidOut = false;
};
