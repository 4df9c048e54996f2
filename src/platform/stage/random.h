#pragma once

#include <cstdint>
#include <span>
#include <utility>

#include "platform/stage/vec.h"

/// The only source of random numbers in play: the same seed gives the same game.
class Random {
public:
    static void Seed(uint64_t seed);

    /// From `from` to `to` - 1; `from` if the range is empty.
    static int Whole(int from, int to);
    /// From `from` to `to`.
    static float Between(float from, float to);
    /// A point at most `halfWidths` beside `centre`.
    static Vec2 Around(Vec2 centre, Vec2 halfWidths) {
        return {Between(centre.x - halfWidths.x, centre.x + halfWidths.x),
                Between(centre.y - halfWidths.y, centre.y + halfWidths.y)};
    }
    /// True with a chance of `share` (0 to 1).
    static bool Chance(float share);

    template <class T>
    static const T& Of(std::span<const T> things) {
        return things[static_cast<size_t>(Whole(0, static_cast<int>(things.size())))];
    }
    /// Into any order, each as likely as the others.
    template <class T>
    static void Shuffle(std::span<T> things) {
        for (; !things.empty(); things = things.subspan(1)) {
            std::swap(things.front(), things[static_cast<size_t>(Whole(0, static_cast<int>(things.size())))]);
        }
    }

private:
    static uint64_t Next();
};
