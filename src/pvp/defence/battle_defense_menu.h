#pragma once

#include "platform/stage/single.h"

/// The defence tab of the battle window: which creature guards which part of the nest, and how the soldiers are shared
/// out among its three posts. Nothing counts until it is assigned.
class BattleDefenseMenu : public Single<BattleDefenseMenu> {
public:
    /// Draws the tab anew. Whoever changed the army calls it.
    void RefreshArmy();
    /// The same, and every creature is back where it was assigned.
    void LoadInitialData();
    void AssignDefenders();
    /// Everybody back into the list, and no soldier at any post.
    void ClearPos();
};
