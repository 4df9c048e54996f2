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

/// What the operator asks of a world from the command line; it waits in the world's file until the world reads it.
struct Order {
    std::string what;  ///< "set", or a fault to play (see World::Faults)
    std::string instance, path;
    Data value;
};

/// Somebody the world knows. Of the secret that proves it, only the digest is kept.
struct Member {
    std::string id, provider, name, mail;
    int64_t created = 0;  ///< milliseconds since 1970
};

/// The file of a world: its trees, one row for each leaf, its members and the operator's orders.
/// What was committed is there after a kill and after a pulled plug. Every failure is an exception.
class Store {
public:
    explicit Store(const std::filesystem::path& file);

    std::map<std::string, Data, std::less<>> Load();
    /// Turns what the file has at a path from one value into the other; equal leaves are not touched.
    void Change(std::string_view instance, const std::string& path, const Data& from, const Data& to);
    /// Ends the step that the first change began. False when there was none.
    bool Commit();
    void Rollback();

    std::optional<Member> FindMember(const std::string& digest);
    void AddMember(const std::string& digest, const Member& member);
    void RemoveMember(const std::string& digest);
    /// A few, by their digests: the first ones after this one.
    std::map<std::string, Member> MembersAfter(const std::string& digest);

    /// Whether a player's agreed write was done within the last day, and is among the last thousand: it may come again
    /// after a broken connection. Kept with what it changed: done twice, it would be given or taken twice.
    bool WasAgreed(const std::string& member, const std::string& session, int64_t message);
    void RememberAgreed(const std::string& member, const std::string& session, int64_t message, int64_t now);

    void Give(const Order& order);
    bool HasOrders();
    /// Calls `obey` for every waiting order, oldest first, and forgets them. Costs next to nothing while there is none.
    void TakeOrders(const std::function<void(const Order&)>& obey);

private:
    void Begin();
    /// Since it was last asked.
    bool OthersWrote();

    Sqlite file;
    bool changing = false;
    int64_t seen = -1;  // the file's version when orders were last looked for
};
