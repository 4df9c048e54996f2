/*
 * Every draw advances one shared state, so after a given Seed the results depend on the number and
 * order of calls.
 */
#include "platform/stage/random.h"

namespace {
uint64_t state = 0x9e3779b97f4a7c15;
}

void Random::Seed(uint64_t seed) { state = seed; }

// splitmix64: small, fast, and good enough for every die that the game throws.
uint64_t Random::Next() {
    uint64_t z = state += 0x9e3779b97f4a7c15;
    z = (z ^ z >> 30) * 0xbf58476d1ce4e5b9;
    z = (z ^ z >> 27) * 0x94d049bb133111eb;
    return z ^ z >> 31;
}

int Random::Whole(int from, int to) {
    if (to <= from) return from;
    const uint64_t range = static_cast<uint64_t>(static_cast<int64_t>(to) - from);
    // Scales the upper 32 bits to the range without a division: 0x80000000 with a range of 6 gives
    // 3.
    return static_cast<int>(from + static_cast<int64_t>((Next() >> 32) * range >> 32));
}

float Random::Between(float from, float to) {
    return from + (to - from) * (static_cast<float>(Next() >> 40) / 16777215.0f);
}

bool Random::Chance(float share) { return static_cast<float>(Next() >> 40) / 16777216.0f < share; }
