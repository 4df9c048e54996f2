#include "homemap/acorns.h"

#include "interface/menus.h"
#include "interface/storage_chamber.h"
#include "persistence/save_data.h"
#include "platform/picture/sprite.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "platform/stage/stage.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "state/puntos.h"
#include "units/landmarks.h"

static const Behaviour known("Acorns", Behaviour::Adds<Acorns>);

namespace {

constexpr float apart = 25;  // from the nest
constexpr int easter = 4;

/// What the acorn may hold.
struct Reward {
    int chamber;
    const char* icon;
};
constexpr Reward fungus{2, "icon/fungus"}, leaves{1, "icon/leaf"}, seeds{3, "icon/seed"};

Reward DrawReward() {
    if (Puntos.seedchamberlv > 0) {
        constexpr Reward all[] = {fungus, leaves, seeds};
        return all[Random::Whole(0, 3)];
    }
    return Puntos.leafchamberlv > 0 && Random::Whole(0, 11) <= 4 ? leaves : fungus;
}

/// A share of what the chamber holds, give or take a tenth.
int DrawAmount(int capacity, float percent) {
    const int base = Round(percent * static_cast<float>(capacity) / 100);
    const int spread = base * 10 / 100;
    return Random::Whole(base - spread, base + spread);
}

}  // namespace

void Acorns::Created() { acorn = Stage::FindAlsoInactive("acorn"); }

void Acorns::Started() {
    if (Puntos.guest || !acorn) return;
    ShowCount();
    if (Puntos.evento == easter) return;
    acorn->SetActive(true);
    RespawnEgg();
}

void Acorns::RespawnEgg() {
    if (Puntos.acorns >= maxeggsperday) return acorn->SetActive(false);
    const Vec2 nest = Landmark("inanthill");
    Vec2 spot;
    do {
        spot = {static_cast<float>(Random::Whole(-48, 110)), static_cast<float>(Random::Whole(-15, 75))};
    } while (Distance(spot, nest) < apart);
    acorn->SetPosition(spot);
}

void Acorns::GetEggRew() {
    ++Puntos.acorns;
    const Reward reward = DrawReward();
    const Chamber& chamber = chambers[reward.chamber];
    const int capacity = (*chamber.capacity)[Puntos.ChamberLevel(reward.chamber)];
    const int amount = DrawAmount(capacity, mult);
    int& stock = Puntos.*chamber.stock;
    if (amount >= 0) stock = std::min(stock + amount, capacity);
    if (reward.chamber == fungus.chamber) FoodChamber::StoreFood();
    if (Puntos.evento > 0 || Puntos.eventcr > 0) Unbuilt("events: activity for an acorn");
    if (Object* popup = Stage::FindAlsoInactive("acornreward")) {
        popup->SetPosition(acorn->Position());
        popup->Need<Image>("plate/icon").Show(reward.icon);
        popup->Need<Label>("plate/amount").SetText("+" + std::to_string(amount));
        popup->SetActive(true);
    }
    ShowCount();
    RespawnEgg();
    Menus::UpdateResources();
    SaveData::SaveResources();
}

void Acorns::ShowCount() {
    if (Object* counter = Stage::FindAlsoInactive("acorntx")) {
        counter->Get<Label>()->SetText(std::to_string(Puntos.acorns) + "/" + std::to_string(maxeggsperday));
    }
}
