#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "server/data.h"

/// Somebody who asks to read or write, and where.
struct Attempt {
    /// All instances as they stand, with the earlier writes of the same batch.
    std::function<const Data&(std::string_view instance)> world;
    std::string_view instance;
    std::string_view member;  ///< the signed-in id; empty before signing in
    std::string_view device;
    int64_t now = 0;  ///< milliseconds since 1970
    /// The names that a registry of the shared instance gives to the member.
    std::function<std::vector<std::string>(std::string_view registry)> namesIn;
    /// What stood at a place of the instance before the first write of the batch; none: there was no earlier one.
    std::function<Data(const std::string& path)> formerly;

    // Filled in by the table.
    std::string node;                     ///< the place that the deciding row names
    std::vector<std::string_view> names;  ///< what stands for its "$" keys
    std::string below;                    ///< the rest of the path, when a part of the node is written
    const Data* value = nullptr;          ///< what is written there

    const Data& Before() const { return world(instance).At(node); }
    /// The whole node as it would be then.
    Data After() const;
    /// What stood at a place of the instance before the batch.
    Data Formerly(const std::string& path) const;

    /// What a player's colony tells about itself.
    const Data& AccountOf(std::string_view id) const;
    /// Whose nickname it is; empty when nobody holds it.
    std::string_view HolderOf(std::string_view name) const;
};

/// Who may read and write what in a world.
class Access {
public:
    /// Whether anybody may use an instance of this name.
    static bool KnowsInstance(std::string_view instance);
    static bool MayRead(Attempt attempt, std::string_view path);
    static bool MayWrite(Attempt attempt, std::string_view path, const Data& value);
    /// What a permitted write comes to: places below that are closed to players keep what they hold.
    static Data Spared(const Attempt& attempt, std::string_view path, Data value);
    /// What has to be removed from the same instance after a permitted write: a player has one nickname, and two while
    /// it is being changed.
    static std::vector<std::string> GivenBack(const Attempt& attempt, std::string_view path);
};
