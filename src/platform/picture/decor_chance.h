#pragma once

#include <cstdint>

/// Random numbers for decoration. They are separate from those of the game (see Random): how much it rains in a wide
/// window must not change what happens to the ants.
class DecorChance {
public:
    explicit DecorChance(uint64_t seed) : state(seed * 0x9e3779b97f4a7c15 + 1) {}

    float Between(float from, float to) { return from + (to - from) * static_cast<float>(Next() >> 8) / 0x1000000; }
    /// From 0 to `end` - 1.
    uint32_t Whole(uint32_t end) { return Next() % end; }

private:
    uint32_t Next() {
        state = state * 6364136223846793005 + 1442695040888963407;
        return static_cast<uint32_t>(state >> 32);
    }
    uint64_t state;
};
