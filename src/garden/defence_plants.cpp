#include "garden/defence_plants.h"

#include "economy/till.h"
#include "garden/flower_seeds.h"
#include "garden/garden_question.h"
#include "garden/harvest.h"
#include "interface/alerts.h"
#include "interface/sound_fxs.h"
#include "persistence/outbox.h"
#include "persistence/raid_record.h"
#include "persistence/save_data.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/drag.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "platform/widgets/list.h"
#include "state/garden.h"
#include "state/garden_kinds.h"
#include "state/shops.h"
#include "state/stocks.h"
#include "texts/common.h"
#include "texts/garden.h"
#include "texts/garden_names.h"
#include "texts/lang.h"
#include "texts/limits.h"
#include "texts/shortages.h"

static const Behaviour known("DefencePlants", Behaviour::Adds<DefencePlants>);

namespace {

constexpr int mostLevels = 40;
const std::vector<Goods> levelPrice{{&Puntos.stock.seedtokens, 150}, {&Puntos.stock.flowertokens, 2}};

/// One of a plant's qualities: its row in the window, and how good each type of plant is at it, up to 3.
struct Gift {
    const char* row;
    int Defplant::*value;
    int rating[4];  // by type
};
constexpr Gift gifts[] = {{"damage", &Defplant::dmg, {2, 1, 3, 2}},
                          {"health", &Defplant::hp, {2, 2, 3, 2}},
                          {"rate", &Defplant::atkrate, {2, 3, 1, 2}},
                          {"range", &Defplant::range, {2, 2, 3, 2}}};

/// Enemies, and the types of plant that are good against them.
struct Prey {
    const char* icon;
    bool shot[4];  // by type
};
constexpr Prey prey[] = {{"ants", {true, false, true, false}},
                         {"creatures", {true, true, true, false}},
                         {"flyers", {false, false, false, true}}};

std::string Level(int level) { return Join({Lang::level, level}); }
std::string Icon(const Defplant& plant) { return FindPlantKind(plant.type)->Icon(); }
std::string Place(int pos) { return "flowerslots/flower" + std::to_string(pos); }

/// The refund for discarding a plant. It includes half of the seed tokens that its levels have cost.
std::vector<Goods> RefundOf(const Defplant& plant) {
    constexpr int ofAYoungOne = 10, ofALevel = 75;
    return {{&Puntos.stock.seedtokens, plant.level < 2 ? ofAYoungOne : ofALevel * (plant.level - 1)},
            {&Puntos.stock.flowertokens, plant.level}};
}

/// If several plants have the same place, only the last one keeps it.
void SettleClaims() {
    for (const auto& plant : Puntos.garden.myplants) {
        const auto claims = [&](const auto& other) { return other != plant && other->pos == plant->pos; };
        if (plant->pos > 0 && std::ranges::any_of(Puntos.garden.myplants, claims)) plant->pos = 0;
    }
}

/// Also updates what raiders will find.
void SavePlaces() {
    SaveData::SaveFCannons();
    RaidRecord::Save();
}

bool CanLevel(const Defplant& plant) {
    const Text reason = !Stocks::Cover(levelPrice)  ? Lang::notokens
                        : plant.level >= mostLevels ? Lang::alreadymax
                                                    : Text();
    if (reason) Alerts::ShowAlert(reason);
    return !reason;
}

bool Owned(const std::shared_ptr<Defplant>& plant) { return std::ranges::count(Puntos.garden.myplants, plant) > 0; }

Answer<bool> LevelUp(std::shared_ptr<Defplant> plant) {
    return Till::Close({.price = levelPrice,
                        .possible = [plant](auto&) { return GardenQuestion::Still(Owned(plant)) && CanLevel(*plant); },
                        .give =
                            [plant] {
                                ++plant->level;
                                Alerts::ShowAlert(Lang::flowerlvled);
                                SoundFxs::FuseOk();
                                FlowerSeeds::ShowDefPlantsInv();
                                Outbox::Save(Writer::Garden);
                            }});
}

/// A plant that was put in a place meanwhile isn't discarded.
Answer<bool> ThrowAway(std::shared_ptr<Defplant> plant) {
    const auto possible = [plant](auto&) { return GardenQuestion::Still(Owned(plant) && plant->pos == 0); };
    return Till::Close({.possible = possible, .give = [plant] {
                            for (const Goods& part : RefundOf(*plant)) Till::Credit(part);
                            std::erase(Puntos.garden.myplants, plant);
                            SoundFxs::Notice();
                            FlowerSeeds::ShowDefPlantsInv();
                            Outbox::Save(Writer::Garden);
                        }});
}

}  // namespace

void DefencePlants::Created() {
    owner.Need<Button>("details/levelup").pressed = [this] { OpenDefLvup(); };
    owner.Need<Button>("details/discard").pressed = [this] { OpenDefDiscard(); };
    owner.Need<Button>("clear").pressed = [this] { ClearFlowerSlots(); };
    for (const Goods& part : levelPrice) {
        const bool seeds = part.stock == &Puntos.stock.seedtokens;
        owner.Need<Label>(seeds ? "details/levelup/seedtokens" : "details/levelup/flowertokens")
            .SetText(std::to_string(part.amount));
    }
}

// --- What is seen ---

void DefencePlants::Show() {
    chosen.Clear();
    std::ranges::stable_sort(Puntos.garden.myplants, std::greater(), [](const auto& plant) { return plant->level; });
    SettleClaims();
    owner.Need<Label>("count").SetText(Join({Puntos.garden.myplants.size(), "/", Harvest::mostPlants}));
    owner.Need<List>("plants").Fill(static_cast<int>(std::max(Harvest::mostPlants, Puntos.garden.myplants.size())),
                                    [this](Object& entry, int number) {
                                        const auto place = static_cast<size_t>(number);
                                        const bool taken = place < Puntos.garden.myplants.size();
                                        entry.Need("plant").SetActive(taken);
                                        if (taken) ShowEntry(entry, Puntos.garden.myplants[place]);
                                    });
    ShowPlaces();
    ShowChoice();
}

