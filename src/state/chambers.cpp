/*
 * Describes the ten chambers as data, so that code can treat them alike instead of naming each
 * one's fields. An entry ties a chamber to its upgrade times and prices in ChamberState, to its
 * texts, and to the goods in `Puntos.stock` that it costs or stores. The progress itself is kept
 * apart, in `Puntos.chambers`, and Level() leads from an entry to it by position.
 */
#include "state/chambers.h"

#include "texts/chambers.h"
#include "texts/common.h"

// The order must be that of Chamber::Number, whose names differ from some nodes: Parts is
// "Insect", Creatures is "Slave". Goods are held as pointers, so a reader sees the present amount.
// A chamber with one cost leaves the second ChamberCost with null pointers, and one that stores
// nothing leaves `stock` and `capacity` null. Prices go by the current level: from 5 to 6 the
// queen's chamber costs 750 seeds and 7500 resin.
constexpr Chamber chambers[] = {
    // clang-format off
    {.node = "Queen", .time = &ChamberState::queenupgradetime,
     .name = Lang::queenchamber, .info = Lang::chamberinfoqueen,
     .costs = {{{&Puntos.stock.seedammount, &ChamberState::queenupgradecost3},
                {&Puntos.stock.resineammount, &ChamberState::queenupgradecost5}}}},
    {.node = "Leaf", .time = &ChamberState::leafupgradetime,
     .name = Lang::leafchamber, .info = Lang::chamberinfoleaf,
     .costs = {{{&Puntos.stock.fungusammount, &ChamberState::leafupgradecost1}}},
     .stock = &Puntos.stock.leafammount, .capacity = &ChamberState::leafmaxammount},
    {.node = "Food", .time = &ChamberState::foodupgradetime,
     .name = Lang::funguschamber, .info = Lang::chamberinfofood,
     .costs = {{{&Puntos.stock.leafammount, &ChamberState::foodupgradecost2}}},
     .stock = &Puntos.stock.fungusammount, .capacity = &ChamberState::fungusmaxammount},
    {.node = "Seed", .time = &ChamberState::seedupgradetime,
     .name = Lang::seedchamber, .info = Lang::chamberinfoseed,
     .costs = {{{&Puntos.stock.fungusammount, &ChamberState::seedupgradecost1},
                {&Puntos.stock.leafammount, &ChamberState::seedupgradecost2}}},
     .stock = &Puntos.stock.seedammount, .capacity = &ChamberState::seedmaxammount},
    {.node = "Nursery", .time = &ChamberState::eggupgradetime,
     .name = Lang::eggchamber, .info = Lang::chamberinfoegg,
     .costs = {{{&Puntos.stock.seedammount, &ChamberState::eggupgradecost3}}}},
    {.node = "Insect", .time = &ChamberState::insectupgradetime,
     .name = Lang::insectchamber, .info = Lang::chamberinfoinsect,
     .costs = {{{&Puntos.stock.seedammount, &ChamberState::insectupgradecost3},
                {&Puntos.stock.leafammount, &ChamberState::insectupgradecost2}}},
     .stock = &Puntos.stock.insectammount, .capacity = &ChamberState::insectmaxammount},
    {.node = "Slave", .time = &ChamberState::creatureupgradetime,
     .name = Lang::slavechamber, .info = Lang::chamberinfoslave,
     .costs = {{{&Puntos.stock.insectammount, &ChamberState::creatureupgradecost4}}}},
    {.node = "Honey", .time = &ChamberState::honeyupgradetime,
     .name = Lang::honeychamber, .info = Lang::chamberinfohoney,
     .costs = {{{&Puntos.stock.fungusammount, &ChamberState::honeyupgradecost1},
                {&Puntos.stock.seedammount, &ChamberState::honeyupgradecost3}}},
     .stock = &Puntos.stock.honeyammount, .capacity = &ChamberState::honeymaxammount},
    {.node = "Resine", .time = &ChamberState::resineupgradetime,
     .name = Lang::resinechamber, .info = Lang::resineinfo,
     .costs = {{{&Puntos.stock.leafammount, &ChamberState::resineupgradecost2},
                {&Puntos.stock.insectammount, &ChamberState::resineupgradecost4}}},
     .stock = &Puntos.stock.resineammount, .capacity = &ChamberState::resinemaxammount},
    {.node = "Water", .time = &ChamberState::waterupgradetime,
     .name = Lang::waterchamber, .info = Lang::waterinfo,
     .costs = {{{&Puntos.stock.resineammount, &ChamberState::waterupgradecost5},
                {&Puntos.stock.honeyammount, &ChamberState::waterupgradecost6}}},
     .stock = &Puntos.stock.waterammount, .capacity = &ChamberState::watermaxammount},
    // clang-format on
};

// The entry's distance from the start of the table is its number: for Food it is 2, which reads
// `Puntos.chambers[2]`. This works only on the entries themselves, so pass them by reference or
// pointer; a copy lies outside the table.
int Chamber::Level() const { return Puntos.chambers[static_cast<int>(this - chambers)].level; }
