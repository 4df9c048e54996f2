#include "state/chambers.h"

#include "texts/chambers.h"
#include "texts/common.h"

constexpr Chamber chambers[] = {
    // clang-format off
    {.node = "Queen", .level = &Puntos.chambers.queenchamberlv, .start = &Puntos.chambers.queenupgradetimer,
     .time = &ChamberState::queenupgradetime, .name = Lang::queenchamber, .info = Lang::chamberinfoqueen,
     .costs = {{{&Puntos.stock.seedammount, &ChamberState::queenupgradecost3},
                {&Puntos.stock.resineammount, &ChamberState::queenupgradecost5}}}},
    {.node = "Leaf", .level = &Puntos.chambers.leafchamberlv, .start = &Puntos.chambers.leafupgradetimer,
     .time = &ChamberState::leafupgradetime, .name = Lang::leafchamber, .info = Lang::chamberinfoleaf,
     .costs = {{{&Puntos.stock.fungusammount, &ChamberState::leafupgradecost1}}},
     .stock = &Puntos.stock.leafammount, .capacity = &ChamberState::leafmaxammount},
    {.node = "Food", .level = &Puntos.chambers.foodchamberlv, .start = &Puntos.chambers.foodupgradetimer,
     .time = &ChamberState::foodupgradetime, .name = Lang::funguschamber, .info = Lang::chamberinfofood,
     .costs = {{{&Puntos.stock.leafammount, &ChamberState::foodupgradecost2}}},
     .stock = &Puntos.stock.fungusammount, .capacity = &ChamberState::fungusmaxammount},
    {.node = "Seed", .level = &Puntos.chambers.seedchamberlv, .start = &Puntos.chambers.seedupgradetimer,
     .time = &ChamberState::seedupgradetime, .name = Lang::seedchamber, .info = Lang::chamberinfoseed,
     .costs = {{{&Puntos.stock.fungusammount, &ChamberState::seedupgradecost1},
                {&Puntos.stock.leafammount, &ChamberState::seedupgradecost2}}},
     .stock = &Puntos.stock.seedammount, .capacity = &ChamberState::seedmaxammount},
    {.node = "Nursery", .level = &Puntos.chambers.eggchamberlv, .start = &Puntos.chambers.eggupgradetimer,
     .time = &ChamberState::eggupgradetime, .name = Lang::eggchamber, .info = Lang::chamberinfoegg,
     .costs = {{{&Puntos.stock.seedammount, &ChamberState::eggupgradecost3}}}},
    {.node = "Insect", .level = &Puntos.chambers.insectchamberlv, .start = &Puntos.chambers.insectupgradetimer,
     .time = &ChamberState::insectupgradetime, .name = Lang::insectchamber, .info = Lang::chamberinfoinsect,
     .costs = {{{&Puntos.stock.seedammount, &ChamberState::insectupgradecost3},
                {&Puntos.stock.leafammount, &ChamberState::insectupgradecost2}}},
     .stock = &Puntos.stock.insectammount, .capacity = &ChamberState::insectmaxammount},
    {.node = "Slave", .level = &Puntos.chambers.slavechamberlv, .start = &Puntos.chambers.slaveupgradetimer,
     .time = &ChamberState::slaveupgradetime, .name = Lang::slavechamber, .info = Lang::chamberinfoslave,
     .costs = {{{&Puntos.stock.insectammount, &ChamberState::slaveupgradecost4}}}},
    {.node = "Honey", .level = &Puntos.chambers.honeychamberlv, .start = &Puntos.chambers.honeyupgradetimer,
     .time = &ChamberState::honeyupgradetime, .name = Lang::honeychamber, .info = Lang::chamberinfohoney,
     .costs = {{{&Puntos.stock.fungusammount, &ChamberState::honeyupgradecost1},
                {&Puntos.stock.seedammount, &ChamberState::honeyupgradecost3}}},
     .stock = &Puntos.stock.honeyammount, .capacity = &ChamberState::honeymaxammount},
    {.node = "Resine", .level = &Puntos.chambers.resinechamberlv, .start = &Puntos.chambers.resineupgradetimer,
     .time = &ChamberState::resineupgradetime, .name = Lang::resinechamber, .info = Lang::resineinfo,
     .costs = {{{&Puntos.stock.leafammount, &ChamberState::resineupgradecost2},
                {&Puntos.stock.insectammount, &ChamberState::resineupgradecost4}}},
     .stock = &Puntos.stock.resineammount, .capacity = &ChamberState::resinemaxammount},
    {.node = "Water", .level = &Puntos.chambers.waterchamberlv, .start = &Puntos.chambers.waterupgradetimer,
     .time = &ChamberState::waterupgradetime, .name = Lang::waterchamber, .info = Lang::waterinfo,
     .costs = {{{&Puntos.stock.resineammount, &ChamberState::waterupgradecost5},
                {&Puntos.stock.honeyammount, &ChamberState::waterupgradecost6}}},
     .stock = &Puntos.stock.waterammount, .capacity = &ChamberState::watermaxammount},
    // clang-format on
};

int ChamberState::ChamberLevel(int chamber) const {
    return chamber >= 0 && chamber < static_cast<int>(std::size(chambers)) ? *chambers[chamber].level : 0;
}
