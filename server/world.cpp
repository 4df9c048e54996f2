/*
 * Keeps the shared trees in memory and in the store, and lets clients read, change and watch them.
 * Enter, Leave, Receive, Look and Put may come from other threads; they queue tasks, which Run
 * hands in batches to Step on the world's own thread. There a message goes from Read to the method
 * that its "do" names, and what that returns becomes a letter. Step commits before it sends
 * letters, so an answer never runs ahead of the file. The mutex guards just `tasks` and `ending`;
 * trees, visitors, watches, memories and letters need no lock, because after the constructor they
 * belong to that thread.
 */
#include "server/world.h"

#include <future>

#include <spdlog/spdlog.h>

#include "platform/services/digest.h"
#include "server/access.h"
#include "server/seed.h"

namespace {

constexpr std::chrono::milliseconds longestPause(100);  // between looks for the operator's orders
constexpr size_t longestSession = 64;
constexpr int newMembersEach = 5;
constexpr size_t watchesEach = 1000;
constexpr size_t refusalsKept = 64 << 10;  // bytes for each client
// Counted from the last write of a session: one used at 1,000,000 may be forgotten once the clock
// is past 1,600,000, when the next guest leaves.
constexpr int64_t memoryLasts = 600'000;   // milliseconds
constexpr const char* denied = "Permission denied";

Data Done() {
    Data answer;
    answer.Put("done", true);
    return answer;
}

Data Refused(const char* why) {
    Data answer;
    answer.Put("refused", why);
    return answer;
}

int64_t SystemTime() {
    const auto now = std::chrono::system_clock::now().time_since_epoch();
    return std::chrono::duration_cast<std::chrono::milliseconds>(now).count();
}

bool WaitsForTime(const Data& value) {
    return value.IsServerTime() ||
           std::ranges::any_of(value.Children(), [](const auto& child) { return WaitsForTime(child.second); });
}

// All placeholders in one value get the same `now`, so times written together are equal. The loop
// walks `value` while it changes the copy, so the walk isn't disturbed.
Data Stamped(Data value, int64_t now) {
    if (value.IsServerTime()) return now;
    if (!WaitsForTime(value)) return value;
    Data stamped = value;
    for (const auto& [key, child] : value.Children()) stamped.Put(key, Stamped(child, now));
    return stamped;
}

/// Fills in what the tree lacks of the seed.
void FillIn(const Data& seed, const Data& tree, const std::string& path,
            std::vector<std::pair<std::string, Data>>& to) {
    // Stops at the highest place that is missing and takes the whole branch there. With the seed
    // {a: {b: 1, c: 2}} and the tree {a: {b: 5}} it adds just "a/c" with 2; b stays 5.
    if (!tree.Exists()) {
        to.emplace_back(path, seed);
        return;
    }
    for (const auto& [key, child] : seed.Children()) {
        FillIn(child, tree[key], path.empty() ? key : path + '/' + key, to);
    }
}

/// Nothing, flags, numbers, texts, then what has children.
int Rank(const Data& value) {
    return value.HasChildren() ? 4 : value.IsText() ? 3 : value.IsNumber() ? 2 : value.Exists() ? 1 : 0;
}

// Values of different kinds are ordered by rank alone, so the number 5 comes before the text "1".
// Within a kind the values themselves decide.
bool Before(const Data& a, const Data& b) {
    if (Rank(a) != Rank(b)) return Rank(a) < Rank(b);
    if (a.IsNumber()) return a.Decimal().value_or(0) < b.Decimal().value_or(0);
    if (a.IsText()) return a.Text() < b.Text();
    return a.Flag().value_or(false) < b.Flag().value_or(false);
}

}  // namespace

// --- Coming up and going down ---

World::World(const std::filesystem::path& folder) : lock(folder, "world.lock"), store(folder / "world.db") {
    // The order matters: the seed fills the loaded trees, waiting orders then change them, and the
    // thread starts last, because from then on it uses all of this without a lock.
    trees = store.Load();
    Seed();
    store.TakeOrders([this](const Order& order) { Obey(order); });
    store.Commit();
    thread = std::thread([this] { Run(); });
}

World::~World() {
    {
        // Set under the mutex, so that Run can't miss it between its check and its sleep. Tasks
        // that are already queued are still done before the thread ends.
        const std::lock_guard held(mutex);
        ending = true;
    }
    wake.notify_one();
    thread.join();
}

