#pragma once

#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <unordered_map>
#include <vector>

#include "server/access.h"

/// A change as it is told to everybody who listens at its place. The JSON is written only once for all of them.
class News {
public:
    explicit News(Data event) : event(std::move(event)) {}
    /// The message for a listener with this id.
    Data For(int64_t listener) const;
    std::string JsonFor(int64_t listener) const;
    size_t Size() const { return event.Size(); }

private:
    const Data event;
    mutable std::string json;  // without the listener's id and the end; written when first needed
};

/// Everybody who listens in a world, found by the places that a change touches. News waits here until each listener can
/// take it.
///
/// Most places have a state, of which only the latest is told. But children that come and go, and places where one
/// message follows another, as in a chat, are told one by one, even if two messages are the same.
class Watches {
public:
    struct Place {
        std::string instance, path;
        bool children;  ///< tells which children came and went, not the whole value

        auto operator<=>(const Place&) const = default;
    };
    /// A guest that listens at a place.
    struct Watch {
        const void *who, *household;
        int64_t id;  ///< chosen by the guest
        Access::Readers readers;
        const Place* place = nullptr;  ///< `nullptr` once the guest has stopped listening
        uint64_t told = 0;             ///< the number of events told so far
        bool behind = false;           ///< there are more events to tell
    };
    using Call = std::function<void(const std::shared_ptr<Watch>&)>;

    /// The guest must have no other watch with the same id. `now` is the current value, which counts as told.
    void Add(const Place& place, Watch watch, const Data& now);
    void Remove(const void* who, int64_t id);
    void RemoveAll(const void* who);
    /// How much memory the watches of a guest or household take, in bytes.
    size_t Size(const void* whose) const;

    /// A place of a tree that has changed, and whether more may have changed below it.
    struct Touched {
        std::string path;
        bool deep;
    };
    /// Notes changes in a tree. Calls `call` for each watch that had nothing new before.
    void Note(const std::string& instance, const std::vector<Touched>& touched, const Data& tree, const Call& call);
    /// Returns what a watch that is behind has not been told yet, and counts it as told. If that is a lot, it returns
    /// only the first part, and the watch is still behind.
    std::vector<std::shared_ptr<const News>> Take(const std::shared_ptr<Watch>& taker);

private:
    struct Event {
        Data what;
        std::weak_ptr<const News> news{};  // exists while it is being sent to somebody
    };
    struct Watched {
        Data now;
        std::deque<Event> events;  // the latest ones, until every watch has taken them
        uint64_t happened = 0;     // the number of events so far
        size_t size = 0;           // bytes that the events take
        // Separate, since thousands may be behind, and a further event needs no work for them.
        std::set<std::shared_ptr<Watch>> upToDate, behind;
        uint64_t mark = 0;
    };
    void Charge(const Watch& watch, size_t bytes);
    void Look(const Place& place, Watched& watched, const Data& now, const Call& call);
    void Keep(Watched& watched, size_t most, size_t bytes = SIZE_MAX, size_t least = 0);
    void Resize(Watched& watched, size_t bytes);

    std::map<Place, Watched> places;
    std::map<std::pair<const void*, int64_t>, std::shared_ptr<Watch>> byId;
    std::unordered_map<const void*, size_t> sizes;
    size_t size = 0;  // bytes that all events take
    uint64_t marks = 0;
};
