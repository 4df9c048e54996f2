#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "server/data.h"

/// Somebody listening at a place.
struct Watch {
    const void* who;
    int64_t id;     ///< chosen by who listens
    bool children;  ///< told which children came and went, not what the whole is
};

/// A place where somebody listens.
struct Watched {
    std::string instance, path;
    Data last;  ///< as it was told
    std::vector<Watch> watches;
    uint64_t mark = 0;
};

/// All that listen in a world, found by the places that a change touches.
class Watches {
public:
    /// The same id again replaces the former one.
    void Add(const std::string& instance, const std::string& path, const Watch& watch, const Data& told);
    void Remove(const void* who, int64_t id);
    void RemoveAll(const void* who);
    size_t Count(const void* who) const;

    /// Calls `tell` once for each place at, above or below one of the paths. It may not add or remove any.
    void ForEachTouched(std::string_view instance, const std::vector<std::string>& paths,
                        const std::function<void(Watched&)>& tell);

private:
    using Place = std::pair<std::string, std::string>;  // instance and path
    std::map<Place, Watched> places;
    std::map<std::pair<const void*, int64_t>, Place> byId;
    uint64_t marks = 0;
};