// Runs at each start, so a seed value that was removed in the meantime comes back.
void World::Seed() {
    const Data seed = Data::FromJson(worldSeed).value();
    for (const auto& [instance, tree] : seed.Children()) {
        // Collected first and written afterwards, since Change alters the very tree that FillIn
        // walks.
        std::vector<std::pair<std::string, Data>> missing;
        FillIn(tree, Tree(instance), "", missing);
        for (auto& [path, value] : missing) Change(instance, path, std::move(value));
    }
    store.Commit();
}

// The time for members, stamps and access rules. The shift counts for a standing clock too.
// Letters and memories go by SystemTime instead, so that playing with this clock neither holds
// back answers nor ages a session.
int64_t World::Now() const {
    const int64_t standing = faults.clockStandsAt;
    return (standing ? standing : SystemTime()) + faults.clockShift;
}

// --- The world's thread ---

void World::Do(std::function<void()> task) {
    {
        const std::lock_guard held(mutex);
        tasks.push_back(std::move(task));
    }
    wake.notify_one();
}

// Must not be called on the world's thread: it would wait for a task that only this thread can do.
// The task may be captured by reference, because the caller stays here until it has run.
void World::DoAndWait(const std::function<void()>& task) {
    const auto done = std::make_shared<std::promise<void>>();
    Do([done, &task] {
        try {
            task();
        } catch (...) {
            // Set on failure too, or the caller would wait forever. The exception then goes on to
            // TryTo, which recovers.
            done->set_value();
            throw;
        }
        done->set_value();
    });
    done->get_future().wait();
}

void World::Run() {
    while (true) {
        std::vector<std::function<void()>> taken;
        {
            std::unique_lock held(mutex);
            auto pause = longestPause;
            if (!letters.empty()) {
                // A letter due in 30 ms shortens the pause to 30, an overdue one to 0. Otherwise
                // the thread wakes after 100 ms even without tasks, to look for orders.
                const std::chrono::milliseconds untilDue(letters.front().due - SystemTime());
                pause = std::clamp(untilDue, std::chrono::milliseconds(0), longestPause);
            }
            wake.wait_for(held, pause, [this] { return ending || !tasks.empty(); });
            if (ending && tasks.empty()) return;
            // Takes the whole batch at once, so the mutex is free while the tasks run and others
            // can queue more.
            taken.swap(tasks);
        }
        Step(taken);
    }
}

// If a task or the commit fails, Recover empties the letters before SendLetters is reached, so
// nobody hears of a change that was lost. Later tasks of the same batch still run, but messages of
// dismissed guests find no visitor and are dropped.
void World::Step(const std::vector<std::function<void()>>& taken) {
    TryTo([this] { store.TakeOrders([this](const Order& order) { Obey(order); }); });
    PlayFaults();
    for (const auto& task : taken) TryTo(task);
    TryTo([this] { store.Commit(); });
    SendLetters();
}

void World::TryTo(const std::function<void()>& task) {
    try {
        task();
    } catch (const std::exception& error) {
        spdlog::error("The world could not keep a change: {}", error.what());
        Recover();
    }
}

// Goes back to what the file holds. The guests come again and repeat what had no answer.
void World::Recover() {
    // All of this may speak of changes that the rollback takes back. A memory that stayed would
    // answer a repeated write as done although its change is gone, and a watch would compare with
    // a value that never was kept.
    letters.clear();
    memories.clear();
    for (const auto& [key, visitor] : visitors) visitor.guest->Dismiss("The world lost its last changes");
    visitors.clear();
    watches = {};
    try {
        store.Rollback();
        trees = store.Load();
    } catch (const std::exception& error) {
        spdlog::critical("The world's file cannot be read any more: {}", error.what());
        // Without a readable file, memory and disk can't be brought together again, so going on
        // would build on a state that nobody can restore.
        std::abort();
    }
}

void World::SendLetters() {
    // Looks just at the front, so letters keep their order even when the delay changes: one
    // without delay still waits behind an earlier one that is due in 500 ms. Letters to guests who
    // are gone are dropped.
    while (!letters.empty() && letters.front().due <= SystemTime()) {
        if (const auto guest = letters.front().to.lock()) guest->Deliver(letters.front().message);
        letters.pop_front();
    }
}

void World::PlayFaults() {
    for (auto next = visitors.begin(); next != visitors.end();) {
        // Steps on before the visitor is erased, since erasing makes its iterator invalid.
        const auto visitor = next++;
        // While the world is deaf, guests stay and don't notice. Once it hears again, those who
        // lost a message are cut off, so that they come back and repeat it.
        if (!faults.closed && (faults.deaf || !visitor->second.lost)) continue;
        visitor->second.guest->Dismiss("The connection is cut");
        watches.RemoveAll(visitor->first);
        visitors.erase(visitor);
    }
}

// --- Guests ---

