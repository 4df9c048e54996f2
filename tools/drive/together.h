#pragma once

#include <filesystem>
#include <span>

#include "tools/drive/player.h"

/// Plays several scripts at the same time, each in a game of its own, in a shared world that is deleted afterwards.
/// Returns whether all of them succeeded. The first one that fails ends the others.
bool PlayTogether(std::span<const std::filesystem::path> scripts, const Player::Options& options);
