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

    /// Redraws the army. Creatures that were already shown stay where the player has dragged them, and new ones go to
    /// their assigned post. Call this after every change of the army. While the tab is hidden it does nothing, since
    /// the army is redrawn when the tab opens.
    void RefreshArmy();
    void AssignDefenders();
    /// Moves all creatures back into the list, and all soldiers away from their posts.
    void ClearPos();

private:
    void LimitSlider(Slider& moved);
    void ShowSoldiers();
    void ClearCards();

    std::vector<Ref<Dragger>> units;
};
