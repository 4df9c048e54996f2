/*
 * Converts the garden's records to text and back, and lists the keys under which they are saved. A
 * record is a row of cells joined by "-", which FromText picks out by position, so each ToText and
 * its FromText must change together. FromText pulls numbers into their ranges instead of refusing
 * them, and leaves unknown types for the list readers to drop. GardenKeys ties these readers and
 * writers to paths, and CountDigs fills in one counter after loading.
 */
#include "state/garden.h"

#include <spdlog/spdlog.h>

#include "persistence/records.h"
#include "persistence/snapshot.h"
#include "platform/stage/letters.h"
#include "state/garden_kinds.h"
#include "state/list_of.h"
#include "state/quests.h"
#include "state/stocks.h"
#include "texts/lang.h"
#include "texts/typed.h"

namespace {

constexpr int mostStages = 5, mostLevels = 40, mostXp = 19, mostOfAPlant = 15, places = 4;

bool Known(const GardenKind* kind, bool defends) { return kind && kind->Defends() == defends; }
// A seed may grow into either sort, so only the type has to exist; flowers must not be of a
// defending kind.
bool Known(const Seed& seed) { return FindGardenKind(seed.type); }
bool Known(const Flower& flower) { return Known(FindGardenKind(flower.type), false); }
bool Known(const Defplant& plant) { return FindPlantKind(plant.type); }

/// The Field for a list. Records of unknown types are left out when it is read.
template <auto& topic, auto list>
constexpr Field KnownOf{[] { return List<topic, list>.Write(); },
                        [](const Data& stored) {
                            List<topic, list>.Read(stored);
                            // Filtering comes after the whole list has been read, since FromText
                            // can't reject a record: it keeps the unknown number, which the
                            // warning then names.
                            std::erase_if(topic.*list, [](const auto& record) {
                                const bool known = Known(*record);
                                if (!known) spdlog::warn("Left out of the garden: type {}", record->type);
                                return !known;
                            });
                        }};

/// A slot for a working flower: "0", or the flower with the second at which it was switched on.
std::string BonusText(const std::shared_ptr<Flower>& flower) {
    // The flower's own text fills cells 0 to 2, so the start second is cell 3, where ReadBonus
    // looks for it.
    return flower ? Join({ToText(*flower), "-", flower->starttime}) : "0";
}

std::shared_ptr<Flower> ReadBonus(std::string_view text) {
    const Cells cells(text, '-');
    if (cells.Whole(0) == 0) return nullptr;
    auto flower = std::make_shared<Flower>();
    // Gets the whole slot text, but FromText looks only at the first three cells.
    FromText(text, *flower);
    // FromText has just set this from the flower's kind; in a bonus slot it is always off.
    flower->oneuse = false;
    flower->starttime = cells.Long(3);
    // A type that is unknown or that defends leaves the slot empty.
    return Known(*flower) ? flower : nullptr;
}

Data ActiveBonus() { return BonusText(Puntos.garden.fbonus1) + "!" + BonusText(Puntos.garden.fbonus2); }
void ReadActiveBonus(const Data& stored) {
    // PlainText takes off only quotes. The "!" has to survive, because it separates the two slots.
    const std::string text = PlainText(stored);
    const Cells slots(text, '!');
    // Held back until the second slot has been read too: if either one throws, both bonuses keep
    // their former values.
    auto first = ReadBonus(slots.Text(0));
    Puntos.garden.fbonus2 = slots.Count() > 1 ? ReadBonus(slots.Text(1)) : nullptr;
    Puntos.garden.fbonus1 = std::move(first);
}

Data Plots() { return WriteList(Puntos.garden.gardenpatch); }
void ReadPlots(const Data& stored) {
    constexpr size_t plots = 6;
    // Filled and checked apart from the garden, so unreadable plots leave `gardenpatch` as it was.
    ListOf<GardenPatch> read;
    ReadList(read, stored);  // empty: the garden hasn't been laid out yet
    if (!read.empty() && read.size() < plots) throw Unreadable("fewer than six plots");
    // Six plots or none are kept: one to five were refused above, and a seventh is dropped here.
    if (read.size() > plots) read.resize(plots);
    // The position in the list decides the number, 1 to 6, whatever number was stored.
    for (size_t i = 0; i < read.size(); ++i) read[i]->ix = static_cast<int>(i) + 1;
    Puntos.garden.gardenpatch = std::move(read);
}

Data Pets() { return WriteList(Puntos.garden.pets); }
/// At most one of them is active.
void ReadPets(const Data& stored) {
    ReadList(Puntos.garden.pets, stored);
    // Cleared first, because the loop uses it to tell whether an active pet has been found.
    Puntos.garden.activepet = nullptr;
    for (const auto& pet : Puntos.garden.pets) {
        // The first active pet wins: stored flags 0, 1, 1 become 0, 1, 0. `activepet` then shares
        // ownership of that pet with the list.
        pet->isactive &= !Puntos.garden.activepet;
        if (pet->isactive) Puntos.garden.activepet = pet;
    }
}

}  // namespace