void DefencePlants::ShowEntry(Object& entry, const Plant& plant) {
    Object& carried = entry.Need("plant");
    carried.Need<Image>("card/picture").Show(Icon(*plant));
    carried.Need<Label>("card/level").SetText(Level(plant->level));
    carried.Need("card/placed").SetActive(plant->pos > 0);
    carried.Need<Button>("card").pressed = [this, plant] {
        SoundFxs::MenuClick();
        chosen.Press(plant);
        ShowChoice();
    };
    carried.Need<Widget>("").StandFor(WhichOf(plant));
    // A plant that has its place can't be dragged, but it can still be selected.
    carried.Need<Widget>("").pressable = plant->pos == 0;
    auto& drag = carried.Need<Drag>("");
    drag.dragged = [this, &carried, plant](Vec2 way) {
        if (!dragging) dragging = plant;  // the list may be refreshed during the drag
        carried.SetLocalPosition(carried.LocalPosition() + way);
    };
    drag.dropped = [this, &carried] { Drop(carried); };
}

void DefencePlants::ShowPlaces() {
    for (int pos = 1; pos <= places; ++pos) {
        const auto plant = std::ranges::find(Puntos.garden.myplants, pos, [](const auto& each) { return each->pos; });
        const bool taken = plant != Puntos.garden.myplants.end();
        const Object& place = owner.Need(Place(pos));
        place.Need("hidable").SetActive(taken);
        place.Need("free").SetActive(!taken);
        if (!taken) continue;
        place.Need<Image>("hidable/seed").Show(Icon(**plant));
        place.Need<Label>("hidable/num").SetText(Level((*plant)->level));
    }
    owner.Need("venus").SetActive(Puntos.shops.rsvhplv > 0);
}

void DefencePlants::ShowChoice() {
    const auto entries = owner.Need<List>("plants").Entries();
    for (size_t i = 0; i < std::min(entries.size(), Puntos.garden.myplants.size()); ++i) {
        entries[i]->Need<Button>("plant/card").selected = chosen.Has(Puntos.garden.myplants[i]);
    }
    const Plant plant = chosen.At(0);
    owner.Need("details").SetActive(bool(plant));
    owner.Need("hint").SetActive(!plant);
    if (plant) ShowDetails(*plant);
}

void DefencePlants::ShowDetails(const Defplant& plant) {
    const Object& details = owner.Need("details");
    const auto type = static_cast<size_t>(plant.type - 1);
    details.Need<Image>("picture").Show(Icon(plant));
    details.Need<Label>("name").SetText(Lang::GetFCannonName(plant.type - 1));
    details.Need<Label>("level").SetText(Level(plant.level));
    for (const auto& [name, shoots] : prey) details.Need("prey").Need(name).SetActive(shoots[type]);
    for (const Gift& gift : gifts) {
        constexpr int most = 15;
        const Object& row = details.Need(gift.row);
        const int value = plant.*gift.value;
        row.Need<Image>("bar").fill = static_cast<float>(value) / most;
        row.Need<Label>("value").SetText(Join({value, "/", most}));
        for (int i = 0; i < 3; ++i) row.Need("rating/" + std::to_string(i + 1)).SetActive(i < gift.rating[type]);
    }
}

// --- Places ---

/// The plant gets the place that its middle lies in. Dropped anywhere else, it goes back to the list.
void DefencePlants::Drop(Object& card) {
    const Plant plant = std::exchange(dragging, nullptr);
    const Vec2 middle = card.Get<Widget>()->Place().middle;
    card.SetLocalPosition({});
    if (!Owned(plant) || !owner.InScene()) return;
    for (int pos = 1; pos <= places; ++pos) {
        if (owner.Need<Widget>(Place(pos)).Place().Has(middle)) return AssignFlowerPos(plant, pos);
    }
}

void DefencePlants::AssignFlowerPos(const Plant& plant, int pos) {
    for (const auto& other : Puntos.garden.myplants) {
        if (other->pos == pos) other->pos = 0;
    }
    plant->pos = pos;
    SoundFxs::MenuClick();
    SavePlaces();
    Show();
}

void DefencePlants::ClearFlowerSlots() {
    if (Puntos.garden.myplants.empty()) return SoundFxs::MenuClick();
    for (const auto& plant : Puntos.garden.myplants) plant->pos = 0;
    SoundFxs::Notice();
    SavePlaces();
    Show();
}

// --- Levels and refunds ---

void DefencePlants::OpenDefLvup() {
    const Plant plant = chosen.At(0);
    if (!plant || !CanLevel(*plant)) return;
    GardenQuestion::Ask({.text = Join({Lang::levelup, "\n", Lang::areyousure}),
                         .picture = Icon(*plant),
                         .below = Join({Level(plant->level), " > ", Level(plant->level + 1)}),
                         .price = levelPrice,
                         .confirm = [plant](int) { return LevelUp(plant); }});
}

void DefencePlants::OpenDefDiscard() {
    const Plant plant = chosen.At(0);
    if (!plant) return;
    if (plant->pos > 0) return Alerts::ShowAlert(Lang::cantdiscard);
    GardenQuestion::Ask({.text = Join({Lang::discard, ". ", Lang::areyousure}),
                         .picture = Icon(*plant),
                         .below = Level(plant->level),
                         .refund = RefundOf(*plant),
                         .confirm = [plant](int) { return ThrowAway(plant); }});
}
