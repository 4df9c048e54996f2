#include "server/watches.h"

namespace {

/// Places where one message follows another, and nobody may miss one.
constexpr std::string_view passing[] = {"chat", "chatlive", "Puddles"};

// How many bytes of events are kept for slow clients, at one place and in total. Once that is used up, a few are still
// kept at each place. A client that is even slower misses the oldest ones. The last one is always kept, except where
// children come and go: there, who has missed one gets all.
constexpr size_t largest = 1 << 18, largestTogether = 4 << 20, few = 2 << 10;

// Bytes that a client gets from one place per turn. With more, a long chat would hold up all other news.
constexpr size_t atOnce = 8 << 10;

constexpr size_t watchCost = 1400;  // bytes, besides the path

bool HasState(const Watches::Place& place) {
    const std::string_view key = std::string_view(place.path).substr(place.path.rfind('/') + 1);
    return !place.children && !std::ranges::count(passing, key);
}

/// Puts the children of `from` that `in` lacks into a list.
void PutMissing(Data& to, const std::string& list, const Data& in, const Data& from) {
    for (const auto& [key, child] : from.Children()) {
        if (!in[key].Exists()) to.Put(list + '/' + key, child);
    }
}

}  // namespace

// --- News ---

Data News::For(int64_t listener) const {
    Data heard = event;
    heard.Put("on", listener);
    return heard;
}

std::string News::JsonFor(int64_t listener) const {
    if (json.empty()) {
        json = event.Exists() ? event.Json() : "{}";
        json.pop_back();
        if (event.Exists()) json += ',';
    }
    return json + "\"on\":" + std::to_string(listener) + '}';
}

// --- Listeners ---

void Watches::Add(const Place& place, Watch watch, const Data& now) {
    const auto at = places.try_emplace(place).first;
    Watched& watched = at->second;
    watched.now = now;
    watch.place = &at->first;
    watch.told = watched.happened;
    Charge(watch, watchCost + place.path.size());
    const auto added = std::make_shared<Watch>(watch);
    watched.upToDate.insert(added);
    byId[{watch.who, watch.id}] = added;
}

void Watches::Remove(const void* who, int64_t id) {
    const auto known = byId.find({who, id});
    if (known == byId.end()) return;
    const std::shared_ptr<Watch> watch = std::move(known->second);
    byId.erase(known);
    const auto at = places.find(*std::exchange(watch->place, nullptr));
    Charge(*watch, -(watchCost + at->first.path.size()));
    Watched& watched = at->second;
    watched.upToDate.erase(watch);
    if (watched.behind.erase(watch) && watched.behind.empty()) Keep(watched, 0);
    if (watched.upToDate.empty() && watched.behind.empty()) places.erase(at);
}

void Watches::RemoveAll(const void* who) {
    for (auto next = byId.lower_bound({who, INT64_MIN}); next != byId.end() && next->first.first == who;) {
        const int64_t id = next->first.second;
        ++next;
        Remove(who, id);
    }
}

void Watches::Charge(const Watch& watch, size_t bytes) {
    for (const void* whose : std::set{watch.who, watch.household}) {
        if ((sizes[whose] += bytes) == 0) sizes.erase(whose);
    }
}

size_t Watches::Size(const void* whose) const {
    const auto known = sizes.find(whose);
    return known == sizes.end() ? 0 : known->second;
}

// --- Events ---

void Watches::Note(const std::string& instance, const std::vector<Touched>& touched, const Data& tree,
                   const Call& call) {
    const uint64_t mark = ++marks;
    const auto look = [&](const std::string& from, const std::string& to) {
        const Place end{instance, to, false};
        for (auto next = places.lower_bound({instance, from, false}); next != places.end() && next->first < end;
             ++next) {
            auto& [place, watched] = *next;
            if (std::exchange(watched.mark, mark) != mark) Look(place, watched, tree.At(place.path), call);
        }
    };
    const auto lookAt = [&](const std::string& path) { look(path, path + '\0'); };
    std::string_view above = "/";  // matches no place at first
    for (const auto& [path, deep] : touched) {
        // Most places that change together have the same nodes above them.
        const std::string_view its = std::string_view(path).substr(0, path.find_last_of('/'));
        if (std::exchange(above, its) != its) {
            for (size_t end = 0; end != path.npos; end = path.find('/', end + 1)) lookAt(path.substr(0, end));
        }
        lookAt(path);
        if (deep) look(path + '/', path + '0');  // "0" is the next character after "/"
    }
}

void Watches::Look(const Place& place, Watched& watched, const Data& now, const Call& call) {
    const Data before = std::exchange(watched.now, now);
    const bool state = HasState(place);
    if (now == before && (state || place.children || !now.Exists())) return;
    Data event;
    if (place.children) {
        PutMissing(event, "added", before, now);
        PutMissing(event, "removed", now, before);
        if (!event.Exists()) return;
    } else {
        event.Put("is", now);
    }
    if (!state) Resize(watched, watched.size + event.Size());
    watched.events.push_back({std::move(event)});
    ++watched.happened;
    Keep(watched, state ? 1 : SIZE_MAX, size > largestTogether ? few : largest, place.children ? 0 : 1);
    for (const auto& watch : watched.upToDate) {
        watch->behind = true;
        call(watch);
    }
    watched.behind.merge(watched.upToDate);
}

/// Keeps only the latest events: at most `most`, and more than `least` only while they fit into `bytes`.
void Watches::Keep(Watched& watched, size_t most, size_t bytes, size_t least) {
    while (watched.events.size() > most || (watched.events.size() > least && watched.size > bytes)) {
        if (watched.size) Resize(watched, watched.size - watched.events.front().what.Size());
        watched.events.pop_front();
    }
}

void Watches::Resize(Watched& watched, size_t bytes) {
    size += bytes - watched.size;
    watched.size = bytes;
}

std::vector<std::shared_ptr<const News>> Watches::Take(const std::shared_ptr<Watch>& taker) {
    std::vector<std::shared_ptr<const News>> taken;
    Watch& watch = *taker;
    Watched& watched = places.at(*watch.place);
    const uint64_t before = watched.happened - watched.events.size();
    if (watch.told < before && watch.place->children) {
        Data all;
        all.Put("again", true);
        all.Put("added", watched.now);
        taken.push_back(std::make_shared<News>(std::move(all)));
        watch.told = watched.happened;
    } else {
        size_t bytes = 0;
        for (watch.told = std::max(watch.told, before); watch.told < watched.happened && bytes < atOnce; ++watch.told) {
            Event& event = watched.events[watch.told - before];
            bytes += event.what.Size();
            std::shared_ptr<const News> news = event.news.lock();
            if (!news) event.news = news = std::make_shared<News>(event.what);
            taken.push_back(std::move(news));
        }
    }
    watch.behind = watch.told < watched.happened;
    if (!watch.behind) {
        watched.upToDate.insert(watched.behind.extract(taker));
        if (watched.behind.empty()) Keep(watched, 0);
    }
    return taken;
}
