#pragma once

#include <string_view>

#include "platform/stage/single.h"

/// The heaps in the storage chambers, and what is taken out of them.
class ChamberGroups : public Single<ChamberGroups> {
public:
    void Created() override;

    /// 0 all, 1 fungus, 2 leaves, 3 seeds, 4 body parts, 5 honeydew, 6 resin, 7 water.
    static void UpdateAllChambers(int chamber = 0);
    /// Takes one piece out of the heap with this tag ("FoodGroup") and shows it; null when the heap is empty.
    static Object* TakeOut(std::string_view heap);

private:
    void UpdateSprite(size_t heap);
    std::array<Ref<Object>, 7> heaps;  // in the order of the storage kinds
};
