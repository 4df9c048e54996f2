#include "homemap/acorns.h"

#include "economy/deeds.h"
#include "homemap/finds.h"
#include "interface/menus.h"
#include "interface/storage_chamber.h"
#include "persistence/save_data.h"
#include "platform/picture/sprite.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "platform/stage/stage.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/events.h"
#include "state/feasts.h"
#include "state/home_map.h"
#include "state/stocks.h"

static const Behaviour known("Acorns", Behaviour::Adds<Acorns>);

namespace {

/// The acorn's picture while an event runs.
constexpr struct {
    int event;
    const char* picture;
} dresses[] = {{1, "thing/acorn_pumpkin"},       {2, "thing/acorn_cane"},       {3, "thing/acorn_cake"},
               {5, "thing/acorn_birthday_cake"}, {11, "thing/acorn_pineapple"}, {17, "thing/acorn_pineapple"}};

/// Draws what the acorn holds, as the chamber that stores it.
int DrawChamber() {
    constexpr int fungus = Chamber::Food, leaves = Chamber::Leaf, seeds = Chamber::Seed;
    if (Puntos.chambers[Chamber::Seed].level > 0) {
        constexpr int all[] = {fungus, leaves, seeds};
        return all[Random::Whole(0, 3)];
    }
    return Puntos.chambers[Chamber::Leaf].level > 0 && Random::Whole(0, 11) <= 4 ? leaves : fungus;
}

/// A share of the chamber's capacity, give or take a tenth.
int DrawAmount(int capacity, float percent) {
    const int base = Round(percent * static_cast<float>(capacity) / 100);
    const int spread = base * 10 / 100;
    return Random::Whole(base - spread, base + spread);
}

}  // namespace

void Acorns::Created() {
    acorn = Stage::FindAlsoInactive("acorn");
    if (!acorn || !Stage::FindAlsoInactive("findreward")) Stage::Missing("the acorn and its reward");
}

void Acorns::Started() {
    if (Puntos.account.guest) return;
    Dress();
    if (Puntos.events.evento == Feast::easter) return;
    acorn->SetActive(true);
    RespawnEgg();
}

void Acorns::Dress() {
    for (const auto& dress : dresses) {
        if (dress.event == Puntos.events.evento) acorn->Get<Sprite>()->Show(dress.picture);
    }
}

void Acorns::RespawnEgg() {
    if (Puntos.map.acorns >= maxeggsperday) return acorn->SetActive(false);
    Finds::Hide(*acorn);
}

void Acorns::Gathered() {
    ++Puntos.map.acorns;
    const Chamber& chamber = chambers[DrawChamber()];
    const int capacity = (*chamber.capacity)[chamber.Level()];
    const int amount = Stocks::Add({chamber.stock, DrawAmount(capacity, mult)});
    if (chamber.stock == &Puntos.stock.fungusammount) FoodChamber::StoreFood();
    Happened(Deed::AcornFound);
    Finds::ShowReward(*acorn, {chamber.stock, amount}, Puntos.map.acorns, maxeggsperday);
    RespawnEgg();
    Menus::UpdateResources();
    SaveData::SaveResources();
}
