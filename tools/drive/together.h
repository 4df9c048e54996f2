#pragma once

#include <filesystem>
#include <span>

#include "tools/drive/player.h"

/// Plays several scripts at the same time, each with a game of its own, in a shared world that lasts as long. Answers
/// whether all of them held; the first that does not ends the others.
bool PlayTogether(std::span<const std::filesystem::path> scripts, const Player::Options& options);
