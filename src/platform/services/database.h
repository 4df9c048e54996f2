#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/services/ended.h"
#include "platform/stage/answer.h"
#include "platform/stage/ref.h"
#include "server/data.h"

/// What was read. Done also when there is nothing: ask `value.Exists()`.
struct Reading : Ended {
    Data value;
};

/// Children that a query found, in ascending order, numbers before texts.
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
    Data from, to;   ///< both included; nothing: no bound
    int first = 0;   ///< at most so many from the start; 0: all
    int last = 0;    ///< or from the end
};

/// An attached listener. Detaching is safe at any time, also from inside the listener and when it is long gone.
class Listener {
public:
    void Detach();

private:
    friend class DataNode;
    std::string world;
    int id = 0;
};

/// A place in one instance of the kept tree. It only names the place: nothing is read until asked.
///
///     const DataNode colony = Database::Open(Puntos.account.us7) / "users" / id;
///     colony.At("Premium/Gems").Set(40);
///     const Reading garden = co_await colony.At("Garden").Read();
///
/// What the game sends to an instance arrives in the order in which it was sent, and is seen so by others. At the end
/// of a frame the unawaited writes go out together and apply together; after them the awaited ones and the reads, as
/// they were called. Offline, writes wait (the last value of each place) and go out before anything newer, and reads
/// stay open: neither fails. Answers arrive at one point of the frame, never inside a handler.
class DataNode {
public:
    DataNode() = default;

    /// A child. A key that is empty or holds "/" or a control character names no place: what is asked of such a node
    /// fails, and nothing is written. So a name typed by a player may be used as it is.
    DataNode operator/(std::string_view key) const;
    /// Further down, keys joined by "/"; for paths that are written in the code.
    DataNode At(std::string_view path) const;

    // --- Writes that nobody waits for ---
    /// Replaces all that stands here. `Data::ServerTime()` is filled in by the server.
    void Set(Data value) const;
    /// Everything below goes too, and the nodes above that have no other child.
    void Remove() const { Set({}); }

    // --- Asked and answered ---
    /// Refused at once with a text that holds "denied" when the player may not write here.
    Answer<Ended> SetAndWait(Data value) const;
    Answer<Ended> RemoveAndWait() const { return SetAndWait({}); }
    Answer<Reading> Read() const;
    Answer<Listing> Find(Query query) const;

    // --- Listeners ---
    using ChildCall = std::function<void(const std::string& key, const Data& value)>;
    // With an owner, a component or object, they end with it; without one (null) they outlive scenes.
    /// Once when attached, also when there is nothing here; then after every change here or below, the game's own
    /// included. Quick changes may arrive as the last one. `missed` is called instead once a broken connection is
    /// back, for places where one thing follows another: nobody tells what came meanwhile.
    Listener OnValue(Living* owner, std::function<void(const Data& value)> call,
                     std::function<void()> missed = {}) const;
    /// Every child that is there already first.
    Listener OnChildAdded(Living* owner, ChildCall call) const;
    /// With the last value of the child.
    Listener OnChildRemoved(Living* owner, ChildCall call) const;

    /// Forgets what the whole instance still waits to send; awaited writes end as failed.
    void DropPendingWrites() const;

    bool Valid() const { return valid; }
    const std::string& Path() const { return path; }
    const std::string& Instance() const { return instance; }

private:
    friend class Database;
    Listener Attach(Living* owner, bool children, std::function<void(const Data& event)> hear) const;
    Listener OnChildren(Living* owner, bool coming, ChildCall call) const;

    std::string world, instance, path;
    bool valid = false;
};

/// A change of one place; nothing as value removes what stands there.
struct Put {
    DataNode at;
    Data value;
};

/// The kept trees: several instances, each opened by its address.
class Database {
public:
    /// The root of an instance: "local:us7" in the world that was chosen at the start, "HOST/us7" in any other. The
    /// same address is the same instance.
    static DataNode Open(std::string_view address);

    /// Sees what stands at some places and answers with the changes, in their order; with none it gives up.
    using Decide = std::function<std::vector<Put>(const std::vector<Data>& now)>;
    /// Changes of one instance that belong together: all of them or none, and only if nobody was quicker. Each is
    /// judged as if those before it were done. Listeners hear all as one change. Without places they only hold
    /// together.
    ///
    /// `decide` may be asked again with newer values, so it neither pays nor shows anything; and also when whoever
    /// called is gone, so it holds values and no scene objects.
    ///
    /// Ends as done, refused, cancelled (given up) or failed: at once without a link. When the link breaks later, the
    /// answer comes once it is back, and nothing is done twice.
    ///
    ///     const DataNode pool = clan.At("Upds/Food");
    ///     Database::Agree({pool}, [=](const std::vector<Data>& now) -> std::vector<Put> {
    ///         return {{pool, now[0].Whole().value_or(0) + gift}};
    ///     });
    static Answer<Ended> Agree(std::vector<DataNode> places, Decide decide);
};
