#include "garden/convoy.h"

#include "colony/fire_ant.h"
#include "economy/deeds.h"
#include "garden/aphid_farm.h"
#include "garden/aphid_worker.h"
#include "interface/alerts.h"
#include "persistence/save_data.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/pool.h"
#include "platform/stage/random.h"
#include "platform/stage/stage.h"
#include "platform/widgets/label.h"
#include "state/dungeon.h"
#include "state/home_map.h"
#include "state/statistics.h"
#include "texts/garden.h"
#include "texts/lang.h"
#include "texts/raids.h"

static const Behaviour known("Convoy", Behaviour::Adds<Convoy>);

void Convoy::Created() {
    curtain = owner.Need("convoycurtain");
    counter = owner.Need("notices/convoyicons");
}

void Convoy::Begin() { Start(March()); }

/// The convoy is over, and saved as such, as soon as no worker is left. March() then only shows it.
void Convoy::OneLess(bool arrived) {
    --Puntos.map.aphidworkers;
    if (arrived) ++Puntos.map.aphidworkersarrived;
    if (Puntos.map.aphidworkers == 0) Happened(Deed::ConvoyOver);
    SaveData::SaveConvoy();
}

void Convoy::Frame() {
    if (!counter->Active()) return;
    counter->Need<Label>("aphidnumber")
        .SetText(std::to_string(Puntos.map.aphidworkers + Puntos.map.aphidworkersarrived));
}

// --- Its course ---

Routine Convoy::March() {
    if (Puntos.dungeon.dungeon) {  // a curtain would hide the player's fight down there
        Alerts::ShowAlert(Lang::protectconvoy);
        SetOut();
    } else {
        co_await SetOutBehindCurtain();
    }

    co_await Seconds(1);
    const float pause = std::clamp(6 - static_cast<float>(Puntos.statistics.aphidconquered) / 10, 2.0f, 6.0f);
    while (Puntos.map.aphidworkers > 0) {
        if (AnyOutside()) co_await Seconds(pause);
        AnyOutside() ? SendRaider() : SendRaidersAway();
        co_await Seconds(1);
    }
    SendRaidersAway();
    co_await Seconds(2);
    counter->SetActive(false);
    const bool any = Puntos.map.aphidworkersarrived > 0;
    Alerts::ShowAlert(any ? std::string(Lang::convoydone) : Join({Lang::unitslost, workers}));
    if (Puntos.map.aphidfarmrespawn) AphidFarmHandler::The()->ReSpawn();  // it was due during the convoy
}

Routine Convoy::SetOutBehindCurtain() {
    curtain->SetActive(true);
    co_await FadeCurtain(0, 1);
    curtain->Need<Label>("convoytext").SetText(Lang::protectconvoy);
    co_await Seconds(1);
    SetOut();
    co_await FadeCurtain(1, 0);
    curtain->Need<Label>("convoytext").SetText("");
    curtain->SetActive(false);
}

Routine Convoy::FadeCurtain(float from, float to) {
    constexpr float seconds = 1.5f;
    for (float passed = 0; passed < seconds; passed += Clock::Frame()) {
        curtain->Get<Widget>()->alpha = Lerp(from, to, passed / seconds);
        co_await NextFrame();
    }
    curtain->Get<Widget>()->alpha = to;
}

/// Each worker starts at the place of the aphid that it carries.
void Convoy::SetOut() const {
    for (const Vec2 place : AphidFarmHandler::The()->GiveAphids()) {
        Object* worker = Pool::TakeByTag("AphidWorker");
        worker->SetPosition(place);
        worker->SetActive(true);
    }
    counter->SetActive(true);
}

// --- Fire ants after it ---

Fighter* Convoy::AnyOutside() {
    std::vector<Object*> found = Stage::WithTag("AphidWorker");
    std::erase_if(found, [](const Object* worker) {
        return worker->Get<Fighter>()->dead || worker->Get<AphidWorker>()->InsideNest();
    });
    return found.empty() ? nullptr : Random::Of(std::span<Object* const>(found))->Get<Fighter>();
}

void Convoy::SendRaider() {
    const auto beside = [] { return Random::Between(6, 10) * (Random::Whole(0, 2) ? 1.0f : -1.0f); };
    Fighter* prey = AnyOutside();
    if (FireAnt* ant = FireAnt::Appear(FireAnt::Raider, prey->owner.Position() + Vec2{beside(), beside()})) {
        ant->GetTarget(*prey);
    }
}

void Convoy::SendRaidersAway() {
    for (const Object* object : Stage::WithTag("FireAnt")) {
        auto* ant = object->Get<FireAnt>();
        if (&ant->What() == &FireAnt::Raider) ant->GetDespawnSpot();
    }
}
