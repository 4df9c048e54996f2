#pragma once

class Data;

// Brings the colony itself back to life: its ants and their jobs, upgrades that went on, and the time since.

/// Workers and soldiers appear at the nest.
void LoadBlackAnts(const Data& tree);
/// Upgrades that were running count down from where they are by now.
void LoadTimers(const Data& tree);
/// A creature that was being tamed.
void LoadTaming(const Data& tree);
/// How long the player was away, unless loading knows it already.
void LoadTimeAway(const Data& tree);
/// The workers take up their jobs again, and bring what they gathered meanwhile.
void LoadWorkersBehavs(const Data& tree);
