#include "homemap/creature_spawning.h"

#include "creatures/meadow.h"
#include "creatures/vinegaroon.h"
#include "interface/alerts.h"
#include "persistence/map_records.h"
#include "persistence/outbox.h"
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
#include "texts/lang.h"
#include "texts/news.h"
#include "units/bonuses.h"
#include "units/creature.h"
#include "units/landmarks.h"

namespace {

bool Passed(int64_t since, int seconds) { return since < 1 || SecondsSince(since) > seconds; }

/// Anywhere in the meadow except near the nest.
Vec2 GetRandomPos() {
    constexpr float fromNest = 30;
    for (;;) {
        const Vec2 place{static_cast<float>(Random::Whole(-45, 107)), static_cast<float>(Random::Whole(-13, 70))};
        if (Distance(place, Landmark("anthill")) >= fromNest) return place;
    }
}

// --- Chances ---

/// Draws one of all species. `weigh` says how likely each of them is.
const Species& Draw(const std::function<int(const Species&)>& weigh) {
    int whole = 0;
    for (const Species& each : allSpecies) whole += weigh(each);
    const Species* drawn = allSpecies.data();
    for (int number = Random::Whole(0, whole); number >= weigh(*drawn); ++drawn) number -= weigh(*drawn);
    return *drawn;
}

/// Draws an uncommon or rare species, whatever the hour, if an active flower attracts such creatures; else `nullptr`.
const Species* CalledByFlower() {
    const bool uncommon = HasFlower(FlowerBonus::UncommonCreatures);
    if (!uncommon && !HasFlower(FlowerBonus::RareCreatures)) return nullptr;
    return &Draw([uncommon](const Species& each) {
        if (!each.ComesByItself()) return 0;
        return each.rarity == Rarity::Rare ? 1 : uncommon && each.rarity == Rarity::Uncommon ? 3 : 0;
    });
}

/// A creature that is attracted by a flower is never golden.
void Attract(Lure lure, int skin, int chance, bool flowers = true) {
    if (const Species* called = flowers ? CalledByFlower() : nullptr) {
        SpawnCreature(*called);
    } else {
        SpawnCreature(DrawnBy(lure), skin, chance);
    }
}

}  // namespace

const Species& DrawnBy(Lure lure) {
    const bool wet = Puntos.map.raining || Puntos.map.snowing;
    const int hour = (Puntos.map.nightmode ? 2 : 0) + wet;
    return Draw([=](const Species& each) { return each.visits[static_cast<int>(lure)][hour]; });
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
        Outbox::Save(Writer::Beetries);
    }
    SaveData::SaveInsectAfterRespawn();
    Alerts::ShowAlertWindow(Alerts::News, Lang::newcreature, "icon/spider");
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
    Puntos.map.insectinmapskin = species && species->TurnsGolden() ? std::clamp(saved->skin, 0, 1) : 0;
    Puntos.map.insectinmapwaits = !species || !PlaceInsect(*species, home, saved->hp);
}

// --- The vinegaroon ---

namespace {

/// It only comes once the chamber for insect parts has this level.
constexpr int vineLevel = 6;

void PlaceVine(Vec2 place) {
    Object& vine = *Stage::FindAlsoInactive("vine");
    vine.SetPosition(place);
    vine.SetActive(true);
}

}  // namespace

void SpawnVine() {
    if (!Puntos.map.weekend || Puntos.chambers[Chamber::Parts].level < vineLevel) return;
    const Vec2 place = GetRandomPos();
    PlaceVine(place);
    SaveData::SaveVineAfterSpawn(place);
    Alerts::ShowAlertWindow(Alerts::News, Lang::newvine, "icon/vine");
}

void LoadVine(const Data& tree) {
    if (Puntos.chambers[Chamber::Parts].level < vineLevel) return;
    if (!tree["VineInMap"].Exists()) return SpawnVine();
    const auto saved = ReadVine(tree);
    if (!saved) return;
    Puntos.map.vinegemprice = saved->gemPrice;
    if (saved->active) {
        if (Puntos.map.weekend) PlaceVine(Vinegaroon::Within(saved->pos));
        return;
    }
    Puntos.map.vinetimelast = saved->lastKilled;
    if (Passed(saved->lastKilled, Puntos.map.vinetimer)) SpawnVine();
}
