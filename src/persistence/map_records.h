#pragma once

#include <optional>
#include <vector>

#include "platform/stage/vec.h"
#include "state/home_map.h"
#include "state/list_of.h"

class Data;

// What was saved of the home map, as plain records. The map itself places everything. A record that can't be read is
// logged and skipped, so that a single bad one never keeps a colony from opening.

/// Something to gather from.
struct SavedSource {
    bool chosen = false;  ///< the workers gather here
    int ammount = 0;
    Vec2 pos;
};
/// In the order of the sources on the map. `std::nullopt`: the source keeps its place and amount.
struct SavedSources {
    std::vector<std::optional<SavedSource>> leaves, seeds, resin;
};
SavedSources ReadSources(const Data& tree);

/// At most five carcasses. `std::nullopt` if no list was saved: then `Puntos` keeps what it has.
std::optional<ListOf<DeadInsect>> ReadBodies(const Data& tree);
/// If there are more than five, removes and returns the oldest, or the second oldest if the workers gather from the
/// oldest. Otherwise `nullptr`.
std::shared_ptr<DeadInsect> DropOldest(ListOf<DeadInsect>& bodies);

/// The wild creature; its species is 0 while there is none.
struct SavedCreature {
    int type = 0, skin = 0, hp = 0;
    Vec2 pos;  ///< (0, 0): a random place
    int64_t lastKilled = 0;
};
/// `std::nullopt` if none was ever saved.
std::optional<SavedCreature> ReadCreature(const Data& tree);

struct SavedVine {
    bool active = false;
    int gemPrice = 50;
    Vec2 pos;
    int64_t lastKilled = 0;
};
std::optional<SavedVine> ReadVine(const Data& tree);

/// What lasts for a day once it is laid out: the strawberry, or the running event's item.
struct SavedItem {
    int64_t since = 0;  ///< server second; 0: never laid out
    bool active = false;
    bool chosen = false;

    static constexpr int64_t lasts = 86'400;
};
std::optional<SavedItem> ReadStrawberry(const Data& tree);
std::optional<SavedItem> ReadEventItem(const Data& tree);
/// When the day of the item began from which the workers gathered leaves, even if the item or its event is over by now;
/// 0 if they gathered elsewhere.
int64_t ReadChosenItem(const Data& tree);

/// The server second at which the chamber's running upgrade began; 0 when none runs.
int64_t ReadUpgradeStart(const Data& tree, int chamber);

/// Reads the player's clan into `Puntos`.
void ReadClan(const Data& tree);
