#pragma once

#include <array>
#include <string>

#include "persistence/keys.h"
#include "platform/services/database.h"

/// The one way by which the player's records leave the game; nobody else writes them.
///
/// What is written in one frame arrives together. While the link is down everything waits and is sent later. Keys that
/// loading demands together are a group: the first write into a group that the tree lacks brings the whole group, so
/// that no half node ever shuts the player out.
class Outbox {
public:
    // --- Where the player's records lie ---
    static DataNode Colony();  ///< the saved tree
    static DataNode Raids();   ///< what a raider meets
    static DataNode Match();   ///< what the search for opponents reads
    static DataNode Index();   ///< which database has the tree
    static DataNode Shared();  ///< names and leaderboards of all players; the root
    /// The root of the database that keeps the trees of one shard.
    static DataNode Shard(int userdb);

    /// For a guest, on a device that another one has replaced, and during a reset nothing is written.
    static bool Shut();

    /// Writes the keys that belong to these occasions as they are now.
    static void Save(Writers writers);
    /// Below the saved tree: "Premium/TerOff".
    static void Write(const std::string& path, Data value);
    static void Remove(const std::string& path) { Write(path, {}); }
    /// Anywhere else. With nothing as value it is removed.
    static void Write(const DataNode& node, Data value);

    /// Whether the world answers within so many seconds to all that was written so far.
    static Answer<bool> Answered(float seconds);

    // --- What the tree is known to hold ---
    static void Know(const Data& tree);
    static void Forget() { Know({}); }

    /// Another device plays this account. Whatever still waits is dropped; it is too old by now.
    static void BeReplaced();
    static bool Replaced() { return replaced; }
    /// As at the start of the process.
    static void Reset();

private:
    static void CompleteGroups(const std::string& path);
    static std::array<DataNode, 5> Places() { return {Colony(), Raids(), Match(), Index(), Shared()}; }
    static bool replaced;
};
