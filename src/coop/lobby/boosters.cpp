#include "coop/lobby/boosters.h"

#include "coop/framework/room_rules.h"
#include "coop/lobby/lobby.h"
#include "economy/skin_manager.h"
#include "interface/alerts.h"
#include "platform/widgets/label.h"
#include "state/coop.h"
#include "state/garden.h"
#include "state/stocks.h"
#include "texts/lang.h"
#include "texts/news.h"
#include "texts/rooms.h"
#include "texts/shortages.h"
#include "units/bonuses.h"

namespace {

bool ItCounts() {
    if (RoomRules::Of(3).Counts()) return true;
    Alerts::ShowAlert(Lang::cantactivateintestmode);
    return false;
}

/// Whether there is a pet with something to double. Luck with the costume only helps until it is won.
bool PetHelps() {
    constexpr PetStat useful[] = {PetStat::PlayerSpeed, PetStat::RoomRewards, PetStat::RoomDamage};
    if (!ItCounts()) return false;
    const bool lucky =
        PetLevelWith(PetStat::RoomCostume) > 0 && !SkinManager::Owns({.costume = RoomRules::Of(3).costume});
    if (lucky || std::ranges::any_of(useful, [](PetStat stat) { return PetLevelWith(stat) > 0; })) return true;
    Alerts::ShowAlert(Puntos.garden.activepet ? Lang::petcannothelp : Lang::removedaphid);
    return false;
}

constexpr Boosters::Row boosters[] = {
    {"b1", Boosters::Soldiers, 75, &Puntos.coop.boostextra, "icon/boost_soldiers", "+3 {soldiers}"},
    {"b2", Boosters::Soldiers, 50, &Puntos.coop.boostspeed, "icon/boost_speed", "{boost2}"},
    {"b3", Boosters::Soldiers, 50, &Puntos.coop.boostspit, "icon/boost_spit", "{boost3}"},
    {"b1", Boosters::Christmas, 75, &Puntos.coop.boostextra, "icon/boost_soldiers", "+3 {soldiers}"},
    {"b2", Boosters::Christmas, 75, &Puntos.coop.boostspeed, "icon/boost_speed", "{boost2}"},
    {"b3", Boosters::Christmas, 75, &Puntos.coop.boostspit, "icon/boost_spit", "{boost3}"},
    {"bf1", Boosters::Frog, 75, &Puntos.coop.boostplsp, "icon/boost_ant", "{fboost1}", ItCounts},
    {"bf2", Boosters::Frog, 75, &Puntos.coop.boostcannon, "icon/boost_cannon", "{fboost2}", ItCounts},
    {"bf3", Boosters::Frog, 75, &Puntos.coop.boostaphid, "icon/boost_aphid", "{fboost3}", PetHelps},
    {"bfgems", Boosters::Frog, 250, &Puntos.coop.frogentergems, "icon/boost_gems", "{entryfrogems}", ItCounts},
};

bool AreSettled() { return Lobby::The() && Lobby::The()->Busy(); }

void Turn(const Boosters::Row& booster, bool on) {
    if (std::exchange(*booster.on, on) != on) Puntos.coop.boostaccgems += on ? booster.price : -booster.price;
}

}  // namespace

std::span<const Boosters::Row> Boosters::All() { return boosters; }

std::string Boosters::Row::Text() const { return Fill(Label::Read(says), {{"$am", Puntos.coop.boostspeednum}}); }

void Boosters::Press(const Row& booster) {
    if (AreSettled()) return;
    if (booster.mayPress && !booster.mayPress()) return;
    const bool on = *booster.on;
    if (!on && FreeGems() < booster.price) return Alerts::ShowAlert(Lang::notenoughgems);
    Turn(booster, !on);
}

void Boosters::DeactivateBoosters(Group group) {
    if (AreSettled()) return;
    for (const Row& booster : boosters) {
        if (booster.group == group) Turn(booster, false);
    }
}

int Boosters::FreeGems() { return Puntos.stock.gems - Puntos.coop.boostaccgems; }
