/*
 * Pays insect parts for a fallen vinegaroon once the server has answered. Pay only queues the
 * work; Give then saves the death, books the parts, saves the new totals and opens the window.
 */
#include "creatures/vinegaroon_reward.h"

#include "creatures/gain.h"
#include "interface/menus.h"
#include "persistence/online.h"
#include "persistence/save_data.h"
#include "platform/sound/sound.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "platform/widgets/button.h"
#include "platform/widgets/label.h"
#include "state/chambers.h"
#include "state/statistics.h"
#include "state/stocks.h"

static const Behaviour known("VineReward", Behaviour::Adds<VineReward>);

namespace {

/// About 4 percent of what the chamber holds.
int DrawAmount() {
    const int capacity = Puntos.chambers.insectmaxammount[Puntos.chambers[Chamber::Parts].level];
    // A capacity of 5000 gives 200, drawn between 180 and 220; a capacity of 1000 gives 40, raised
    // to 50.
    const int usual = std::clamp(capacity * 4 / 100, 50, 400), spread = usual / 10;
    return Random::Whole(usual - spread, usual + spread);
}

}  // namespace

void VineReward::Created() {
    owner.Need<Button>("ok").pressed = [this] { owner.SetActive(false); };
}

void VineReward::Pay(Vec2 fellAt) {
    Online::WhenAnswered([self = Ref<VineReward>(*this), fellAt] {
        // If this object is gone by then, nothing is paid or saved.
        if (self) self->Give(fellAt);
    });
}

void VineReward::Give(Vec2 fellAt) {
    SaveData::SaveVineAfterDead();
    // The figure shown is the one that Stocks::Add returns, not the one drawn.
    const std::string amount = std::to_string(Stocks::Add({&Puntos.stock.insectammount, DrawAmount()}));
    ++Puntos.statistics.vinekilled;
    ShowGain(fellAt, "icon/parts", "+" + amount);
    Menus::UpdateResources();
    SaveData::SaveResources();
    SaveData::SaveStats();
    owner.Need<Label>("amount").SetText(amount);
    Sound::Play("victory");
    owner.SetActive(true);
}
