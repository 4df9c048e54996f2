#include "coop/framework/room_rules.h"

#include <cmath>

#include "units/bonuses.h"

namespace {

using State = GameState;

constexpr int frog = 3;

std::vector<Goods> Meal() { return {{&StockState::leafammount, 500}, {&StockState::seedammount, 500}}; }
std::vector<Goods> Gift() {
    return {{&StockState::insectammount, Puntos.frogbpreq}, {&StockState::resineammount, Puntos.frogresinreq}};
}

constexpr RoomRules rooms[] = {
    {.number = 1,
     .scene = "CoopRoom",
     .root = "Rooms",
     .on = &State::coopon,
     .bosses = {{{&State::tkhp, &State::tkhpfinal}, {&State::tqhp, &State::tqhpfinal}}},
     .forClan = &State::hpmultforclan,
     .entry = Meal,
     .seconds = &State::dungsegs,
     .music = "music/termites",
     .decimals = 2,
     .leadersHeartbeat = 5,
     .tries = &State::tertries,
     .clantries = &State::clantertries,
     .won = &State::returnfromcoopwin,
     .reward = &StockState::resineammount,
     .prize = &State::coopresinwin,
     .perPetLevel = 25,
     .costume = 19,
     .costumeWon = &State::terskunlock},
    {.number = 2,
     .scene = "CoopRoom2",
     .root = "Rooms2",
     .on = &State::crabon,
     .bosses = {{{&State::crabhp, &State::crabhpfinal}}},
     .forClan = &State::hpmultforclancrab,
     .entry = Meal,
     .seconds = &State::dungsegs,
     .music = "music/crab",
     .decimals = 2,
     .leadersHeartbeat = 5,
     .tries = &State::crabtries,
     .clantries = &State::clancrabtries,
     .won = &State::returnfromcrabwin,
     .reward = &StockState::insectammount,
     .prize = &State::cooplegswin,
     .perPetLevel = 5,
     .costume = 41,
     .costumeWon = &State::crabskunlock},
    {.number = 3,
     .scene = "CoopRoom3",
     .root = "Rooms3",
     .on = &State::frogon,
     .full = 8,
     .soldiers = false,
     .bosses = {{{&State::froghpfinal, &State::froghpfinal}}},
     .entry = Gift,
     .seconds = &State::frogdungsegs,
     .music = "music/frog",
     .decimals = 1,
     .reports = 1,
     .tries = &State::frogtries,
     .won = &State::returnfromfrogwin,
     .reward = &StockState::honeyammount,
     .prize = &State::honwin,
     .perPetLevel = 5,
     .costume = 112,
     .costumeWon = &State::frogskunlock},
    {.number = 2,
     .scene = "CoopRoom2",
     .root = "Rooms2",
     .on = nullptr,
     .bosses = {{{&State::crabhp, &State::crabhpfinal}}},
     .forClan = &State::hpmultforclancrab,
     .harder = &State::xcrabmult,
     .entry = Meal,
     .seconds = &State::dungsegs,
     .music = "music/crab",
     .decimals = 2,
     .leadersHeartbeat = 5,
     .tries = &State::xcrabtries,
     .won = &State::returnfromxcrabwin},
};

/// Halves go to the even neighbour, here and on every other screen.
int Nearest(float number) { return static_cast<int>(std::nearbyint(number)); }

}  // namespace

const RoomRules& RoomRules::Now() { return Of(Puntos.xcrabcoop ? christmas : Puntos.cooproom); }
const RoomRules& RoomRules::Of(int number) { return rooms[std::clamp(number, 1, christmas) - 1]; }

bool RoomRules::LiesApart() const { return IsChristmas() || (number == frog && Puntos.frogpractice); }

bool RoomRules::Counts() const { return number != frog || !(Puntos.frogtestmode || Puntos.frogpractice); }
bool RoomRules::IsFree() const { return !Counts() || (number == frog && Puntos.frogentergems); }

Goods RoomRules::Prize() const {
    return {reward, Puntos.*prize + static_cast<int>(PetLevelWith(PetStat::RoomRewards)) * perPetLevel};
}

void RoomRules::Strengthen(int players) const {
    constexpr int clanRoom = 1, few = 10;
    if (!forClan) return;
    const bool crowd = Puntos.coopmode == clanRoom && players > few;
    for (const Boss& boss : bosses) {
        if (!boss.base) continue;
        const auto base = static_cast<float>(Puntos.*boss.base);
        int strength = Nearest(base / CoopState::hpcalc[players]);
        if (crowd) {
            const int fives = Nearest(static_cast<float>(players) / 5);
            strength = Nearest(Puntos.*forClan * base / CoopState::hpclancalcnew[fives]);
        }
        Puntos.*boss.final = harder ? Nearest(Puntos.*harder * static_cast<float>(strength)) : strength;
    }
}
