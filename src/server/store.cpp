/*
 * Keeps trees, members and orders as rows of one SQLite file, and gathers writes into a
 * transaction that Begin opens lazily. Trees are stored leaf by leaf, so Change compares two
 * values and touches only the rows that differ, while Load and Look put the rows together again.
 * The caller ends a transaction with Commit, which also records a step in the history, or with
 * Rollback after a failure. Give is different: it opens no transaction, so an order given outside
 * of one is committed at once.
 */
#include "server/store.h"

#include <vector>

#include "platform/stage/digest.h"

namespace {

constexpr char schema[] = R"(
    CREATE TABLE IF NOT EXISTS leaf (instance TEXT, path TEXT, json TEXT, PRIMARY KEY (instance, path)) WITHOUT ROWID;
    CREATE TABLE IF NOT EXISTS member (digest TEXT PRIMARY KEY, id TEXT UNIQUE, provider TEXT, name TEXT, mail TEXT,
                                       created INTEGER) WITHOUT ROWID;
    CREATE TABLE IF NOT EXISTS agreed (member TEXT, session TEXT, message INTEGER, time INTEGER,
                                       PRIMARY KEY (member, session, message)) WITHOUT ROWID;
    CREATE INDEX IF NOT EXISTS agreed_in_order ON agreed (member, time);
    CREATE TABLE IF NOT EXISTS history (run TEXT PRIMARY KEY, steps INTEGER) WITHOUT ROWID;
    CREATE TABLE IF NOT EXISTS task (number INTEGER PRIMARY KEY, what TEXT, instance TEXT, path TEXT, json TEXT);
)";

// A missing value is no leaf, so Change writes no row for it and deletes the old one.
bool IsLeaf(const Data& value) { return value.Exists() && !value.HasChildren(); }

Store::Trees TreesOf(Sqlite::Rows leaves) {
    Store::Trees trees;
    while (leaves.Next()) trees[leaves.Text(0)].Put(leaves.Text(1), Data::FromJson(leaves.Text(2)).value_or(Data()));
    return trees;
}

}  // namespace

// Each opening gets a random run name, so its steps, which count from 1 again, can't be confused
// with those of an earlier opening.
Store::Store(const std::filesystem::path& file) : file(file, schema, Sqlite::PulledPlug), run(RandomHex(8)) {}

void Store::Begin() {
    // The flag is set only after BEGIN has succeeded, so a failed lock leaves nothing to roll
    // back.
    if (changing) return;
    file.Do("BEGIN IMMEDIATE");
    changing = true;
}

bool Store::Commit() {
    if (!changing) return false;
    // Written inside the transaction, so the step exists exactly if its changes do. The counter
    // itself rises only after COMMIT: if that throws, `changing` is still true and Rollback can
    // clean up.
    file.Do("INSERT OR REPLACE INTO history VALUES (?, ?)", run, steps + 1);
    file.Do("COMMIT");
    changing = false;
    ++steps;
    return true;
}

void Store::Rollback() {
    if (std::exchange(changing, false) && file.InStep()) file.Do("ROLLBACK");
    seen = -1;  // the rollback also restores the orders
}

std::string Store::Step() const {
    // An open transaction counts as the next step: with 4 committed, it is 5, the number that
    // Commit will write.
    const int64_t step = steps + changing;
    return step ? run + '/' + std::to_string(step) : "";
}

bool Store::Knows(std::string_view step) {
    const size_t slash = step.find('/');
    if (slash == step.npos) return step.empty();
    Sqlite::Rows lived = file.Find("SELECT steps FROM history WHERE run = ?", step.substr(0, slash));
    // If the row of a run says 5, its steps up to 5 are known and 6 is not. An unreadable number
    // becomes the largest one, which no real count reaches.
    return lived.Next() && lived.Whole(0) >= NumberIn(step.substr(slash + 1)).value_or(INT64_MAX);
}

// --- Trees ---

Store::Trees Store::Load() { return TreesOf(file.Find("SELECT instance, path, json FROM leaf")); }

Data Store::Look(const std::string& instance, const std::string& path) {
    // All leaves whose paths begin in this way, also those of neighbours with longer names.
    constexpr char last = '\xff';  // greater than every byte of a text
    Trees around =
        TreesOf(file.Find("SELECT instance, path, json FROM leaf WHERE instance = ? AND path BETWEEN ? AND ?", instance,
                          path, path + last));
    return around[instance].At(path);
}

