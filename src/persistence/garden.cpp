#include "persistence/records.h"
#include "persistence/snapshot.h"
#include "texts/lang.h"
#include "texts/typed.h"

namespace {

// Icon group and use follow from the type.
int SubtypeOf(int type) {
    if (type == 7) return 6;
    if (type == 8) return 1;
    return type == 9 ? 4 : type;
}

/// A slot for a flower at work: "0" or the flower with the second at which it was switched on.
std::string BonusText(const std::shared_ptr<Flower>& flower) {
    return flower ? Join({ToText(*flower), "-", flower->starttime}) : "0";
}

std::shared_ptr<Flower> ReadBonus(std::string_view text) {
    const Cells cells(text, '-');
    if (cells.Whole(0) == 0) return nullptr;
    auto flower = std::make_shared<Flower>();
    FromText(text, *flower);
    flower->oneuse = false;
    flower->starttime = cells.Long(3);
    return flower;
}

Data ActiveBonus() { return BonusText(Puntos.fbonus1) + "!" + BonusText(Puntos.fbonus2); }
void ReadActiveBonus(const Data& stored) {
    const std::string text = PlainText(stored);
    const Cells slots(text, '!');
    auto first = ReadBonus(slots.Text(0));
    Puntos.fbonus2 = slots.Count() > 1 ? ReadBonus(slots.Text(1)) : nullptr;
    Puntos.fbonus1 = std::move(first);
}

Data Plots() { return WriteList(Puntos.gardenpatch); }
void ReadPlots(const Data& stored) {
    constexpr size_t plots = 6;
    ListOf<GardenPatch> read;
    ReadList(read, stored);  // none at all: the garden has not been laid out yet
    if (!read.empty() && read.size() < plots) throw Unreadable("fewer than six plots");
    if (read.size() > plots) read.resize(plots);
    Puntos.gardenpatch = std::move(read);
}

}  // namespace

std::string ToText(const Seed& seed) { return Join({seed.type, "-", seed.amount}); }
void FromText(std::string_view text, Seed& seed) {
    const Cells cells(text, '-');
    seed = {cells.Whole(0), cells.Whole(1)};
}

std::string ToText(const Flower& flower) { return Join({flower.type, "-", flower.duration, "-", flower.percent}); }
void FromText(std::string_view text, Flower& flower) {
    const Cells cells(text, '-');
    const int type = cells.Whole(0);
    flower = {.type = type,
              .subtype = SubtypeOf(type),
              .oneuse = type == 5 || type == 10,
              .duration = cells.Whole(1),
              .percent = cells.Decimal(2)};
}

std::string ToText(const GardenPatch& plot) {
    return Join({plot.ix, "-", plot.seedtype, "-", plot.unlocked ? 1 : 0, "-", plot.status, "-", plot.starttime});
}
void FromText(std::string_view text, GardenPatch& plot) {
    const Cells cells(text, '-');
    plot = {.ix = cells.Whole(0),
            .seedtype = cells.Whole(1),
            .unlocked = cells.Flag(2),
            .status = cells.Whole(3),
            .starttime = cells.Long(4)};
}

std::string ToText(const Pet& pet) {
    const std::string text =
        Join({pet.level, "-", pet.xp, "-", pet.stat1, "-", pet.stat2, "-", pet.color, "-", pet.isactive ? 1 : 0});
    return pet.name.size() < 2 ? text : text + "-" + pet.name;
}
void FromText(std::string_view text, Pet& pet) {
    const Cells cells(text, '-');
    pet = {.level = cells.Whole(0),
           .xp = cells.Whole(1),
           .color = std::string(cells.Text(4)),
           .stat1 = cells.Whole(2),
           .stat2 = cells.Whole(3),
           .isactive = cells.Flag(5),
           .name = cells.Count() > 6 ? Decoder(cells.Text(6)) : ""};
}

std::string ToText(const Defplant& plant) {
    return Join({plant.type, "-", plant.level, "-", plant.dmg, "-", plant.atkrate, "-", plant.range, "-", plant.hp, "-",
                 plant.pos});
}
void FromText(std::string_view text, Defplant& plant) {
    const Cells cells(text, '-');
    plant = {cells.Whole(0), cells.Whole(1), cells.Whole(2), cells.Whole(3),
             cells.Whole(4), cells.Whole(5), cells.Whole(6)};
}

std::vector<Key> GardenKeys() {
    using enum Writer;
    using State = GameState;
    const Loading withDigs = With("Garden/Dailydigs"), withShop = With("Garden/DailyRS");
    return {
        // clang-format off
        {"Garden/Dailydigs",   &State::dailydigs,           withDigs, AtLeast(2),     Garden | Digs},
        {"Garden/Watchedad",   &State::alreadygotdigwithad, withDigs, Becomes(false), Garden},
        {"Garden/Digprice",    &State::diggemprice,         withDigs, Becomes(50),    Garden},
        {"Garden/Diggemmed",   &State::diggemmed,           withDigs, Stays,          Garden},
        {"Garden/TotHarv",     &State::totalharvested,      Optional, Stays,          Garden},
        {"Garden/SeedInv",     List<&State::seedinv>,       withDigs, Stays,          Garden | Seeds},
        {"Garden/FlowerInv",   List<&State::flowerinv>,     withDigs, Stays,          Garden},
        {"Garden/ActiveBonus", {ActiveBonus, ReadActiveBonus}, withDigs, Stays,       Garden},
        {"Garden/Patches",     {Plots, ReadPlots},          withDigs, Stays,          Garden | Patches},
        {"Garden/Pets",        List<&State::pets>,          withDigs, Stays,          Garden},
        {"Garden/DefPlantInv", List<&State::myplants>,      Optional, Stays,          Garden | DefPlants},
        {"Garden/STokens",     &State::seedtokens,          Optional, Stays,          Garden},
        {"Garden/FTokens",     &State::flowertokens,        With("Garden/STokens"), Stays, Garden},
        {"Garden/DailyRS",     &State::shoplimitredsage,    withShop, Becomes(0),     Garden},
        {"Garden/DailyFCseed", &State::shoplimitfcseed,     withShop, Becomes(0),     Garden},
        {"Garden/DailyGemP",   &State::shoplimitgempack,    withShop, Becomes(0),     Garden},
        {"Garden/PacksBought", &State::shoppacksbought,     Optional, Stays,          Garden},
        {"Garden/TotDigs",     &State::totaldigs,           Optional, Stays,          Garden},
        // clang-format on
    };
}

// Before digs were counted, a quest of the story did it.
void CountDigs(Snapshot& snapshot) {
    constexpr int questOfDigs = 126;
    if (!snapshot.tree.At("Garden/TotDigs").Exists() && snapshot.tree.At("QuestsNew/126").Exists()) {
        Puntos.totaldigs = Puntos.misiones[questOfDigs]->amm;
    }
}
