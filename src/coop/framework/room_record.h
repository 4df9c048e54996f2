#pragma once

#include <array>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "platform/services/database.h"
#include "platform/stage/vec.h"
#include "server/room_forms.h"

// What the players of a room tell each other. Each writes its own values into one record that all listen to:
//
//     Rooms/A1B2C3/Dyn/anna77/rdy = 1
//
// The keys are a table, RoomRecord. Nobody else puts these texts together or takes them apart:
//
//     RoomRecord::ready.Put(record, 1, id);
//     if (const auto ready = RoomRecord::ready.In(reports)) mate.ready = *ready;

/// Who may write a key; the world sees to it.
enum class RoomWriter { Leader, Owner, WhoeverIsIn };

/// One key of the record: where it stands, who writes it, and what a value may be. What is outside of that reads as
/// none: what stood before holds.
template <class Value>
struct RoomKey {
    std::string_view path;  ///< below the record; "$id" is a player
    RoomWriter writer;
    std::optional<Value> (*read)(const Data&);
    Data (*write)(const Value&);

    DataNode At(const DataNode& record, std::string_view id = {}) const {
        const size_t place = path.find("$id");
        if (place == path.npos) return record.At(path);
        const DataNode player = record.At(path.substr(0, place - 1)) / id;
        return path.size() > place + 3 ? player.At(path.substr(place + 4)) : player;
    }
    void Put(const DataNode& record, const Value& value, std::string_view id = {}) const {
        At(record, id).Set(write(value));
    }
    /// From the node above it.
    std::optional<Value> In(const Data& node) const { return read(node[path.substr(path.rfind('/') + 1)]); }
};

/// Where an ant is, and how it came there.
struct AntReport {
    enum Code { Walks = 0, IntoBossRoom = 1, Reborn = 2, IntoSecondRoom = 3, Spits = 5, Dies = 6, FiresCannon = 10 };
    Vec2 place;
    int code = Walks;
    int seconds = 0;  ///< left on the clock, of what it shoots: two shots from one place are two reports

    bool operator==(const AntReport&) const = default;
};
/// What the leader's boss does next.
struct BossMove {
    int attack = 0, variant = 0;
    int seconds = 0;  ///< left on the clock
};
/// Hit points against those who have come. The second one may be missing.
struct BossStrength {
    int first = 0, second = 0;
};
struct SoldierReport {
    int index = 0;  ///< 0 to 19, in its owner's squad
    bool alive = true;
    int target = 0;  ///< 0 none, 1 and 2 the first and the second boss
};
using SquadReport = std::vector<SoldierReport>;
/// Which of three are on. Termites and crab: speed, more soldiers, spit; frog: speed, cannon, aphid.
using BoosterFlags = std::array<bool, 3>;

// --- The great frog's room ---

struct CannonReport {
    int cannon = 1;  ///< 1 to 8
    bool holds = false;
};
/// What a player's fly has met.
struct ShadeReport {
    int frog = -1;  ///< 1 to 8; -1: none yet
    bool matches = false;
};
/// What the leader's frog does next. The variant is a text of its own: see FrogAct.
struct FrogMove {
    int attack = 0;
    std::string variant{};
    int seconds = 0;  ///< left on the clock
};
struct ShieldReport {
    int amount = 0;   ///< of the last blow
    int seconds = 0;  ///< left on the clock
    int total = 0;    ///< that the player has dealt to the shield so far
};
struct ShieldLeft {
    int left = 0;
    int seconds = 0;  ///< left on the clock: two equal ones are two reports
};
struct PuddleReport {
    Vec2 place;
    bool large = false;
};

class RoomRecord {
public:
    // --- The room ---
    static const RoomKey<std::string> lead;
    static const RoomKey<int> open;
    static const RoomKey<RoomLine> chat;

    // --- A player: what stays as it is, ---
    static const RoomKey<int> skinType;  ///< 0 none, 1 a colour, 2 a costume
    static const RoomKey<int> skin;
    static const RoomKey<std::string> petColour, petName;
    static const RoomKey<BoosterFlags> boosters;
    static const RoomKey<int> antSpeed, soldierSpeed;  ///< percent more
    static const RoomKey<int> queenChamber;
    static const RoomKey<int> soldiers;  ///< alive

    // --- and what changes ---
    static const RoomKey<AntReport> place;
    static const RoomKey<int> ready;
    static const RoomKey<int> missesLeader;
    static const RoomKey<SquadReport> squad;
    static const RoomKey<int> damage;  ///< always 0; nobody reads it

    // --- The bosses ---
    static const RoomKey<BossStrength> strength;
    static const RoomKey<Vec2> bossPlace;
    static const RoomKey<int> waypoint;  ///< in the crab's room instead
    static const RoomKey<BossMove> move, secondMove;
    static const RoomKey<int> hits,
        secondHits;  ///< all that a player has dealt; the leader's first −1 begins the fight

    // --- The great frog's room: its players, ---
    static const RoomKey<int> lives;  ///< left; -1: out
    static const RoomKey<CannonReport> cannon;
    static const RoomKey<int> leaf;  ///< on which he stands, 1 to 8; 0: on none
    static const RoomKey<ShadeReport> shade;
    static const RoomKey<int> ball;    ///< that he has stopped: ten times its launcher, and what it is made of; 0: none
    static const RoomKey<int> hitLog;  ///< the tongue that came for him

    // --- and the frog ---
    static const RoomKey<FrogMove> frogMove;
    static const RoomKey<ShieldReport> shieldHits;
    static const RoomKey<ShieldLeft> shield;
    static const RoomKey<PuddleReport> puddle;  ///< the last one. Small ones are the leader's alone

    /// The last heartbeat of a player, in milliseconds since 1970; 0: there is none. `online` holds those of all.
    static int64_t LastHeard(const Data& online, std::string_view id);

    /// The table, for whoever has to see all of it.
    struct Row {
        std::string_view path;
        RoomWriter writer;
    };
    static std::span<const Row> Rows();
};
