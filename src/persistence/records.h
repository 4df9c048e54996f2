#pragma once

#include "persistence/lists.h"
#include "state/creatures.h"
#include "state/garden.h"
#include "state/home_map.h"

// The text forms of the records in the colony's lists. Each is implemented in the file of its topic.

/// "02312": species, stars, skin, and what it defends.
struct ArmyToken {
    static constexpr char between = '-';
    static std::string Write(const DefInsect& creature);
    static DefInsect Read(std::string_view text);
};
/// The same without a place to defend.
struct StoredToken {
    static constexpr char between = '-';
    static std::string Write(const DefInsect& creature);
    static DefInsect Read(std::string_view text);
};
/// "3_0_2", the three levels of a species in the lab.
std::string LabText(const Upgrades& species);

std::string ToText(const Seed& seed);
std::string ToText(const Flower& flower);
std::string ToText(const GardenPatch& plot);
std::string ToText(const Pet& pet);
std::string ToText(const Defplant& plant);
/// "1_12_37_-4_1": species, parts left, place, and whether the workers gather there.
std::string ToText(const DeadInsect& body);

void FromText(std::string_view text, Seed& seed);
void FromText(std::string_view text, Flower& flower);
void FromText(std::string_view text, GardenPatch& plot);
void FromText(std::string_view text, Pet& pet);
void FromText(std::string_view text, Defplant& plant);
void FromText(std::string_view text, DeadInsect& body);

/// "1-25": the state and progress of a quest of the story.
std::string QuestText(int i);

/// Today's quests: "2_4_1_1_1!...", one record for each of `diariasix`.
std::string DailiesText();
/// Restores them in `Puntos`. False, with nothing changed, unless the text holds four valid ones: draw new ones then.
bool RestoreDailies(std::string_view text);
