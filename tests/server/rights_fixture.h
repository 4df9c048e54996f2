#pragma once

#include <set>

#include <gtest/gtest.h>

#include "server/access.h"
#include "server/epoch.h"

// The time at which the tests begin: 2024-01-10, counted from 1900.
constexpr int64_t today = 45299, seconds = today * 86'400 + 3600, milliseconds = seconds * 1000;

/// Tests call the players by short ids such as "anna77"; real ones have 28 characters.
inline std::string Long(std::string text) {
    constexpr std::string_view rest = "0a1b2c3d4e5f0a1b2c3d4e";
    for (const char* id : {"anna77", "ben888", "zoe999", "eve555", "max666", "dora44"}) {
        for (size_t at = 0; (at = text.find(id, at)) != text.npos; at += 6 + rest.size()) text.insert(at + 6, rest);
    }
    return text;
}
inline Data LongIn(const Data& value) { return Data::FromJson(Long(value.Json())).value_or(Data()); }

/// Lets players write into the shared data without a running `World`: refused writes are dropped, and the resulting
/// changes are made. All ids are replaced by long ones.
class RightsTest : public testing::Test {
protected:
    struct Change {
        std::string path;
        Data value{};
    };

    /// Writes as the operator, without any checks.
    void Put(const std::string& instance, const std::string& path, const Data& value) {
        world[instance].Put(Long(path), LongIn(value));
    }
    void Put(const std::string& instance, const char* json) { world[instance] = LongIn(*Data::FromJson(json)); }
    const Data& Look(const std::string& instance, const std::string& path) { return world[instance].At(Long(path)); }
    void Pass(int64_t seconds) { now += 1000 * seconds; }
    int64_t Now() const { return now; }                                ///< milliseconds since 1970
    int64_t Seconds() const { return (now + from1900To1970) / 1000; }  ///< since 1900

    bool MayRead(const std::string& member, const std::string& instance, const std::string& path) {
        return Access::MayRead(AttemptOf(member, instance), Long(path));
    }
    /// Makes all changes or none, as the world does.
    bool Write(const std::string& member, const std::string& instance, const std::vector<Change>& changes) {
        const Trees before = world;
        for (const Change& change : changes) {
            const std::string path = Long(change.path);
            const Data value = LongIn(change.value);
            Attempt attempt = AttemptOf(member, instance);
            attempt.formerly = [&](const std::string& place) { return before.at(instance).At(place); };
            if (!Access::MayWrite(attempt, path, value)) {
                world = before;
                return false;
            }
            world[instance].Put(path, Access::Spared(attempt, path, value));
            for (const Sequel& next : Access::Follows(attempt, path, value)) {
                world[next.instance].Put(next.path, next.value);
            }
        }
        return true;
    }
    bool Write(const std::string& member, const std::string& instance, const std::string& path, const Data& value) {
        return Write(member, instance, {{path, value}});
    }
    /// Whether the changes would be accepted. Makes none.
    bool Try(const std::string& member, const std::string& instance, const std::vector<Change>& changes) {
        const Trees before = world;
        const bool taken = Write(member, instance, changes);
        world = before;
        return taken;
    }

    Attempt AttemptOf(const std::string& member, const std::string& instance) {
        Attempt attempt;
        attempt.world = [this](std::string_view name) -> const Data& { return world[std::string(name)]; };
        attempt.instance = Kept(instance);
        attempt.member = Kept(Long(member));
        attempt.device = Kept(device);
        attempt.now = now;
        attempt.namesIn = [this, id = Long(member)](std::string_view registry) {
            std::vector<std::string> names;
            for (const auto& [name, entry] : world["us1"][registry].Children()) {
                if (entry.Text().starts_with(id)) names.push_back(name);
            }
            return names;
        };
        attempt.created = [this](const std::string& id) {
            const auto found = created.find(id);
            return found == created.end() ? std::optional<int64_t>() : found->second;
        };
        return attempt;
    }

    std::string device = "phone";
    std::map<std::string, int64_t> created;  ///< when accounts were created

private:
    using Trees = std::map<std::string, Data, std::less<>>;

    std::string_view Kept(const std::string& text) { return *kept.insert(text).first; }

    Trees world;
    std::set<std::string> kept;  // texts that attempts point to
    int64_t now = milliseconds - from1900To1970;
};
