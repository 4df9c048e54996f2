#pragma once

#include <string_view>

#include "state/home_map.h"

class Data;

// Restores the home map from the saved tree. Records that can't be read, or are of an unknown kind, are skipped but
// stay saved.

/// The strawberry and the running event's item: each stays on the map for a day.
void LoadStrawberry(const Data& tree);
void LoadEventItem(const Data& tree);
/// The sources of leaves, seeds and resin, with the amounts left in them.
void LoadSources(const Data& tree);
/// The carcasses that still have parts.
void SpawnResInsects(const Data& tree);
void LoadClan(const Data& tree);

/// Shows all sources, at the places that the layout gives them.
void ShowSources();
/// Places a carcass, from which the workers gather insect parts. Its `skin` isn't saved.
void SpawnCarcass(DeadInsect& body, std::string_view skin = "");
