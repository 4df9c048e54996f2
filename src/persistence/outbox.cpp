#include "persistence/outbox.h"

#include <set>

#include "state/account.h"
#include "state/events.h"

namespace {

// Groups that are already in the saved tree, by the node that makes loading demand them.
std::set<std::string, std::less<>> held;

struct Groups {
    std::map<std::string, std::vector<const Key*>, std::less<>> keys;
    /// The paths that belong to a group, with its name: the group's own node, and each of its keys.
    std::map<std::string, std::string, std::less<>> at;
};

const Groups& AllGroups() {
    static Groups groups;
    static const Key* madeFrom = nullptr;
    static std::pair feastThen{0, 0};
    const std::vector<Key>& keys = Keys();
    const std::pair feast{Puntos.events.evento, Puntos.events.firsteventday};
    if (std::exchange(feastThen, feast) == feast && madeFrom == keys.data()) return groups;
    madeFrom = keys.data();
    groups = {};
    for (const Key& key : keys) {
        const std::string group(key.Group());
        if (group.empty()) continue;
        groups.keys[group].push_back(&key);
        groups.at[group] = groups.at[key.path] = group;
    }
    return groups;
}

bool IsAtOrBelow(std::string_view path, std::string_view node) {
    return path.starts_with(node) && (path.size() == node.size() || path[node.size()] == '/');
}

void WriteKey(const std::string& path, Data value) { Outbox::Write(path, std::move(value)); }

}  // namespace

bool Outbox::replaced = false;

DataNode Outbox::Shard(int userdb) {
    const std::string* addresses[] = {
        &Puntos.account.us3, &Puntos.account.us4, &Puntos.account.us5,  &Puntos.account.us6,  &Puntos.account.us7,
        &Puntos.account.us8, &Puntos.account.us9, &Puntos.account.us10, &Puntos.account.us11, &Puntos.account.us12};
    return Database::Open(userdb >= 3 && userdb <= 12 ? *addresses[userdb - 3] : Puntos.account.us1);
}

DataNode Outbox::Colony() { return Shard(Puntos.account.userdb) / "users" / Puntos.account.fbid; }
DataNode Outbox::Raids() { return Database::Open(Puntos.account.bdp) / "PVP" / Puntos.account.fbid; }
DataNode Outbox::Match() { return Database::Open(Puntos.account.bdm) / "Match" / Puntos.account.fbid; }
DataNode Outbox::Index() { return Database::Open(Puntos.account.usi) / "users" / Puntos.account.fbid; }
DataNode Outbox::Shared() { return Database::Open(Puntos.account.us1); }

bool Outbox::Shut() {
    return Puntos.account.guest || Puntos.account.fbid.empty() || replaced || Puntos.account.resettingprogress;
}

void Outbox::Save(Writers writers) {
    if (Shut()) return;
    for (const Key& key : Keys()) {
        if (key.writers.Share(writers)) key.Write(WriteKey);
    }
}

void Outbox::Write(const std::string& path, Data value) {
    if (Shut()) return;
    if (value.Exists()) {
        CompleteGroups(path);
    } else {
        std::erase_if(held, [&path](const std::string& group) { return IsAtOrBelow(group, path); });
    }
    Colony().At(path).Set(std::move(value));
}

void Outbox::Write(const DataNode& node, Data value) {
    if (!Shut()) node.Set(std::move(value));
}

// Answers come in order: a read that is sent after the writes is answered after them, even if it is refused.
Answer<bool> Outbox::Answered(float seconds) {
    std::vector<Answer<Reading>> last;
    for (const DataNode& place : Places()) last.push_back((place / "-").Read());
    for (const Answer<Reading>& answer : last) {
        const std::optional<Reading> read = co_await Within(seconds, answer);
        if (!read) co_return false;
    }
    co_return true;
}

// The value that is being saved is written after its group, and so replaces the one written here.
void Outbox::CompleteGroups(const std::string& path) {
    for (size_t end = 0; end != path.npos;) {
        end = path.find('/', end + 1);
        const auto group = AllGroups().at.find(std::string_view(path).substr(0, end));
        if (group == AllGroups().at.end() || !held.insert(group->second).second) continue;
        for (const Key* key : AllGroups().keys.at(group->second)) key->Write(WriteKey);
    }
}

void Outbox::Know(const Data& tree) {
    held.clear();
    for (const auto& [node, keys] : AllGroups().keys) {
        if (tree.At(node).Exists()) held.insert(node);
    }
}

void Outbox::BeReplaced() {
    replaced = true;
    for (const DataNode& place : Places()) place.DropPendingWrites();
}

void Outbox::Reset() {
    replaced = false;
    Forget();
}
