#include "server/watches.h"

void Watches::Add(const std::string& instance, const std::string& path, const Watch& watch, const Data& told) {
    Remove(watch.who, watch.id);
    const Place place{instance, path};
    byId[{watch.who, watch.id}] = place;
    Watched& watched = places.try_emplace(place, Watched{instance, path, {}, {}}).first->second;
    watched.last = told;
    watched.watches.push_back(watch);
}

void Watches::Remove(const void* who, int64_t id) {
    const auto known = byId.find({who, id});
    if (known == byId.end()) return;
    const auto place = places.find(known->second);
    std::vector<Watch>& watches = place->second.watches;
    std::erase_if(watches, [&](const Watch& watch) { return watch.who == who && watch.id == id; });
    if (watches.empty()) places.erase(place);
    byId.erase(known);
}

void Watches::RemoveAll(const void* who) {
    for (auto next = byId.lower_bound({who, INT64_MIN}); next != byId.end() && next->first.first == who;) {
        const int64_t id = next->first.second;
        ++next;
        Remove(who, id);
    }
}

size_t Watches::Count(const void* who) const {
    return static_cast<size_t>(std::distance(byId.lower_bound({who, INT64_MIN}), byId.upper_bound({who, INT64_MAX})));
}

void Watches::ForEachTouched(std::string_view instance, const std::vector<std::string>& paths,
                             const std::function<void(Watched&)>& tell) {
    const uint64_t mark = ++marks;
    const auto tellOnce = [&](Watched& watched) {
        if (std::exchange(watched.mark, mark) != mark) tell(watched);
    };
    const auto tellAt = [&](std::string path) {
        const auto place = places.find({std::string(instance), std::move(path)});
        if (place != places.end()) tellOnce(place->second);
    };
    for (const std::string& path : paths) {
        for (size_t end = 0; end != path.npos; end = path.find('/', end + 1)) tellAt(path.substr(0, end));
        tellAt(path);
        const Place below{instance, path + '/'}, beyond{instance, path + '0'};  // "0" follows "/"
        for (auto next = places.lower_bound(below); next != places.end() && next->first < beyond; ++next) {
            tellOnce(next->second);
        }
    }
}
