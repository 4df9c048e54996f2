#include "homemap/creature_spawning.h"

#include "creatures/meadow.h"
#include "creatures/vinegaroon.h"
#include "interface/alerts.h"
#include "persistence/map_records.h"
#include "persistence/save_data.h"
#include "platform/services/database.h"
#include "platform/stage/random.h"
#include "platform/stage/stage.h"
#include "state/chambers.h"
#include "state/home_map.h"
#include "state/moments.h"
#include "state/shops.h"
#include "state/species.h"
#include "state/statistics.h"
#include "texts/common.h"
#include "texts/lang.h"
#include "units/bonuses.h"
#include "units/creature.h"
#include "units/landmarks.h"

namespace {

constexpr int newsLetters = 9, creatureIcon = 9, vineIcon = 38;
constexpr int lastGolden = 10;  // the species after it, guests of the feasts, have one look each

bool Passed(int64_t since, int seconds) { return since < 1 || SecondsSince(since) > seconds; }

/// Anywhere in the meadow but near the nest.
Vec2 GetRandomPos() {
    constexpr float fromNest = 30;
    for (;;) {
        const Vec2 place{static_cast<float>(Random::Whole(-45, 107)), static_cast<float>(Random::Whole(-13, 70))};
        if (Distance(place, Landmark("anthill")) >= fromNest) return place;
    }
}

void SaveAndAnnounce() {
    SaveData::SaveInsectAfterRespawn();
    Alerts::ShowAlertWindow(Lang::newcreature, newsLetters, creatureIcon);
}

// --- Chances ---

constexpr std::string_view lured[] = {"Dragon",   "Spider",  "Mantis", "Beetle",    "Cbutter",
                                      "Scorpion", "RBeetle", "Cent",   "Bombardier"};

/// Up to which number of a thousand each of them comes, in that order; 0: never.
struct Chances {
    Lure lure;
    bool night, wet;
    int upTo[std::size(lured)];
};
// clang-format off
constexpr Chances table[] = {
    //                              Dra  Spi  Man  Bee  Cbu  Sco  RBe  Cen   Bom
    {Lure::None,     false, false, {  0, 425, 850, 910, 970,   0,   0,   0, 1000}},
    {Lure::None,     false, true,  {100, 400, 880, 980,   0,   0,   0,   0, 1000}},
    {Lure::None,     true,  false, {  0, 400, 800, 880,   0, 960, 975, 990, 1000}},
    {Lure::None,     true,  true,  {100, 450, 800, 880,   0, 960, 980,   0, 1000}},
    {Lure::Gold,     false, false, {  0, 350, 700, 830, 960,   0,   0,   0, 1000}},
    {Lure::Gold,     false, true,  {200, 400, 700, 960,   0,   0,   0,   0, 1000}},
    {Lure::Gold,     true,  false, {  0, 300, 600, 750,   0, 925, 950, 975, 1000}},
    {Lure::Gold,     true,  true,  {200, 400, 600, 750,   0, 920, 960,   0, 1000}},
    {Lure::Platinum, false, false, {  0, 350, 650, 795, 940,   0,   0,   0, 1000}},
    {Lure::Platinum, false, true,  {300, 500, 700, 940,   0,   0,   0,   0, 1000}},
    {Lure::Platinum, true,  false, {  0, 225, 450, 650,   0, 880, 920, 960, 1000}},
    {Lure::Platinum, true,  true,  {300, 350, 450, 650,   0, 880, 940,   0, 1000}},
    {Lure::Diamond,  false, false, {  0, 300, 600, 770, 920,   0,   0,   0, 1000}},
    {Lure::Diamond,  false, true,  {350, 500, 650, 920,   0,   0,   0,   0, 1000}},
    {Lure::Diamond,  true,  false, {  0, 200, 400, 620,   0, 840, 900, 940, 1000}},
    {Lure::Diamond,  true,  true,  {350, 375, 400, 630,   0, 860, 920,   0, 1000}},
};
// clang-format on

/// Whom a flower calls: one of these, each as likely as it is often named.
constexpr std::string_view uncommon[] = {"Beetle",   "Beetle",   "Beetle",   "Dragon",  "Bombardier",
                                         "Scorpion", "Scorpion", "Scorpion", "Cbutter", "Cbutter",
                                         "Cbutter",  "RBeetle",  "Cent"};
constexpr std::string_view rare[] = {"Dragon", "Bombardier", "RBeetle", "Cent"};

const Species* CalledByFlower() {
    const auto oneOf = [](std::span<const std::string_view> names) { return FindSpecies(Random::Of(names)); };
    if (HasFlower(FlowerBonus::UncommonCreatures)) return oneOf(uncommon);
    if (HasFlower(FlowerBonus::RareCreatures)) return oneOf(rare);
    return nullptr;
}

/// Whoever is called by a flower comes as he is.
void Attract(Lure lure, int skin, int chance, bool flowers = true) {
    if (const Species* called = flowers ? CalledByFlower() : nullptr) {
        SpawnCreature(*called);
    } else {
        SpawnCreature(DrawnBy(lure, Random::Whole(1, 1001)), skin, chance);
    }
    SaveAndAnnounce();
}

}  // namespace

