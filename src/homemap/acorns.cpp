#include "homemap/acorns.h"

#include "economy/deeds.h"
#include "homemap/free_spot.h"
#include "interface/menus.h"
#include "interface/storage_chamber.h"
#include "persistence/save_data.h"
#include "platform/picture/sprite.h"
#include "platform/sound/sound.h"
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

constexpr int easter = 4;

/// The acorn's picture while an event runs.
constexpr struct {
    int event;
    const char* picture;
} dresses[] = {{1, "thing/acorn_pumpkin"},       {2, "thing/acorn_cane"},      {3, "thing/acorn_cake"},
               {5, "thing/acorn_birthday_cake"}, {11, "thing/acorn_pinecone"}, {17, "thing/acorn_pinecone"}};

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

void Acorns::Created() {
    acorn = Stage::FindAlsoInactive("acorn");
    popup = Stage::FindAlsoInactive("acornreward");
    if (!acorn || !popup) Stage::Missing("the acorn and its reward");
}

void Acorns::Started() {
    if (Puntos.guest) return;
    Dress();
    ShowCount();
    if (Puntos.evento == easter) return;
    acorn->SetActive(true);
    RespawnEgg();
}

void Acorns::Dress() {
    for (const auto& dress : dresses) {
        if (dress.event == Puntos.evento) acorn->Get<Sprite>()->Show(dress.picture);
    }
}

void Acorns::RespawnEgg() {
    if (Puntos.acorns >= maxeggsperday) return acorn->SetActive(false);
    acorn->SetPosition(FreeSpot{.low = {-48, -15}, .high = {110, 75}, .avoid = {Landmark("inanthill")}}.Find());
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
    Happened(Deed::AcornFound);
    popup->SetPosition(acorn->Position());
    popup->Need<Image>("plate/icon").Show(reward.icon);
    popup->Need<Label>("plate/amount").SetText("+" + std::to_string(amount));
    ShowCount();
    popup->SetActive(true);
    Sound::Play("gem");
    RespawnEgg();
    Menus::UpdateResources();
    SaveData::SaveResources();
}

void Acorns::ShowCount() {
    popup->Need<Label>("plate/acorntx").SetText(std::to_string(Puntos.acorns) + "/" + std::to_string(maxeggsperday));
}