void World::Enter(std::shared_ptr<Guest> guest) {
    Do([this, guest = std::move(guest)] {
        if (faults.closed) return guest->Dismiss("The connection is cut");
        // The raw pointer is the key, and the visitor holds the guest, so no other guest can get
        // the same address while the entry stands.
        visitors[guest.get()].guest = guest;
    });
}

void World::Leave(const std::shared_ptr<Guest>& guest) {
    Do([this, guest] {
        watches.RemoveAll(guest.get());
        visitors.erase(guest.get());
        std::erase_if(memories, [&](const auto& memory) { return memory.second.used < SystemTime() - memoryLasts; });
    });
}

void World::Receive(const std::shared_ptr<Guest>& guest, Data message) {
    Do([this, guest, message = std::move(message)] {
        const auto visitor = visitors.find(guest.get());
        if (visitor == visitors.end()) return;
        // Once one message is lost, all later ones of this guest are too. If write 5 were lost and
        // write 6 done, a repeated 5 would count as done already, since Write compares it with the
        // highest number.
        visitor->second.lost = visitor->second.lost || faults.deaf;
        if (!visitor->second.lost) Read(visitor->second, message);
    });
}

void World::Read(Visitor& visitor, const Data& message) {
    static const std::map<std::string_view, Data (World::*)(Visitor&, const Data&)> answers = {
        {"greet", &World::Greet}, {"signin", &World::SignIn}, {"write", &World::Write},     {"read", &World::ReadNode},
        {"find", &World::Find},   {"listen", &World::Listen}, {"signout", &World::SignOut},
    };
    const std::string& what = message["do"].Text();
    const auto id = message["id"].Whole();
    if (what == "forget" && id) {
        watches.Remove(visitor.guest.get(), *id);
    } else if (const auto found = answers.find(what); found != answers.end() && id) {
        Data answer = (this->*found->second)(visitor, message);
        // Nothing means that the answer goes another way: the first event of Listen carries the id
        // itself.
        if (!answer.Exists()) return;
        answer.Put("id", *id);
        Answer(visitor, std::move(answer));
    } else {
        visitor.guest->Dismiss("That is no message");
    }
}

void World::Answer(Visitor& visitor, Data message) {
    // Without a delay the letter is due at 0, which has long passed, so the same step sends it
    // after its commit.
    letters.push_back({faults.delay ? SystemTime() + faults.delay : 0, visitor.guest, std::move(message)});
}

Data World::Greet(Visitor& visitor, const Data& message) {
    const std::string& session = message["session"].Text();
    // A session can't be exchanged once it is set, because Write finds its memory by it. An empty
    // one is accepted, but then writes are not remembered.
    if (!visitor.session.empty() || session.size() > longestSession) return Refused("No such session");
    visitor.session = session;
    visitor.device = message["device"].Text();
    return Done();
}

Data World::SignIn(Visitor& visitor, const Data& message) {
    const std::string &secret = message["secret"].Text(), &provider = message["provider"].Text();
    if (secret.size() < 32 || secret.size() > 4096 || provider.empty() || provider.size() > 32) {
        return Refused("No such credential");
    }
    // The account hangs on provider and secret together, and the store is asked for their digest.
    // Name and mail are taken when the account is made; later sign-ins get what was stored then.
    const std::string digest = Sha256(provider + ' ' + secret);
    std::optional<Member> member = store.FindMember(digest);
    if (!member) {
        if (++visitor.newMembers > newMembersEach) return Refused("Too many new accounts");
        member = {RandomHex(14), provider, message["name"].Text().substr(0, 200), message["mail"].Text().substr(0, 200),
                  Now()};
        store.AddMember(digest, *member);
    }
    visitor.member = member->id;
    Data answer = Done();
    answer.Put("account/id", member->id);
    answer.Put("account/name", member->name);
    answer.Put("account/mail", member->mail);
    answer.Put("account/created", member->created);
    return answer;
}

Data World::SignOut(Visitor& visitor, const Data&) {
    // Watches stay, but Tell asks for the right to read again before each event, now without a
    // member.
    visitor.member.clear();
    return Done();
}

// --- The trees ---

const Data& World::Tree(std::string_view instance) const {
    // Looking at an unknown instance must not create it, as `trees[instance]` in Change does.
    // Being static, the empty tree outlives the call, so a reference to it may be returned.
    static const Data empty;
    const auto found = trees.find(instance);
    return found == trees.end() ? empty : found->second;
}

Attempt World::AttemptOf(const Visitor& visitor, std::string_view instance) const {
    Attempt attempt;
    // The return type is written out, because a lambda without it would return a copy of the tree.
    attempt.world = [this](std::string_view name) -> const Data& { return Tree(name); };
    attempt.instance = instance;
    attempt.member = visitor.member;
    attempt.device = visitor.device;
    attempt.now = Now();
    return attempt;
}

