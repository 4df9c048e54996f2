#include "server/watches.h"

Watch& Watches::Add(Watch watch) {
    Remove(watch.who, watch.id);
    const Place place{watch.instance, watch.path};
    byId[{watch.who, watch.id}] = place;
    return *places[place].emplace_back(std::make_unique<Watch>(std::move(watch)));
}

void Watches::Remove(const void* who, int64_t id) {
    const auto known = byId.find({who, id});
    if (known == byId.end()) return;
    const auto place = places.find(known->second);
    std::erase_if(place->second, [&](const auto& watch) { return watch->who == who && watch->id == id; });
    if (place->second.empty()) places.erase(place);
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
                             const std::function<void(Watch&)>& tell) {
    const uint64_t mark = ++marks;
    const auto tellAll = [&](const auto& place) {
        for (const auto& watch : place->second) {
            if (std::exchange(watch->mark, mark) != mark) tell(*watch);
        }
    };
    for (const std::string& path : paths) {
        for (size_t end = 0; end != path.npos; end = path.find('/', end + 1)) {
            if (const auto above = places.find({std::string(instance), path.substr(0, end)}); above != places.end()) {
                tellAll(above);
            }
        }
        if (const auto same = places.find({std::string(instance), path}); same != places.end()) tellAll(same);
        const Place below{instance, path + '/'}, beyond{instance, path + '0'};  // "0" follows "/"
        for (auto next = places.lower_bound(below); next != places.end() && next->first < beyond; ++next) tellAll(next);
    }
}
