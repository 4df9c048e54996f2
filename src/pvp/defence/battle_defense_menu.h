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

    /// Draws the army anew. Whoever was in it stays where the player has dragged him; a newcomer goes where it was
    /// assigned. To be called after every change of the army, also while the tab is hidden: then it is done when it
    /// shows.
    void RefreshArmy();
    void AssignDefenders();
    /// Everybody back into the list, and no soldier at any post.
    void ClearPos();

private:
    void LimitSlider(Slider& moved);
    void ShowSoldiers();
    void ClearCards();

    std::vector<Ref<Dragger>> units;
};
