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
// RoomRecord is the table of all keys. No other code of the game builds or parses these texts:
//
//     RoomLink::The()->Tell(RoomRecord::ready, 1);
//     if (const auto ready = RoomRecord::ready.In(reports)) mate.ready = *ready;
//
// The server reads some of them, too: whoever changes the number of an attack has to change it in RoomRights as well.

/// Who may write a key. The server enforces it.
enum class RoomWriter { Leader, Owner, WhoeverIsIn };

/// One key of the record: its path, and which values are valid. An invalid value reads as `nullopt`, and the reader
/// keeps the last valid one.
template <class Value>
struct RoomKey {
    std::string_view path;  ///< below the record; "$id" stands for a player's id
    std::optional<Value> (*read)(const Data&);
    Data (*write)(const Value&);

    DataNode At(const DataNode& record, std::string_view id = {}) const {
        const size_t place = path.find("$id");
        if (place == path.npos) return record.At(path);
        const DataNode player = record.At(path.substr(0, place - 1)) / id;
        return path.size() > place + 3 ? player.At(path.substr(place + 4)) : player;
    }
    /// Writes exactly this value. What happens in a fight is reported through `RoomLink::Tell`, which adds the time.
    void Put(const DataNode& record, const Value& value, std::string_view id = {}) const {
        At(record, id).Set(write(value));
    }
    /// Reads the value from its parent node.
    std::optional<Value> In(const Data& node) const { return read(node[path.substr(path.rfind('/') + 1)]); }
};

/// Where an ant is, and what it has just done.
struct AntReport {
    enum Code { Walks = 0, IntoBossRoom = 1, Reborn = 2, IntoSecondRoom = 3, Spits = 5, Dies = 6, FiresCannon = 10 };
    Vec2 place;
    int code = Walks;  ///< for a cannon shot, `FiresCannon - 1` plus the cannon's number
    int seconds = 0;   ///< left on the clock, only sent with shots: makes two shots from one place differ

    bool operator==(const AntReport&) const = default;
};
/// What the leader's boss does next.
struct BossMove {
    int attack = 0, variant = 0;
    int seconds = 0;  ///< left on the clock
};
/// The bosses' hit points, adjusted to the number of players. `second` is 0 if there is only one boss.
struct BossStrength {
    int first = 0, second = 0;
};
struct SoldierReport {
    int index = 0;  ///< 0 to 19, in its owner's squad
    bool alive = true;
    int target = 0;  ///< 0 none, 1 and 2 the first and the second boss
};
using SquadReport = std::vector<SoldierReport>;
/// Which of the room's three boosters are on. Termites and crab: speed, more soldiers, spit; frog: speed, cannon,
/// aphid.
using BoosterFlags = std::array<bool, 3>;

// --- The great frog's room ---

struct CannonReport {
    int cannon = 1;  ///< 1 to 8
    bool holds = false;
};
/// Which small frog a player's fly has met, and whether it had the shade that the frog wanted.
struct ShadeReport {
    int frog = -1;  ///< 1 to 8; -1: none yet
    bool matches = false;
};
/// What the leader's frog does next. What the variant says depends on the attack: see FrogAct.
struct FrogMove {
    int attack = 0;
    std::string variant{};
    int seconds = 0;  ///< left on the clock
};
struct ShieldReport {
    int amount = 0;   ///< of the last blow
    int seconds = 0;  ///< left on the clock
    int total = 0;    ///< all damage that the player has dealt to the shield so far
};
struct ShieldLeft {
    int left = 0;
    int seconds = 0;  ///< left on the clock: makes two reports of the same value differ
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

    // --- A player: what they bring ---
    static const RoomKey<int> skinType;  ///< 0 none, 1 a colour, 2 a costume
    static const RoomKey<int> skin;
    static const RoomKey<std::string> petColour, petName;
    static const RoomKey<BoosterFlags> boosters;
    static const RoomKey<int> antSpeed, soldierSpeed;  ///< bonus, in percent
    static const RoomKey<int> queenChamber;
    static const RoomKey<int> soldiers;  ///< alive

    // --- A player: what they do ---
    static const RoomKey<AntReport> place;
    static const RoomKey<int> ready;
    static const RoomKey<int> missesLeader;
    static const RoomKey<SquadReport> squad;
    static const RoomKey<int> damage;  ///< always 0; nobody reads it

    // --- The bosses ---
    static const RoomKey<BossStrength> strength;
    static const RoomKey<Vec2> bossPlace;
    static const RoomKey<int> waypoint;  ///< replaces `bossPlace` in the crab's room
    static const RoomKey<BossMove> move, secondMove;
    static const RoomKey<int> hits,
        secondHits;  ///< a player's total damage so far; the leader's first value, -1, begins the fight

    // --- The great frog's room: its players ---
    static const RoomKey<int> lives;  ///< left; -1: out
    static const RoomKey<CannonReport> cannon;
    static const RoomKey<int> leaf;  ///< the one that the player's ant stands on, 1 to 8; 0: none
    static const RoomKey<ShadeReport> shade;
    static const RoomKey<int> ball;    ///< that the player has stopped: 10 * launcher + kind (see SmokeBalls); 0: none
    static const RoomKey<int> hitLog;  ///< 1 while the frog's tongue, aimed at this player, has caught a log instead

    // --- The great frog's room: the frog ---
    static const RoomKey<FrogMove> frogMove;
    static const RoomKey<ShieldReport> shieldHits;
    static const RoomKey<ShieldLeft> shield;
    static const RoomKey<PuddleReport> puddle;  ///< the last one. Only the leader writes small ones

    /// The last heartbeat of a player, in milliseconds since 1970; 0: none. `online` holds everybody's.
    static int64_t LastHeard(const Data& online, std::string_view id);

    /// The whole table, for code that goes through all keys.
    struct Row {
        std::string_view path;
        RoomWriter writer;
    };
    static std::span<const Row> Rows();
};
