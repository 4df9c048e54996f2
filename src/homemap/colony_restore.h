#pragma once

class Data;

// Restores the colony itself from the saved tree: its ants and their jobs, and what went on while the player was away.

/// Workers and soldiers appear at the nest.
void LoadBlackAnts(const Data& tree);
/// Goes on with upgrades that were running. The time for which the game was closed counts, too.
void LoadTimers(const Data& tree);
/// Goes on with taming a creature.
void LoadTaming(const Data& tree);
/// Works out how long the player was away, unless that is known already.
void LoadTimeAway(const Data& tree);
/// The workers take up their jobs again, and bring what they gathered while the player was away.
void LoadWorkersBehavs(const Data& tree);
