#include "events/egg_hunt.h"

#include "economy/deeds.h"
#include "economy/till.h"
#include "homemap/finds.h"
#include "interface/storage_chamber.h"
#include "persistence/save_data.h"
#include "platform/picture/sprite.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "platform/stage/stage.h"
#include "platform/widgets/label.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/events.h"
#include "state/feasts.h"
#include "state/stocks.h"
#include "texts/lang.h"

static const Behaviour known("EggHunt", Behaviour::Adds<EggHunt>);

namespace {

/// Mostly something that the colony has a chamber for. A colony with a chamber for resin but none for insect parts gets
/// nothing.
Goods DrawReward() {
    const bool parts = Puntos.chambers[Chamber::Parts].level > 0, resin = Puntos.chambers[Chamber::Resin].level > 0;
    if (resin && !parts) return {};
    const int roll = Random::Whole(0, 11);
    if (roll == 5) return {&Puntos.stock.gems, Random::Whole(5, 11)};
    if (!parts) return {&Puntos.stock.fungusammount, Random::Whole(50, 101)};
    if (!resin || roll < 5) return {&Puntos.stock.insectammount, Random::Whole(25, 51)};
    return {&Puntos.stock.resineammount, Random::Whole(100, 201)};
}

}  // namespace

void EggHunt::Created() {
    egg = Stage::FindAlsoInactive("eaegg");
    if (!egg) Stage::Missing("the Easter egg");
}

void EggHunt::Started() {
    if (Puntos.events.evento != Feast::easter || Puntos.account.guest) return;
    const Object& hud = *owner.Parent();
    for (const char* acorn : {"eventpanel/activity/ways/acorn", "evtcrpanel/activity/ways/acorn"}) {
        hud.Need(acorn).SetActive(false);  // there are no acorns at Easter
    }
    hud.Need("eventpanel/activity/ways/eggs").SetActive(true);
    RespawnEgg();
}

void EggHunt::RespawnEgg() {
    owner.Parent()
        ->Need<Label>("eventpanel/activity/ways/eggs/acorntx")
        .SetText(Join({Puntos.events.eaeggs, "/", maxeggsperday}));
    egg->SetActive(Puntos.events.eaeggs < maxeggsperday);
    if (!egg->Active()) return;
    egg->Need<Sprite>("easkin").tint = Colour::Hex(static_cast<uint32_t>(Random::Whole(0, 0x1000000)));
    Finds::Hide(*egg);
}

Handler EggHunt::GetEggRew() {
    // The ant may gather it again before the answer comes.
    const auto possible = [found = Puntos.events.eaeggs](auto&) {
        return Puntos.events.eaeggs == found && found < maxeggsperday;
    };
    const Till::Deal deal{.possible = possible, .place = egg->Position(), .give = [this] { Open(); }};
    const Answer<bool> closed = Till::Close(deal);
    co_await closed;
}

void EggHunt::Open() {
    ++Puntos.events.eaeggs;
    Goods reward = DrawReward();
    if (reward.stock) reward.amount = Till::Credit(reward);
    if (reward.stock == &Puntos.stock.fungusammount) FoodChamber::StoreFood();
    Happened(Deed::EasterEggFound);
    SaveData::SaveResForced();
    Finds::ShowReward(*egg, reward, Puntos.events.eaeggs, maxeggsperday);
    RespawnEgg();
}