void World::Change(const std::string& instance, const std::string& path, Data value) {
    Data& tree = trees[instance];
    // A number or text further up gives way to the new children.
    size_t top = 0;
    // Finds the highest place whose value is replaced. If "a" holds 5 and "a/b/c" is written, it
    // stops at "a", and the store learns that 5 became a branch. If nothing is in the way, `top`
    // reaches the end and the place is the path itself.
    while (top < path.size()) {
        const size_t slash = path.find('/', top);
        const Data& above = tree.At(path.substr(0, slash));
        top = std::min(slash, path.size());
        if (top == path.size() || (above.Exists() && !above.HasChildren())) break;
        ++top;
    }
    const std::string place = path.substr(0, top);
    // A copy, since Put changes the tree under it and the store needs both states.
    const Data before = tree.At(place);
    tree.Put(path, std::move(value));
    store.Change(instance, place, before, tree.At(place));
}

Data World::Write(Visitor& visitor, const Data& message) {
    Memory* memory = visitor.session.empty() || visitor.member.empty() ? nullptr : &memories[visitor.session];
    const int64_t id = *message["id"].Whole();
    if (memory) {
        memory->used = SystemTime();
        const auto refusal = memory->refusals.find(id);
        // Numbers must grow within a session. With `done` at 7, a repeated 6 changes nothing and
        // gets its old refusal, or a plain "done" if there was none.
        if (id <= memory->done) return refusal == memory->refusals.end() ? Done() : refusal->second;
    }

    const std::string& instance = message["in"].Text();
    Data answer = Done();
    std::vector<std::string> written;
    for (const auto& [number, put] : message["put"].Children()) {
        const std::string& path = put["at"].Text();
        const Data value = Stamped(put["is"], Now());
        // Made anew for each put, so each is judged by the tree as the ones before it left it. A
        // refused put doesn't stop the others.
        const Attempt attempt = AttemptOf(visitor, instance);
        if (!Data::IsPath(path) || !value.Fits(path) || !Access::MayWrite(attempt, path, value)) {
            answer.Put("refused/" + number, denied);
            continue;
        }
        Change(instance, path, Access::Spared(attempt, path, value));
        written.push_back(path);
    }
    // Once for the whole message, so a watch hears at most one event of it. The events are queued
    // here, before Read queues the answer.
    TellListeners(instance, written);

    if (memory) memory->done = id;
    if (memory && answer["refused"].Exists()) {
        memory->refusals[id] = answer;
        memory->size += answer.Size();
        // `size` is the sum of the refusals kept, so it must change along with them. The lowest
        // number goes first; an answer that is too big by itself goes as well, which leaves 0 and
        // ends the loop.
        while (memory->size > refusalsKept) {
            memory->size -= memory->refusals.begin()->second.Size();
            memory->refusals.erase(memory->refusals.begin());
        }
    }
    return answer;
}

Data World::ReadNode(Visitor& visitor, const Data& message) {
    const std::string &instance = message["in"].Text(), &path = message["at"].Text();
    if (!Access::MayRead(AttemptOf(visitor, instance), path)) return Refused(denied);
    Data answer = Done();
    answer.Put("is", Tree(instance).At(path));
    return answer;
}

Data World::Find(Visitor& visitor, const Data& message) {
    const std::string &instance = message["in"].Text(), &path = message["at"].Text(), &by = message["by"].Text();
    if (!Access::MayRead(AttemptOf(visitor, instance), path)) return Refused(denied);
    // A key is compared as it is ordered: as a number if it reads as one.
    const auto asKey = [](const std::string& key) {
        const auto number = Data::FromJson(key);
        return number && number->Whole() ? *number : Data(key);
    };
    const auto bound = [&](const Data& value) { return by.empty() && value.IsText() ? asKey(value.Text()) : value; };
    // Points into the tree instead of copying it, which holds because nothing changes the tree
    // during a search.
    struct Found {
        Data order;
        const std::string* key;
        const Data* child;
    };
    const Data from = bound(message["from"]), to = bound(message["to"]);
    std::vector<Found> found;
    for (const auto& [key, child] : Tree(instance).At(path).Children()) {
        Data order = by.empty() ? asKey(key) : child.At(by);
        // Both ends belong to the range: from 3 to 5 finds 3, 4 and 5. Children without a value at
        // `by` rank lowest, so any `from` leaves them out.
        if ((from.Exists() && Before(order, from)) || (to.Exists() && Before(to, order))) continue;
        found.push_back({std::move(order), &key, &child});
    }
    if (!by.empty()) {
        // Stable, so children with equal values stay in the order of their keys.
        std::ranges::stable_sort(found, [](const auto& a, const auto& b) { return Before(a.order, b.order); });
    }

    const auto amount = static_cast<int64_t>(found.size());
    const int64_t first = std::clamp<int64_t>(message["first"].Whole().value_or(amount), 0, amount);
    const int64_t last = std::clamp<int64_t>(message["last"].Whole().value_or(amount), 0, amount);
    Data answer = Done();
    // Both limits cut the same list: of 10 found, "first" 5 gives 0 to 4, "last" 7 gives 3 to 9,
    // and both give 3 and 4. The numbers are places in the whole list, so "last" 3 alone is
    // answered with 7, 8 and 9.
    for (int64_t i = amount - last; i < std::min(first, amount); ++i) {
        const std::string place = "found/" + std::to_string(i);
        answer.Put(place + "/key", *found[static_cast<size_t>(i)].key);
        answer.Put(place + "/is", *found[static_cast<size_t>(i)].child);
    }
    return answer;
}

