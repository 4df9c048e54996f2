#pragma once

#include "platform/stage/component.h"
#include "platform/stage/vec.h"

/// An egg in the nest, of a worker or of a soldier as its tag says ("Egg", "SoldierEgg"): grows in four pictures and
/// hatches.
class EggBorner : public Component {
public:
    int eggposindex = 0;              ///< the spot it lies on, freed at hatching
    bool queeneggposoccuped = false;  ///< it lies on the queen's own spot

    void Enabled() override;
    /// Seconds until it hatches, with the colony's bonuses.
    static float GetTime(float base);
    /// The egg is about to hatch: it trembles, more and more.
    static void Tremble(Object& egg, float seconds);
    /// A newly hatched ant, in the colony's colour or costume; null when the pool has none left.
    static Object* Born(const char* tag, Vec2 place);

private:
    Routine Hatch(bool soldier);
    void BornWorker();
    void BornSoldier();
};
