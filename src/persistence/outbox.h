#pragma once

#include <array>
#include <string>

#include "persistence/keys.h"
#include "platform/services/database.h"

/// Writes all of the player's saved data.
///
/// What is written in one frame arrives together. While offline, writes wait and are sent later. Keys that loading
/// demands together form a group: the first write into a group that isn't in the saved tree yet writes the whole group,
/// because an incomplete one would keep the colony from loading.
class Outbox {
public:
    // --- Where the player's data is saved ---
    static DataNode Colony();  ///< the saved tree of the colony
    static DataNode Raids();   ///< the colony as raiders find it
    static DataNode Match();   ///< what the search for opponents reads
    static DataNode Index();   ///< which database has the saved tree
    static DataNode Shared();  ///< names and leaderboards of all players; the root
    /// The root of the database with this number, one of those that keep the colonies.
    static DataNode Shard(int userdb);

    /// Nothing is written for a guest, during a reset, or after another device has taken over.
    static bool Shut();

    /// Writes the current values of all keys that belong to these occasions.
    static void Save(Writers writers);
    /// `path` is a path in the saved tree: "Premium/TerOff".
    static void Write(const std::string& path, Data value);
    static void Remove(const std::string& path) { Write(path, {}); }
    /// Writes anywhere else. An empty value removes what is there.
    static void Write(const DataNode& node, Data value);

    /// Whether the server confirms everything written so far within this many seconds.
    static Answer<bool> Answered(float seconds);

    // --- Which groups are already in the saved tree ---
    static void Know(const Data& tree);
    static void Forget() { Know({}); }

    /// Another device has taken over this account. Writes that still wait are dropped, since they are outdated.
    static void BeReplaced();
    static bool Replaced() { return replaced; }
    /// As at the start of the process.
    static void Reset();

private:
    static void CompleteGroups(const std::string& path);
    static std::array<DataNode, 5> Places() { return {Colony(), Raids(), Match(), Index(), Shared()}; }
    static bool replaced;
};