std::string ToText(const Seed& seed) { return Join({seed.type, "-", seed.amount}); }
void FromText(std::string_view text, Seed& seed) {
    const Cells cells(text, '-');
    // A missing or zero amount counts as one seed.
    seed = {cells.Whole(0), std::max(cells.Whole(1), 1)};
}

std::string ToText(const Flower& flower) { return Join({flower.type, "-", flower.duration, "-", flower.percent}); }
void FromText(std::string_view text, Flower& flower) {
    const Cells cells(text, '-');
    const int type = cells.Whole(0);
    const GardenKind* kind = FindGardenKind(type);
    // Subtype and single use aren't saved but looked up by type. An unknown type serves as its own
    // subtype until the record is dropped.
    flower = {.type = type,
              .subtype = kind ? kind->subtype : type,
              .oneuse = kind && kind->OneUse(),
              .duration = std::max(cells.Whole(1), 1),
              .percent = cells.Decimal(2)};
}

std::string ToText(const GardenPatch& plot) {
    return Join({plot.ix, "-", plot.seedtype, "-", plot.unlocked ? 1 : 0, "-", plot.status, "-", plot.starttime});
}
void FromText(std::string_view text, GardenPatch& plot) {
    const Cells cells(text, '-');
    // A status of 7 is read as 5, and a negative start time as 0.
    plot = {.ix = cells.Whole(0),
            .seedtype = cells.Whole(1),
            .unlocked = cells.Flag(2),
            .status = std::clamp(cells.Whole(3), 0, mostStages),
            .starttime = std::max<int64_t>(cells.Long(4), 0)};
    if (!FindGardenKind(plot.seedtype)) plot.status = 0;  // whatever grew there, nobody could harvest it
}

std::string ToText(const Pet& pet) {
    const std::string text =
        Join({pet.level, "-", pet.xp, "-", pet.stat1, "-", pet.stat2, "-", pet.color, "-", pet.isactive ? 1 : 0});
    // The name comes last because it is optional: without it there are six cells, and FromText
    // takes a seventh as the name. Names of fewer than two characters are not saved.
    return pet.name.size() < 2 ? text : text + "-" + pet.name;
}
void FromText(std::string_view text, Pet& pet) {
    const Cells cells(text, '-');
    const std::string_view colour = cells.Text(4);
    // The initialisers follow the order of the members, not of the cells: the stats are cells 2
    // and 3, the colour is cell 4. An unknown colour becomes the first of `petColours`.
    pet = {.level = std::clamp(cells.Whole(0), 1, mostLevels),
           .xp = std::clamp(cells.Whole(1), 0, mostXp),
           .color = std::string(IsColour(colour) ? colour : petColours.front()),
           .stat1 = std::clamp(cells.Whole(2), 1, petStats),
           .stat2 = std::clamp(cells.Whole(3), 1, petStats),
           .isactive = cells.Flag(5),
           .name = cells.Count() > 6 ? Decoder(cells.Text(6)) : ""};
}