// --- Listeners ---

Data World::Listen(Visitor& visitor, const Data& message) {
    const std::string &instance = message["in"].Text(), &path = message["at"].Text();
    const void* who = visitor.guest.get();
    if (!Access::MayRead(AttemptOf(visitor, instance), path)) return Refused(denied);
    if (watches.Count(who) >= watchesEach) return Refused("Too many listeners");
    const bool children = message["children"].Flag().value_or(false);
    Tell(watches.Add({who, *message["id"].Whole(), instance, path, children, {}}), true);
    return {};
}

void World::TellListeners(const std::string& instance, const std::vector<std::string>& paths) {
    watches.ForEachTouched(instance, paths, [this](Watch& watch) { Tell(watch, false); });
}

void World::Tell(Watch& watch, bool first) {
    const Data& value = Tree(watch.instance).At(watch.path);
    if (!first && value == watch.last) return;
    // Throws if the visitor is gone, so whoever erases a visitor must remove its watches as well.
    Visitor& visitor = visitors.at(watch.who);
    // Leaves `last` as it was, so a guest who may read again later is told the difference from
    // what he last heard.
    if (!Access::MayRead(AttemptOf(visitor, watch.instance), watch.path)) return;

    Data event;
    event.Put("on", watch.id);
    if (first) event.Put("id", watch.id);
    if (!watch.children) {
        event.Put("is", value);
    } else {
        for (const auto& [key, child] : value.Children()) {
            // Children are compared by their presence. From {a: 1, b: 2} to {b: 3, c: 4}, c is
            // added and a removed with its old value; the change of b goes untold.
            if (!watch.last[key].Exists()) event.Put("added/" + key, child);
        }
        for (const auto& [key, child] : watch.last.Children()) {
            if (!value[key].Exists()) event.Put("removed/" + key, child);
        }
    }
    const bool nothingNew = watch.children && !event["added"].Exists() && !event["removed"].Exists();
    // Kept even when no event is sent, so that a later "removed" shows the child as it last stood.
    watch.last = value;
    if (first || !nothingNew) Answer(visitor, std::move(event));
}

// --- The operator ---

Data World::Look(const std::string& instance, const std::string& path) {
    Data value;
    DoAndWait([&] { value = Tree(instance).At(path); });
    return value;
}

void World::Put(const std::string& instance, const std::string& path, Data value) {
    // Takes the same way as an order from outside, so times are stamped and listeners told, but
    // Access isn't asked.
    DoAndWait([&] { Obey({"set", instance, path, std::move(value)}); });
}

void World::Obey(const Order& order) {
    // Anything but a whole number counts as 0, which switches a fault off.
    const int64_t amount = order.value.Whole().value_or(0);
    if (order.what == "set" && !Data::IsPath(order.path)) {
        spdlog::warn("{} names no place", Data(order.path).Json());
    } else if (order.what == "set") {
        Change(order.instance, order.path, Stamped(order.value, Now()));
        TellListeners(order.instance, {order.path});
    } else if (!faults.obeyed) {
        spdlog::warn("\"{}\" is only for a world that was started for development", order.what);
    } else if (order.what == "closed") {
        faults.closed = amount != 0;
    } else if (order.what == "deaf") {
        faults.deaf = amount != 0;
    } else if (order.what == "delay") {
        faults.delay = amount;
    } else if (order.what == "shift") {
        // The order is given in seconds: 60 moves the clock by 60,000 milliseconds.
        faults.clockShift = amount * 1000;
    }
}
