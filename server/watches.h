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

/// What all who listen at a place are told of one change. However many they are, it is written down once.
class News {
public:
    explicit News(Data event) : event(std::move(event)) {}
    /// As somebody hears it who listens under this id.
    Data For(int64_t listener) const;
    std::string JsonFor(int64_t listener) const;
    size_t Size() const { return event.Size(); }

private:
    const Data event;
    mutable std::string json;  // without its end; written when it is first asked for
};

/// All that listen in a world, found by the places that a change touches. What is new waits for each of them.
///
/// Most places have a state: of that only the latest is told. Children that come and go, and what stands where one
/// thing follows another, as in a chat, are told one by one: what is said twice there, twice.
class Watches {
public:
    struct Place {
        std::string instance, path;
        bool children;  ///< told which children came and went, not what the whole is

        auto operator<=>(const Place&) const = default;
    };
    /// Somebody listening at a place.
    struct Watch {
        const void *who, *household;
        int64_t id;  ///< chosen by who listens
        Access::Readers readers;
        const Place* place = nullptr;  ///< none any more for who has stopped
        uint64_t told = 0;             ///< so many events
        bool behind = false;           ///< there are more by now
    };
    using Call = std::function<void(const std::shared_ptr<Watch>&)>;

    /// The same id again replaces the former one. `now` is what stands there, and counts as told.
    void Add(const Place& place, Watch watch, const Data& now);
    void Remove(const void* who, int64_t id);
    void RemoveAll(const void* who);
    /// How much room it takes that a guest or a household listens, in bytes.
    size_t Size(const void* whose) const;

    /// A place of a tree that has changed, and whether more may have changed below it.
    struct Touched {
        std::string path;
        bool deep;
    };
    /// Calls for everybody for whom there was nothing new before.
    void Note(const std::string& instance, const std::vector<Touched>& touched, const Data& tree, const Call& call);
    /// What somebody who is behind has not been told yet. Now it counts as told. Of much this is the beginning, and he
    /// is still behind.
    std::vector<std::shared_ptr<const News>> Take(const std::shared_ptr<Watch>& taker);

private:
    struct Event {
        Data what;
        std::weak_ptr<const News> news{};  // as long as it is on its way to somebody
    };
    struct Watched {
        Data now;
        std::deque<Event> events;  // the latest ones, as long as somebody has not taken them
        uint64_t happened = 0;     // so many events
        size_t size = 0;           // bytes that the events take
        // Apart, since thousands may be behind: what happens next costs them nothing.
        std::set<std::shared_ptr<Watch>> upToDate, behind;
        uint64_t mark = 0;
    };
    void Charge(const Watch& watch, size_t bytes);
    void Look(const Place& place, Watched& watched, const Data& now, const Call& call);
    void Keep(Watched& watched, size_t events, size_t bytes);
    void Resize(Watched& watched, size_t bytes);

    std::map<Place, Watched> places;
    std::map<std::pair<const void*, int64_t>, std::shared_ptr<Watch>> byId;
    std::unordered_map<const void*, size_t> sizes;
    size_t size = 0;  // bytes that all events take
    uint64_t marks = 0;
};
