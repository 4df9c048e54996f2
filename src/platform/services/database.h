#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/services/ended.h"
#include "platform/stage/answer.h"
#include "platform/stage/ref.h"
#include "server/data.h"

/// The result of a read. It is Done even if nothing is stored there: check `value.Exists()`.
struct Reading : Ended {
    Data value;
};

/// Children that a query found, in ascending order from where it starts, numbers before texts.
struct Listing : Ended {
    struct Entry {
        std::string key;
        Data value;
    };
    std::vector<Entry> children;
};

/// Which children of a node are wanted, and in which order.
struct Query {
    std::string by;  ///< the child to order by ("elo"); empty: the key
    Data from, to;   ///< both included; empty: no bound
    int first = 0;   ///< at most this many from the start; 0: all
    int last = 0;    ///< or from the end
    /// Where between the bounds `first` begins to count, from 0 to 1. After the end, it goes on at the start.
    float start = 0;
};

/// An attached listener. Detaching is safe at any time, also from inside the listener and after it has ended.
class Listener {
public:
    void Detach();

private:
    friend class DataNode;
    std::string world;
    int id = 0;
};

/// A place in the data tree of one instance. It is only an address: nothing is read until `Read` or `Find` is called.
///
///     const DataNode colony = Database::Open(Puntos.account.us7) / "users" / id;
///     colony.At("Premium/Gems").Set(40);
///     const Reading garden = co_await colony.At("Garden").Read();
///
/// What the game sends to an instance arrives in the order in which it was sent, and others see the changes in that
/// order. At the end of a frame, the writes that nobody waits for are sent and applied together; the awaited writes and
/// the reads follow in the order of their calls. Offline, writes wait (only the last value of each place) and are sent
/// before anything newer, and reads stay unanswered: neither fails. Answers arrive at one point of the frame, never
/// inside a handler.
class DataNode {
public:
    DataNode() = default;

    /// A child. A key that is empty or contains "/" or a control character gives an invalid node: reading it fails, and
    /// nothing is written. So a name typed by a player may be used as it is.
    DataNode operator/(std::string_view key) const;
    /// A node further down, by its keys joined with "/"; only for paths that are written in the code.
    DataNode At(std::string_view path) const;

    // --- Writes that nobody waits for ---
    /// Replaces everything that is stored here. The server fills in `Data::ServerTime()`.
    void Set(Data value) const;
    /// Removes everything below it as well, and the nodes above it that have no other child.
    void Remove() const { Set({}); }

    // --- Asked and answered ---
    /// If the player may not write here, the server refuses it with a text that contains "denied".
    Answer<Ended> SetAndWait(Data value) const;
    Answer<Ended> RemoveAndWait() const { return SetAndWait({}); }
    Answer<Reading> Read() const;
    Answer<Listing> Find(Query query) const;

    // --- Listeners ---
    using ChildCall = std::function<void(const std::string& key, const Data& value)>;
    // A listener ends with its owner, a component or object; without an owner (null) it outlives scenes.
    /// Calls `call` once when attached, even if nothing is stored here, and then after every change here or below,
    /// including the game's own. Of several quick changes, only the last may arrive. If `missed` is given, it is called
    /// instead after a broken connection is restored: for places such as a chat, where each message replaces the one
    /// before, and those written meanwhile are never delivered.
    Listener OnValue(Living* owner, std::function<void(const Data& value)> call,
                     std::function<void()> missed = {}) const;
    /// Calls `came` for every child that is already there. Then calls `came` for each new one, and `went` with the last
    /// value of each one that is gone, in the order in which it happened; of one change, and of all that a broken
    /// connection has held up, `went` comes first.
    Listener OnChildren(Living* owner, ChildCall came, ChildCall went = {}) const;

    /// Drops all writes to the whole instance that are not sent or not answered yet; awaited ones end as failed.
    void DropPendingWrites() const;

    bool Valid() const { return valid; }
    const std::string& Path() const { return path; }
    const std::string& Instance() const { return instance; }

private:
    friend class Database;
    Listener Attach(Living* owner, bool children, std::function<void(const Data& event)> hear) const;

    std::string world, instance, path;
    bool valid = false;
};

/// A change of one place; an empty `Data()` removes what is stored there.
struct Put {
    DataNode at;
    Data value;
};

/// The stored data: several instances, each a tree of its own and opened by its address.
class Database {
public:
    /// The root of an instance: "local:us7" in the world that the game was started in, "HOST/us7" in any other. The
    /// same address is the same instance.
    static DataNode Open(std::string_view address);

    /// Gets the current values of some places and returns the changes to make, in their order; none to give up.
    using Decide = std::function<std::vector<Put>(const std::vector<Data>& now)>;
    /// A transaction in one instance: makes all changes or none, and only if nobody else has changed `places` since
    /// `decide` got their values. Access to each change is checked as if those before it were already made. Listeners
    /// hear of all of them as one change. Without places, the changes are only made all or none.
    ///
    /// `decide` may be called again with newer values, so it must not pay or show anything itself. It may also be
    /// called after its caller was destroyed, so it must capture values, not scene objects.
    ///
    /// Ends as done, refused, cancelled (`decide` gave up) or failed; offline it fails at once. If the connection
    /// breaks later, the answer comes after it is restored, and nothing is done twice.
    ///
    ///     const DataNode pool = clan.At("Upds/Food");
    ///     Database::Agree({pool}, [=](const std::vector<Data>& now) -> std::vector<Put> {
    ///         return {{pool, now[0].Whole().value_or(0) + gift}};
    ///     });
    static Answer<Ended> Agree(std::vector<DataNode> places, Decide decide);
};
