#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "server/data.h"

/// A request to read or write a place in the shared data.
struct Attempt {
    /// The current trees of all instances, with the earlier writes of the same batch.
    std::function<const Data&(std::string_view instance)> world;
    std::string_view instance;
    std::string_view member;  ///< the signed-in id; empty before signing in
    std::string_view device;
    int64_t now = 0;  ///< milliseconds since 1970
    /// The names that belong to the member in a registry of instance "us1": "SocNicks" or "searcher".
    std::function<std::vector<std::string>(std::string_view registry)> namesIn;
    /// When an account was created, in milliseconds since 1970; empty if it was removed.
    std::function<std::optional<int64_t>(const std::string& id)> created;
    /// Returns what was stored at a path of the instance before the first write of the batch. If this isn't set,
    /// `Formerly` returns the current value.
    std::function<Data(const std::string& path)> formerly;

    // Filled in from the table of rights, before its conditions are checked.
    std::string node;                     ///< the path of the node that the row applies to
    std::vector<std::string_view> names;  ///< the keys that match the row's "$" keys
    std::string below;                    ///< the rest of the path, when a part of the node is written
    const Data* value = nullptr;          ///< the value to write

    const Data& Standing() const { return world(instance).At(node); }
    /// The whole node as it would be after the write.
    Data After() const;
    /// The written value alone, at its place within the node.
    Data Written() const;
    /// What was stored at a path of the instance before the batch.
    Data Formerly(const std::string& path) const;

    /// The game's time: seconds since 1900.
    int64_t Seconds() const;
    /// The instance that holds a player's colony. The index may still name one from an older version, which means us1.
    static std::string ShardOf(const Data& inIndex);
    std::string HomeOf(std::string_view id) const { return ShardOf(world("usi")["users"][id]); }
    /// The account data in a player's colony, such as the nickname.
    const Data& AccountOf(std::string_view id) const { return world(HomeOf(id))["users"][id]["pInfo"]; }
    /// The id of the player who holds a nickname; empty if nobody does.
    std::string_view HolderOf(std::string_view name) const;
    bool Holds(std::string_view name) const { return !member.empty() && HolderOf(name) == member; }
    bool IsInClan(std::string_view clan) const {
        return !member.empty() && world("cl1")["Clans"][clan]["Membs"][member].Exists();
    }
    /// Players rated this or higher don't appear on the leaderboard.
    int64_t HighestRating() const { return world("us1").At("MyVars/Maxrank").Whole().value_or(INT32_MAX); }

    static bool Within(std::optional<int64_t> number, int64_t lowest, int64_t highest) {
        return number && *number >= lowest && *number <= highest;
    }
};

/// A further change that results from a permitted write, anywhere in the shared data.
struct Sequel {
    std::string instance, path;
    Data value{};  ///< nothing: removes what is stored there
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
    /// Decides who may read a place or, which is allowed at fewer places, `listen` there. Worth keeping for a place that
    /// is checked again and again.
    using Readers = std::function<bool(const Attempt&)>;
    static Readers ReadersOf(std::string_view instance, const std::string& path, bool listen = false);
    static bool MayWrite(Attempt attempt, std::string_view path, const Data& value);
    /// The value that a permitted write really stores: nodes below it that players may not write keep their content.
    static Data Spared(const Attempt& attempt, std::string_view path, Data value);
    /// The further changes that result from a permitted write. Call this after the write. The changes keep a player to
    /// one nickname, one room and one clan, and set values that the server computes, such as scores.
    static Sequels Follows(Attempt attempt, std::string_view path, const Data& value);
    static bool HasColony(const Attempt& attempt, std::string_view id);
    /// The changes that remove abandoned rooms from one of the instances. Count `corner` up to reach all instances.
    static Sequels Abandoned(Attempt attempt, size_t corner);
};