std::string ToText(const Defplant& plant) {
    return Join({plant.type, "-", plant.level, "-", plant.dmg, "-", plant.atkrate, "-", plant.range, "-", plant.hp, "-",
                 plant.pos});
}
void FromText(std::string_view text, Defplant& plant) {
    const Cells cells(text, '-');
    // For the four values that grow, cells 2 to 5: a stored 0 becomes 1, and 20 becomes 15.
    const auto grown = [&](size_t i) { return std::clamp(cells.Whole(i), 1, mostOfAPlant); };
    plant = {.type = cells.Whole(0),
             .level = std::clamp(cells.Whole(1), 1, mostLevels),
             .dmg = grown(2),
             .atkrate = grown(3),
             .range = grown(4),
             .hp = grown(5),
             .pos = std::clamp(cells.Whole(6), 0, places)};
}

std::vector<Key> GardenKeys() {
    using enum Writer;
    // Each of these keys stands for a group. If "Garden/Dailydigs" is in the tree, all rows marked
    // `withDigs` must be there or loading fails; if it is missing, they are all skipped and keep
    // their values in memory. The shop limits depend on "Garden/DailyRS" in the same way. On a new
    // day, AtLeast(2) raises 1 dig to 2 but leaves 5 alone.
    const Loading withDigs = With("Garden/Dailydigs"), withShop = With("Garden/DailyRS");
    return {
        // clang-format off
        {"Garden/Dailydigs",   &Puntos.garden.dailydigs,           withDigs, AtLeast(2),     Garden},
        {"Garden/Watchedad",   &Puntos.garden.alreadygotdigwithad, withDigs, Becomes(false), Garden},
        {"Garden/Digprice",    &Puntos.garden.diggemprice,         withDigs, Becomes(50),    Garden},
        {"Garden/Diggemmed",   &Puntos.garden.diggemmed,           withDigs, Stays,          Garden},
        {"Garden/TotHarv",     &Puntos.garden.totalharvested,      Optional, Stays,          Garden},
        {"Garden/SeedInv",     KnownOf<Puntos.garden, &GardenState::seedinv>,    withDigs, Stays,          Garden | Seeds},
        {"Garden/FlowerInv",   KnownOf<Puntos.garden, &GardenState::flowerinv>,  withDigs, Stays,          Garden},
        {"Garden/ActiveBonus", {ActiveBonus, ReadActiveBonus}, withDigs, Stays,       Garden},
        {"Garden/Patches",     {Plots, ReadPlots},          withDigs, Stays,          Garden},
        {"Garden/Pets",        {Pets, ReadPets},           withDigs, Stays,          Garden},
        {"Garden/DefPlantInv", KnownOf<Puntos.garden, &GardenState::myplants>,   Optional, Stays,          Garden | DefPlants},
        {"Garden/STokens",     &Puntos.stock.seedtokens,          Optional, Stays,          Garden},
        {"Garden/FTokens",     &Puntos.stock.flowertokens,        With("Garden/STokens"), Stays, Garden},
        {"Garden/DailyRS",     &Puntos.garden.shoplimitredsage,    withShop, Becomes(0),     Garden},
        {"Garden/DailyFCseed", &Puntos.garden.shoplimitfcseed,     withShop, Becomes(0),     Garden},
        {"Garden/DailyGemP",   &Puntos.garden.shoplimitgempack,    withShop, Becomes(0),     Garden},
        {"Garden/PacksBought", &Puntos.garden.shoppacksbought,     Optional, Stays,          Garden},
        {"Garden/TotDigs",     &Puntos.garden.totaldigs,           Optional, Stays,          Garden},
        // clang-format on
    };
}

// Before digs had a counter of their own, a quest of the story counted them.
void CountDigs(Snapshot& snapshot) {
    // The same number as in the path below; change both together.
    constexpr int questOfDigs = 126;
    if (!snapshot.tree.At("Garden/TotDigs").Exists() && snapshot.tree.At("QuestsNew/126").Exists()) {
        // Taken from the loaded quests, not from the tree, so the quests have to be read before
        // this step.
        Puntos.garden.totaldigs = Puntos.quests.misiones[questOfDigs]->amm;
    }
}
