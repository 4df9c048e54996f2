#include "coop/framework/room_rules.h"

#include <cmath>

#include "state/coop.h"
#include "state/events.h"
#include "state/skins.h"
#include "state/stocks.h"
#include "units/bonuses.h"

namespace {

constexpr int frog = 3;

std::vector<Goods> Meal() { return {{&Puntos.stock.leafammount, 500}, {&Puntos.stock.seedammount, 500}}; }
std::vector<Goods> Gift() {
    return {{&Puntos.stock.insectammount, Puntos.coop.frogbpreq},
            {&Puntos.stock.resineammount, Puntos.coop.frogresinreq}};
}

constexpr RoomRules rooms[] = {
    {.number = 1,
     .scene = "CoopRoom",
     .root = "Rooms",
     .on = &Puntos.coop.coopon,
     .bosses = {{{&Puntos.coop.tkhp, &Puntos.coop.tkhpfinal}, {&Puntos.coop.tqhp, &Puntos.coop.tqhpfinal}}},
     .forClan = &Puntos.coop.hpmultforclan,
     .entry = Meal,
     .seconds = &Puntos.coop.dungsegs,
     .music = "music/termites",
     .decimals = 2,
     .leadersHeartbeat = 5,
     .tries = &Puntos.coop.tertries,
     .clantries = &Puntos.coop.clantertries,
     .reward = &Puntos.stock.resineammount,
     .prize = &Puntos.coop.coopresinwin,
     .perPetLevel = 25,
     .costume = 19},
    {.number = 2,
     .scene = "CoopRoom2",
     .root = "Rooms2",
     .on = &Puntos.coop.crabon,
     .bosses = {{{&Puntos.coop.crabhp, &Puntos.coop.crabhpfinal}}},
     .forClan = &Puntos.coop.hpmultforclancrab,
     .entry = Meal,
     .seconds = &Puntos.coop.dungsegs,
     .music = "music/crab",
     .decimals = 2,
     .leadersHeartbeat = 5,
     .tries = &Puntos.coop.crabtries,
     .clantries = &Puntos.coop.clancrabtries,
     .reward = &Puntos.stock.insectammount,
     .prize = &Puntos.coop.cooplegswin,
     .perPetLevel = 5,
     .costume = 41},
    {.number = 3,
     .scene = "CoopRoom3",
     .root = "Rooms3",
     .on = &Puntos.coop.frogon,
     .full = 8,
     .soldiers = false,
     .bosses = {{{&Puntos.coop.froghpfinal, &Puntos.coop.froghpfinal}}},
     .entry = Gift,
     .seconds = &Puntos.coop.frogdungsegs,
     .music = "music/frog",
     .decimals = 1,
     .reports = 1,
     .tries = &Puntos.coop.frogtries,
     .reward = &Puntos.stock.honeyammount,
     .prize = &Puntos.coop.honwin,
     .perPetLevel = 5,
     .costume = 112},
    {.number = 2,
     .scene = "CoopRoom2",
     .root = "Rooms2",
     .on = nullptr,
     .bosses = {{{&Puntos.coop.crabhp, &Puntos.coop.crabhpfinal}}},
     .forClan = &Puntos.coop.hpmultforclancrab,
     .harder = &Puntos.events.xcrabmult,
     .entry = Meal,
     .seconds = &Puntos.coop.dungsegs,
     .music = "music/crab",
     .decimals = 2,
     .leadersHeartbeat = 5,
     .tries = &Puntos.events.xcrabtries},
};

/// Halves go to the even neighbour, so that all clients get the same result.
int Nearest(float number) { return static_cast<int>(std::nearbyint(number)); }

}  // namespace

const RoomRules& RoomRules::Now() { return Of(Puntos.events.xcrabcoop ? christmas : Puntos.coop.cooproom); }
const RoomRules& RoomRules::Of(int number) { return rooms[std::clamp(number, 1, christmas) - 1]; }

bool RoomRules::LiesApart() const { return IsChristmas() || (number == frog && Puntos.coop.frogpractice); }

bool RoomRules::Counts() const { return number != frog || !(Puntos.coop.frogtestmode || Puntos.coop.frogpractice); }
bool RoomRules::IsFree() const { return !Counts() || (number == frog && Puntos.coop.frogentergems); }

Goods RoomRules::Prize() const {
    return {reward, *prize + static_cast<int>(PetLevelInRoom(PetStat::RoomRewards)) * perPetLevel};
}

void RoomRules::Strengthen(int players) const {
    constexpr int few = 10;
    if (!forClan) return;
    const bool crowd = Puntos.coop.OfClan() && players > few;
    for (const Boss& boss : bosses) {
        if (!boss.base) continue;
        const auto base = static_cast<float>(*boss.base);
        int strength = Nearest(base / CoopState::hpcalc[players]);
        if (crowd) {
            const int fives = Nearest(static_cast<float>(players) / 5);
            strength = Nearest(*forClan * base / CoopState::hpclancalcnew[fives]);
        }
        *boss.final = harder ? Nearest(*harder * static_cast<float>(strength)) : strength;
    }
}
