#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "server/data.h"
#include "server/sqlite.h"

/// A command that the operator gives on the command line. It waits in the world's file until the server reads it.
struct Order {
    std::string what;  ///< "set", or a fault to simulate (see World::Faults)
    std::string instance, path;
    Data value;
};

/// A player's account. Only a digest of the secret that proves it is stored.
struct Member {
    std::string id, provider, name, mail;
    int64_t created = 0;  ///< milliseconds since 1970
};

/// The file of a world: its trees, with one row for each leaf, the players' accounts and the operator's orders.
/// Committed changes survive a killed process and a power failure. Every failure is an exception.
class Store {
public:
    explicit Store(const std::filesystem::path& file);

    using Trees = std::map<std::string, Data, std::less<>>;  ///< by instance
    Trees Load();
    /// Reads only what is at this path.
    Data Look(const std::string& instance, const std::string& path);
    /// Updates the file where the value at a path has changed; equal leaves are not touched.
    void Change(std::string_view instance, const std::string& path, const Data& from, const Data& to);
    /// Commits the transaction that the first change began. False if there was none.
    bool Commit();
    void Rollback();

    /// The step of the world's history that holds everything written so far, once it is committed. Empty if nothing has
    /// been written since the file was opened.
    std::string Step() const;
    /// Whether a step belongs to the history of this file. A later one than its last doesn't, after a backup was put
    /// back. Steps are counted instead of timed, since clocks are sometimes set back.
    bool Knows(std::string_view step);

    std::optional<Member> FindMember(const std::string& digest);
    std::optional<int64_t> Created(const std::string& id) const;
    void AddMember(const std::string& digest, const Member& member);
    void RemoveMember(const std::string& digest);
    /// The next few members after this digest, in the order of their digests.
    std::map<std::string, Member> MembersAfter(const std::string& digest);

    /// Whether a player's write that had to be done as a whole ("together") was already done. It may be sent again
    /// after a broken connection, and something would be given or taken twice if it was done again. So it is remembered
    /// in the same transaction as its changes: for a day, and only a player's last thousand.
    bool WasAgreed(const std::string& member, const std::string& session, int64_t message);
    void RememberAgreed(const std::string& member, const std::string& session, int64_t message, int64_t now);

    void Give(const Order& order);
    bool HasOrders();
    void DropOrders();
    /// Calls `obey` for every waiting order, oldest first, and forgets them. Costs next to nothing while there is none.
    void TakeOrders(const std::function<void(const Order&)>& obey);

private:
    void Begin();
    /// Whether another connection has written to the file since the last call.
    bool OthersWrote();

    mutable Sqlite file;  // also changes when something is looked up
    bool changing = false;
    const std::string run;  // names the steps since the file was opened
    int64_t steps = 0;      // that are committed
    int64_t seen = -1;      // the file's version when orders were last looked for
};
