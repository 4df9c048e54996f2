#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "server/data.h"

/// Somebody listening at a place.
struct Watch {
    const void* who;
    int64_t id;  ///< chosen by who listens
    std::string instance, path;
    bool children;  ///< told which children came and went, not what the whole is
    Data last;      ///< as it was told
    uint64_t mark = 0;
};

/// All that listen in a world, found by the places that a change touches.
class Watches {
public:
    /// The same id again replaces the former one.
    Watch& Add(Watch watch);
    void Remove(const void* who, int64_t id);
    void RemoveAll(const void* who);
    size_t Count(const void* who) const;

    /// Calls `tell` once for each that listens at, above or below one of the paths. It may not add or remove any.
    void ForEachTouched(std::string_view instance, const std::vector<std::string>& paths,
                        const std::function<void(Watch&)>& tell);

private:
    using Place = std::pair<std::string, std::string>;  // instance and path
    std::map<Place, std::vector<std::unique_ptr<Watch>>> places;
    std::map<std::pair<const void*, int64_t>, Place> byId;
    uint64_t marks = 0;
};