const Species& DrawnBy(Lure lure, int number) {
    const bool wet = Puntos.map.raining || Puntos.map.snowing;
    const auto row = std::ranges::find_if(table, [&](const Chances& chances) {
        return chances.lure == lure && chances.night == Puntos.map.nightmode && chances.wet == wet;
    });
    const auto drawn = std::ranges::find_if(row->upTo, [number](int last) { return number <= last; });
    return *FindSpecies(lured[drawn - row->upTo]);
}

void SpawnRandomInsect(bool skinned) { Attract(Lure::None, skinned, 1000, !skinned); }
void SpawnRandomGoldPhero() { Attract(Lure::Gold, 1, 1); }
void SpawnRandomPlatPhero() { Attract(Lure::Platinum, 1, 3); }
void SpawnRandomDiaPhero() { Attract(Lure::Diamond, 1, 6); }

// --- On the map ---

bool PlaceInsect(const Species& kind, Vec2 home, int hitpoints) {
    Creature* creature = Meadow::Bring(kind, Puntos.map.insectinmapskin);
    if (!creature) return false;
    auto& fighter = *creature->owner.Get<Fighter>();
    fighter.currenthitpoints = std::clamp(hitpoints, 0, fighter.hitpoints);
    creature->owner.SetPosition(home);
    creature->owner.SetActive(true);
    Puntos.map.insectinmap = creature->owner;
    Puntos.map.insectinmappos = home;
    Puntos.map.insectinmaphp = fighter.currenthitpoints;
    return true;
}

void SpawnCreature(const Species& kind, int skin, int chance) {
    Puntos.map.insectinmapskin = skin > 0 && chance >= Random::Whole(1, 1001) ? skin : 0;
    if (!PlaceInsect(kind, GetRandomPos(), Meadow::StrengthOf(kind).hitpoints)) return;
    if (kind.tag == "Hornet") {  // it has followed a honeycomb out of the hive
        ++Puntos.shops.beetries;
        ++Puntos.statistics.beemazes;
        SaveData::SaveBeetries();
    }
    if (kind.announces) SaveAndAnnounce();
}

void SpawnInsect(const Data& tree) {
    const auto saved = ReadCreature(tree);
    if (!saved) return;
    if (saved->type < 1) {
        Puntos.map.creaturetimelast = saved->lastKilled;
        Puntos.map.insectinmaprespawn = Passed(saved->lastKilled, Puntos.map.creaturetimer);
        if (std::exchange(Puntos.map.insectinmaprespawn, false)) SpawnRandomInsect(false);
        return;
    }
    const Species* species = FindSpecies(saved->type);
    const Vec2 home = saved->pos == Vec2{} ? GetRandomPos() : saved->pos;
    Puntos.map.insectinmapskin = saved->type <= lastGolden ? std::clamp(saved->skin, 0, 1) : 0;
    Puntos.map.insectinmapwaits = !species || !PlaceInsect(*species, home, saved->hp);
}

// --- The vinegaroon ---

namespace {

/// The level of the chamber for insect parts from which on it comes.
constexpr int vineLevel = 6;

void PlaceVine(Vec2 place) {
    Object& vine = *Stage::FindAlsoInactive("vine");
    vine.SetPosition(place);
    vine.SetActive(true);
}

}  // namespace

void SpawnVine() {
    if (!Puntos.map.weekend || Puntos.chambers.insectchamberlv < vineLevel) return;
    const Vec2 place = GetRandomPos();
    PlaceVine(place);
    SaveData::SaveVineAfterSpawn(place);
    Alerts::ShowAlertWindow(Lang::newvine, newsLetters, vineIcon);
}

void LoadVine(const Data& tree) {
    if (Puntos.chambers.insectchamberlv < vineLevel) return;
    if (!tree["VineInMap"].Exists()) return SpawnVine();
    const auto saved = ReadVine(tree);
    if (!saved) return;
    Puntos.map.vinegemprice = saved->gemPrice;
    if (saved->active) {
        if (Puntos.map.weekend) PlaceVine(MiniBoss::Within(saved->pos));
        return;
    }
    Puntos.map.vinetimelast = saved->lastKilled;
    if (Passed(saved->lastKilled, Puntos.map.vinetimer)) SpawnVine();
}
