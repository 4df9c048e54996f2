/*
 * Holds the fixed rows for the kinds that are no species, and makes one further row for each
 * species on first use. Both forms of Of hand out these lasting rows instead of copies, so their
 * addresses stay valid. A word is looked up among the fixed rows first and among the species after
 * that.
 */
#include "units/kind.h"

#include "state/species.h"

// With constinit these rows are filled in before any code runs, so initializers in other files can
// read them in whatever order they come.
constinit const Kind Kind::Player{"Player", "Dead", Side::Ours};
constinit const Kind Kind::BlackWorker{"BlackWorker", "Dead", Side::Ours};
constinit const Kind Kind::BlackSoldier{"BlackSoldier", "Dead", Side::Ours};
constinit const Kind Kind::SoldierArmy{"SoldierArmy", "Dead", Side::Ours};
constinit const Kind Kind::DefSoldier{"DefSoldier", "Dead", Side::Ours};
constinit const Kind Kind::AphidWorker{"AphidWorker", "Dead", Side::Ours};
constinit const Kind Kind::RedWorker{"RedWorker", "DeadRed", Side::Rivals};
constinit const Kind Kind::RedSoldier{"RedSoldier", "DeadRed", Side::Rivals};
constinit const Kind Kind::RedQueen{"RedQueen", "DeadRedQueen", Side::Rivals};
constinit const Kind Kind::TerWorker{"TerWorker", "DeadRed", Side::Rivals};
constinit const Kind Kind::TerSoldier{"TerSoldier", "DeadRed", Side::Rivals};
constinit const Kind Kind::FireAnt{"FireAnt", "DeadRed", Side::Rivals};
constinit const Kind Kind::FireQueen{"FireQueen", "DeadRedQueen", Side::Rivals};
constinit const Kind Kind::TerKing{"TerKing", "DeadSpider", Side::Rivals};
constinit const Kind Kind::TerQueen{"TerQueen", "DeadRedQueen", Side::Rivals};
constinit const Kind Kind::BeachCrab{"Crab", "DeadMantis", Side::Rivals};
// Without further values, `dead` stays empty and the side is Wild.
constinit const Kind Kind::Bee{"Bee"};
constinit const Kind Kind::Vinegar{"Vinegar", "Dead"};
constinit const Kind Kind::PVPCannon{"PVPCannon", "DeadCannon", Side::Rivals};
constinit const Kind Kind::Venus{"Venus", "DeadVenus", Side::Rivals};

namespace {

// BeachCrab isn't listed, because the army's crabs have the same word: a search for "Crab" goes on
// to the species. A new kind has to be added here, or its word won't be found.
constexpr const Kind* named[] = {&Kind::Player,     &Kind::BlackWorker, &Kind::BlackSoldier, &Kind::SoldierArmy,
                                 &Kind::DefSoldier, &Kind::AphidWorker, &Kind::RedWorker,    &Kind::RedSoldier,
                                 &Kind::RedQueen,   &Kind::TerWorker,   &Kind::TerSoldier,   &Kind::FireAnt,
                                 &Kind::FireQueen,  &Kind::TerKing,     &Kind::TerQueen,     &Kind::Bee,
                                 &Kind::Vinegar,    &Kind::PVPCannon,   &Kind::Venus};

}  // namespace

const Kind& Kind::Of(const Species& species) {
    static const auto creatures = [] {
        // The vector gets its full size at once and doesn't change afterwards, so references to
        // its rows stay good.
        std::vector<Kind> rows(allSpecies.size());
        std::ranges::transform(allSpecies, rows.begin(),
                               [](const Species& each) { return Kind{.word = each.tag, .species = &each}; });
        return rows;
    }();
    // The index comes from the address, so `species` must be an element of allSpecies and not a
    // copy: the third element gives 2.
    return creatures[static_cast<size_t>(&species - allSpecies.data())];
}

const Kind* Kind::Of(std::string_view word) {
    const auto kind = std::ranges::find(named, word, &Kind::word);
    if (kind != std::end(named)) return *kind;
    const Species* species = FindSpecies(word);
    return species ? &Of(*species) : nullptr;
}
