#pragma once

#include <cstddef>
#include <functional>
#include <string>
#include <string_view>

#include "server/access.h"

/// What the world remembers of players for itself, beside the trees that they read and write:
///
///   Leads/$id              the room that he has opened last: "bdcf/Rooms/A1B2C3"
///   Stands/$id             his entry in the room that he has entered last: ".../Online/$key"
///   SentAway/$id/$room     when he was sent out of it, the last one: "bdcf/Rooms/A1B2C3"
///   Opened/$clan           when the clan's room was opened, in milliseconds since 1970
///   Member/$id             the clan that he has come into last
///   Kicked/$id/$moment     the clans that he was sent out of today
///   Founded/$id/$day       how many clans he has founded on that day
///   Invited/$id/$moment    whom he has invited into which clan: "$id/$clan"
///   Inbox/$id/$clan        when that clan has invited him
///   Asked/$id/$moment      the clans that he has asked to let him in
///   Raiders/$id/$moment    who has begun to raid him and may still report it
///   Marked/$id             whom he raids now, and the mark that he has left there: "$id/$second"
///   Raidable/$id           the last second in which he could be raided, if that is over
class Notes {
public:
    static constexpr std::string_view instance = "notes";

    static const Data& Of(const Attempt& attempt, std::string_view about, std::string_view whom) {
        return attempt.world(instance)[about][whom];
    }
    static Sequel Put(std::string_view about, std::string_view whom, Data value) {
        return {std::string(instance), std::string(about) + '/' + std::string(whom), std::move(value)};
    }

    /// Notes something more of a kind that somebody may have several of. What `counts` no longer is forgotten; beyond
    /// `most` the oldest go, and are answered with.
    static std::vector<std::string> Add(const Attempt& attempt, std::string_view about, std::string_view whom,
                                        const std::string& what, size_t most,
                                        const std::function<bool(int64_t moment, const std::string&)>& counts,
                                        Sequels& to);
};
