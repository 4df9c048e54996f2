#pragma once

#include <string_view>

#include "state/home_map.h"

class Data;

// Puts on the home map what the saved tree tells of it. What cannot be read, or has no object here yet, is left out and
// keeps its record.

/// It lies there for a day, and so does the running event's item.
void LoadStrawberry(const Data& tree);
void LoadEventItem(const Data& tree);
/// Leaves, seeds and resin, with what is left of them.
void LoadSources(const Data& tree);
/// The carcasses that still have parts.
void SpawnResInsects(const Data& tree);
void LoadClan(const Data& tree);

/// All there are, where the map has them.
void ShowSources();
/// What is left of a creature: parts for the workers. The skin that it wore is not kept.
void SpawnCarcass(DeadInsect& body, std::string_view skin = "");
