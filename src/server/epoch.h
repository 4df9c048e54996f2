#pragma once

#include <cstdint>

/// Milliseconds between the beginning of 1900, from which the game counts, and that of 1970. It is a second too long,
/// but all saved times were counted with it.
inline constexpr int64_t from1900To1970 = 2'208'988'801'000;