// `from` must be what the file holds now, since rows are deleted and kept by comparison with it.
// For example, from {a: 1, b: {c: 2}} to {a: 1, b: 3} skips a, deletes the row b/c and writes the
// row b.
void Store::Change(std::string_view instance, const std::string& path, const Data& from, const Data& to) {
    if (from == to) return;
    // The root is left out because paths directly below it have no slash in front, so this range
    // would miss them. Its children are removed one by one instead.
    if (!to.Exists() && from.HasChildren() && !path.empty()) {  // in one statement: there may be tens of thousands
        Begin();
        return file.Do("DELETE FROM leaf WHERE instance = ? AND path > ? AND path < ?", instance, path + '/',
                       path + '0');  // "0" is the next character after "/"
    }
    const std::string below = path.empty() ? "" : path + '/';
    for (const auto& [key, child] : from.Children()) {
        if (!to[key].Exists()) Change(instance, below + key, child, {});
    }
    for (const auto& [key, child] : to.Children()) Change(instance, below + key, from[key], child);
    Begin();
    if (IsLeaf(to)) {
        file.Do("INSERT OR REPLACE INTO leaf VALUES (?, ?, ?)", instance, path, to.Json());
    } else if (IsLeaf(from)) {
        file.Do("DELETE FROM leaf WHERE instance = ? AND path = ?", instance, path);
    }
}

// --- Members ---

std::optional<Member> Store::FindMember(const std::string& digest) {
    Sqlite::Rows found = file.Find("SELECT id, provider, name, mail, created FROM member WHERE digest = ?", digest);
    if (!found.Next()) return std::nullopt;
    return Member{found.Text(0), found.Text(1), found.Text(2), found.Text(3), found.Whole(4)};
}

std::optional<int64_t> Store::Created(const std::string& id) const {
    Sqlite::Rows found = file.Find("SELECT created FROM member WHERE id = ?", id);
    return found.Next() ? std::optional(found.Whole(0)) : std::nullopt;
}

void Store::AddMember(const std::string& digest, const Member& member) {
    Begin();
    file.Do("INSERT INTO member VALUES (?, ?, ?, ?, ?, ?)", digest, member.id, member.provider, member.name,
            member.mail, member.created);
}

void Store::RemoveMember(const std::string& digest) {
    Begin();
    // This has to come first, as the id is found through the member's row.
    file.Do("DELETE FROM agreed WHERE member = (SELECT id FROM member WHERE digest = ?)", digest);
    file.Do("DELETE FROM member WHERE digest = ?", digest);
}

std::map<std::string, Member> Store::MembersAfter(const std::string& digest) {
    std::map<std::string, Member> members;
    Sqlite::Rows found = file.Find(
        "SELECT digest, id, provider, name, mail, created FROM member WHERE digest > ? ORDER BY digest LIMIT 10",
        digest);
    while (found.Next()) {
        members[found.Text(0)] = {found.Text(1), found.Text(2), found.Text(3), found.Text(4), found.Whole(5)};
    }
    return members;
}

bool Store::WasAgreed(const std::string& member, const std::string& session, int64_t message) {
    return file.Find("SELECT 1 FROM agreed WHERE member = ? AND session = ? AND message = ?", member, session, message)
        .Next();
}

void Store::RememberAgreed(const std::string& member, const std::string& session, int64_t message, int64_t now) {
    constexpr int64_t day = 86'400'000, most = 1000;
    Begin();
    file.Do("INSERT INTO agreed VALUES (?, ?, ?, ?)", member, session, message, now);
    file.Do("DELETE FROM agreed WHERE member = ? AND time < ?", member, now - day);
    // The 1001st newest time is the limit, and only rows older than it go. With fewer rows the
    // subquery gives NULL, which matches nothing.
    file.Do(
        "DELETE FROM agreed WHERE member = ? AND time < "
        "(SELECT time FROM agreed WHERE member = ? ORDER BY time DESC LIMIT 1 OFFSET ?)",
        member, member, most);
}

// --- Orders ---

void Store::Give(const Order& order) {
    file.Do("INSERT INTO task (what, instance, path, json) VALUES (?, ?, ?, ?)", order.what, order.instance, order.path,
            order.value.Json());
}

bool Store::HasOrders() { return file.Find("SELECT 1 FROM task LIMIT 1").Next(); }

void Store::DropOrders() { file.Do("DELETE FROM task"); }

bool Store::OthersWrote() {
    Sqlite::Rows version = file.Find("PRAGMA data_version");
    version.Next();
    // SQLite changes this number only for commits of other connections, so the store's own writes
    // don't trigger a search. The initial -1 makes the first call true.
    return version.Whole(0) != std::exchange(seen, version.Whole(0));
}

void Store::TakeOrders(const std::function<void(const Order&)>& obey) {
    if (!OthersWrote() || !HasOrders()) return;
    // Lock the file before reading. If another order arrived while the query is open, the file could not be locked any
    // more.
    Begin();
    // Collected first, so that the query is closed before `obey` runs. The deletion belongs to the
    // open transaction: the orders are gone for good only once the caller commits, together with
    // their effects.
    std::vector<Order> orders;
    {
        Sqlite::Rows waiting = file.Find("SELECT what, instance, path, json FROM task ORDER BY number");
        while (waiting.Next()) {
            orders.push_back(
                {waiting.Text(0), waiting.Text(1), waiting.Text(2), Data::FromJson(waiting.Text(3)).value_or(Data())});
        }
    }
    DropOrders();
    for (const Order& order : orders) obey(order);
}
