#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "server/data.h"

/// Somebody who asks to read or write, and where.
struct Attempt {
    /// All instances as they stand, with the earlier writes of the same batch.
    std::function<const Data&(std::string_view instance)> world;
    std::string_view instance;
    std::string_view member;  ///< the signed-in id; empty before signing in
    std::string_view device;
    int64_t now = 0;  ///< milliseconds since 1970
    /// The names that a registry of the shared instance gives to the member.
    std::function<std::vector<std::string>(std::string_view registry)> namesIn;
    /// What stood at a place of the instance before the first write of the batch; none: there was no earlier one.
    std::function<Data(const std::string& path)> formerly;

    // Filled in by the table.
    std::string node;                     ///< the place that the deciding row names
    std::vector<std::string_view> names;  ///< what stands for its "$" keys
    std::string below;                    ///< the rest of the path, when a part of the node is written
    const Data* value = nullptr;          ///< what is written there

    const Data& Standing() const { return world(instance).At(node); }
    /// The whole node as it would be then.
    Data After() const;
    /// Only what is written, as a part of the node.
    Data Written() const;
    /// What stood at a place of the instance before the batch.
    Data Formerly(const std::string& path) const;

    /// The game's time: seconds since 1900.
    int64_t Seconds() const;
    /// The instance in which a player's colony lies; the index may name one of former times.
    static std::string ShardOf(const Data& inIndex);
    std::string HomeOf(std::string_view id) const { return ShardOf(world("usi")["users"][id]); }
    /// What a player's colony tells about itself.
    const Data& AccountOf(std::string_view id) const { return world(HomeOf(id))["users"][id]["pInfo"]; }
    /// Whose nickname it is; empty when nobody holds it.
    std::string_view HolderOf(std::string_view name) const;
    bool Holds(std::string_view name) const { return !member.empty() && HolderOf(name) == member; }
    bool IsInClan(std::string_view clan) const {
        return !member.empty() && world("cl1")["Clans"][clan]["Membs"][member].Exists();
    }
    /// Above it nobody is listed.
    int64_t HighestRating() const { return world("us1").At("MyVars/Maxrank").Whole().value_or(INT32_MAX); }

    static bool Within(std::optional<int64_t> number, int64_t lowest, int64_t highest) {
        return number && *number >= lowest && *number <= highest;
    }
};

/// A change that a permitted write brings along, anywhere in the world.
struct Sequel {
    std::string instance, path;
    Data value{};  ///< nothing: what stands there goes
};
using Sequels = std::vector<Sequel>;

/// Who may read and write what in a world.
class Access {
public:
    /// Whether anybody may use an instance of this name.
    static bool KnowsInstance(std::string_view instance);
    static bool MayRead(const Attempt& attempt, const std::string& path) {
        return ReadersOf(attempt.instance, path)(attempt);
    }
    /// Who may read a place: looked up once for one that is asked about again and again.
    using Readers = std::function<bool(const Attempt&)>;
    static Readers ReadersOf(std::string_view instance, const std::string& path);
    static bool MayWrite(Attempt attempt, std::string_view path, const Data& value);
    /// What a permitted write comes to: places below that are closed to players keep what they hold.
    static Data Spared(const Attempt& attempt, std::string_view path, Data value);
    /// What follows from a permitted write that stands by now: everybody owns one of a kind, and what is reckoned is
    /// reckoned by the world.
    static Sequels Follows(Attempt attempt, std::string_view path, const Data& value);
    static bool HasColony(const Attempt& attempt, std::string_view id);
    /// What everybody has left, in one corner of the world: counted up, it comes to all of them.
    static Sequels Abandoned(Attempt attempt, size_t corner);
};
