#include "server/world.h"

#include <malloc.h>
#include <ranges>

#include <spdlog/spdlog.h>

#include "platform/stage/digest.h"
#include "server/access.h"
#include "server/clan_rights.h"
#include "server/notes.h"
#include "server/raider_rights.h"
#include "server/seed.h"

namespace {

constexpr std::chrono::milliseconds longestPause(100);  // between checks for the operator's orders
constexpr std::chrono::milliseconds shortPause(1);      // between checks whether a waiting guest may go on
constexpr size_t longestSession = 64;
// Bytes that listeners may take: of a guest, and of a household. A game needs less than `watchesAlways`, so it isn't
// refused because of others at its address.
constexpr size_t watchesAlways = 80 << 10, watchesEach = 160 << 10, watchesTogether = 8 << 20;
constexpr const char* denied = "Permission denied";
constexpr const char* tooLarge = "Too large for one answer";
constexpr size_t largestAnswer = 5 << 18;  // bytes: a whole colony, and somewhat more

// A step ends after this many seconds or bytes of answers, so that answers and new messages don't wait for longer.
constexpr double longestStep = 0.004;
constexpr size_t mostToSay = 64 << 10;

constexpr uintmax_t enoughRoom = 1 << 20;  // free bytes on the disk, before guests are let in again
constexpr const char* fileName = "world.db";

/// The same secret always gets the same id, even if its account was deleted meanwhile.
std::string IdFor(const std::string& digest) { return Sha256("player " + digest).substr(0, 28); }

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

Data Stamped(Data value, int64_t now) {
    if (value.IsServerTime()) return now;
    if (!WaitsForTime(value)) return value;
    Data stamped = value;
    for (const auto& [key, child] : value.Children()) stamped.Put(key, Stamped(child, now));
    return stamped;
}

/// The system lets the world write to a file that somebody has deleted, but all of it is lost when the world ends.
bool WasDeleted(const std::filesystem::path& file) {
    std::error_code why;
    return status(file, why).type() == std::filesystem::file_type::not_found;
}

using Changes = std::vector<std::pair<std::string, Data>>;

std::string Below(const std::string& path, const std::string& key) { return path.empty() ? key : path + '/' + key; }

/// Collects what the tree lacks of the seed.
void FillIn(const Data& seed, const Data& tree, const std::string& path, Changes& to) {
    if (!tree.Exists()) {
        to.emplace_back(path, seed);
        return;
    }
    for (const auto& [key, child] : seed.Children()) FillIn(child, tree[key], Below(path, key), to);
}

/// Replaces values that are still those of an earlier seed. What an operator has chosen stays.
void Renew(const Data& was, const Data& seed, const Data& tree, const std::string& path, Changes& to) {
    if (!was.HasChildren() && tree == was) to.emplace_back(path, seed);
    for (const auto& [key, child] : was.Children()) Renew(child, seed[key], tree[key], Below(path, key), to);
}

}  // namespace

// --- Start and end ---

World::World(const std::filesystem::path& folder, std::string_view seed)
    : folder(folder), lock(folder, "world.lock"), store(folder / fileName) {
    Load();
    Seed(seed.empty() ? worldSeed : seed);
    TakeOrders();
    store.Commit();
    thread = std::thread([this] { Run(); });
}

void World::Load() try {
    // A large world must not need its memory twice. What one thread has freed is only of use to another one once the
    // system has it back.
    trees.clear();
    orders = {};
    malloc_trim(0);
    trees = store.Load();
    for (const auto& [instance, tree] : trees) orders.Return(instance, "", tree);
} catch (const std::bad_alloc&) {
    throw std::runtime_error("The world doesn't fit into the free memory");
}

World::~World() {
    {
        const std::lock_guard held(mutex);
        ending = true;
    }
    wake.notify_one();
    thread.join();
}

void World::Seed(std::string_view json) {
    constexpr std::string_view former = "was", remembered = "Seed", settings = "MyVars";
    Data all = Data::FromJson(json).value();
    const Data earlier = all[former];
    all.Put(former, {});
    seed = std::move(all);
    std::vector<Former> changed;
    FillInSeed(changed);
    // Earlier seeds are numbered, since each is replaced only once: an operator may go back to the old values.
    const int64_t last = Tree("us1")[remembered].Whole().value_or(0);
    for (const auto& [number, was] : earlier.Children()) {
        if (std::stoll(number) <= last) continue;
        Changes better{{std::string(remembered), std::stoll(number)}};
        Renew(was, seed["us1"][settings], Tree("us1")[settings], std::string(settings), better);
        for (auto& [path, value] : better) Change("us1", path, std::move(value), changed);
    }
    const std::string notes(Notes::instance);
    if (const Data raids = Tree(notes)["Raids"]; raids.Exists()) {
        Change(notes, "Raiders", RaiderRights::TurnRound(raids), changed);
        Change(notes, "Raids", {}, changed);
    }
    for (const Sequel& gone : RaiderRights::WithoutRecord(AttemptOf({}, ""))) {
        Change(gone.instance, gone.path, {}, changed);
    }
    Finish(changed);
    store.Commit();
}

void World::FillInSeed(std::vector<Former>& changed) {
    for (const auto& [instance, tree] : seed.Children()) {
        Changes missing;
        FillIn(tree, Tree(instance), "", missing);
        for (auto& [path, value] : missing) Change(instance, path, std::move(value), changed);
    }
}

int64_t World::Now() const {
    const int64_t standing = faults.clockStandsAt;
    return (standing ? standing : SystemTime()) + faults.clockShift;
}

bool World::OutOfRoom() const {
    return outOfRoom && (WasDeleted(folder / fileName) || space(folder).available < enoughRoom);
}

// --- The world's thread ---

void World::Do(std::function<void()> task) {
    {
        const std::lock_guard held(mutex);
        tasks.push_back(std::move(task));
    }
    wake.notify_one();
}

bool World::DoAndWait(const std::function<void()>& task) {
    const auto done = std::make_shared<std::promise<bool>>();
    Do([this, done, &task] {
        WakeWhoMayGoOn();
        while (!turns.Empty()) TakeTurn();  // first the messages that came before
        hoping.push_back(done);
        task();
    });
    return done->get_future().get();
}

void World::Run() {
    while (true) {
        std::vector<std::function<void()>> taken;
        {
            std::unique_lock held(mutex);
            auto pause = waiting.empty() ? longestPause : shortPause;
            if (!letters.empty()) {
                const std::chrono::milliseconds untilDue(letters.front().due - SystemTime());
                pause = std::clamp(untilDue, std::chrono::milliseconds(0), pause);
            }
            wake.wait_for(held, pause, [this] { return ending || !tasks.empty() || !turns.Empty(); });
            if (ending && tasks.empty() && turns.Empty()) return;
            taken.swap(tasks);
        }
        Step(taken);
    }
}

void World::Step(const std::vector<std::function<void()>>& taken) {
    TryTo([this] { TakeOrders(); });
    PlayFaults();
    for (const auto& task : taken) TryTo(task);
    WakeWhoMayGoOn();
    TakeTurns();
    TryTo([this] { Tidy(); });
    TryTo([this] {
        if (!store.Commit()) return;
        if (WasDeleted(folder / fileName)) throw DiskFull((folder / fileName).string() + " was deleted or moved");
        outOfRoom = false;
    });
    for (const auto& hope : std::exchange(hoping, {})) hope->set_value(true);
    SendLetters();
}

void World::TryTo(const std::function<void()>& task) {
    try {
        task();
    } catch (const DiskFull& error) {
        spdlog::error("The world could not keep a change: {}", error.what());
        outOfRoom = true;
        Recover();
    } catch (const std::exception& error) {
        spdlog::error("The world could not keep a change: {}", error.what());
        Recover();
    }
}

// Goes back to what the file holds. The guests connect again and repeat the messages that got no answer.
void World::Recover() {
    for (const auto& hope : std::exchange(hoping, {})) hope->set_value(false);
    letters.clear();
    memories = {};
    for (const auto& [key, visitor] : visitors) visitor.guest->Dismiss("The world lost its last changes");
    visitors.clear();
    turns = {};
    waiting.clear();
    watches = {};
    try {
        store.Rollback();
        Load();
    } catch (const std::exception& error) {
        spdlog::critical("The world's file cannot be read any more: {}", error.what());
        std::abort();
    }
}

/// Tidies one part of the world at a time, since guests wait meanwhile.
void World::Tidy() {
    constexpr std::chrono::seconds pause(5);
    const auto now = std::chrono::steady_clock::now();
    if (now < nextTidying) return;
    nextTidying = now + pause;
    const Visitor nobody;
    std::vector<Former> changed;
    for (Sequel& gone : Access::Abandoned(AttemptOf(nobody, ""), corner++)) {
        Change(gone.instance, gone.path, std::move(gone.value), changed);
    }
    ForgetStrangers(changed);
    Finish(changed);
}

/// Anybody can create accounts for free. So one that still has no colony after a day is removed, with its names, the
/// records that others would find, its place in a clan, and what the server has noted about it.
void World::ForgetStrangers(std::vector<Former>& changed) {
    constexpr int64_t day = 86'400'000;
    const Visitor nobody;
    Attempt attempt = AttemptOf(nobody, "");
    for (const auto& [digest, member] : store.MembersAfter(std::exchange(lastMember, ""))) {
        lastMember = digest;
        const bool isNew = attempt.now - member.created < day, comesBack = member.id == IdFor(digest);
        if (isNew || !comesBack || Access::HasColony(attempt, member.id)) continue;
        store.RemoveMember(digest);
        attempt.member = member.id;
        Sequels ofClan;
        ClanRights::Forget(attempt, ofClan);
        for (Sequel& next : ofClan) Change(next.instance, next.path, std::move(next.value), changed);
        for (const auto& [instance, list] : {std::pair("bdp", "PVP/"), {"bdm", "Match/"}, {"usi", "users/"}}) {
            Change(instance, list + member.id, {}, changed);
        }
        std::vector<std::string> notes;
        for (const auto& [about, players] : Tree(Notes::instance).Children()) {
            if (players[member.id].Exists()) notes.push_back(about + '/' + member.id);
        }
        for (const std::string& note : notes) Change(std::string(Notes::instance), note, {}, changed);
        for (const char* registry : {"searcher", "SocNicks"}) {
            for (const std::string& name : orders.Beginning("us1", registry, member.id)) {
                Change("us1", "Ranking/" + name, {}, changed);
                Change("us1", std::string(registry) + '/' + name, {}, changed);
            }
        }
    }
}

int64_t World::Due() const { return faults.delay ? SystemTime() + faults.delay : 0; }

void World::SendLetters() {
    while (!letters.empty() && letters.front().due <= SystemTime()) {
        const Letter& letter = letters.front();
        if (const auto guest = letter.to.lock()) {
            letter.news ? guest->Hear(*letter.news, letter.listener) : guest->Deliver(letter.message);
        }
        letters.pop_front();
    }
}

void World::PlayFaults() {
    if (!faults.closed && (faults.deaf || !anythingLost)) return;
    anythingLost = false;
    for (auto next = visitors.begin(); next != visitors.end();) {
        const auto visitor = next++;
        if (!faults.closed && !visitor->second.lost) continue;
        visitor->second.guest->Dismiss("The connection was closed");
        watches.RemoveAll(visitor->first);
        visitors.erase(visitor);
    }
}

// --- Guests ---

void World::Enter(std::shared_ptr<Guest> guest) {
    Do([this, guest = std::move(guest)] {
        if (faults.closed) return guest->Dismiss("The connection was closed");
        if (OutOfRoom()) return guest->Dismiss("The world can't keep any changes");
        visitors[guest.get()].guest = guest;
    });
}

void World::Leave(const std::shared_ptr<Guest>& guest) {
    Do([this, guest] {
        const auto visitor = visitors.find(guest.get());
        if (visitor == visitors.end()) return;
        visitor->second.leaving = true;
        if (visitor->second.member.empty()) visitor->second.said.clear();  // not signed in, so nothing would be saved
        Join(visitor->second);
    });
}

void World::Receive(const std::shared_ptr<Guest>& guest, Unread message) {
    Do([this, guest, message = std::move(message)] {
        const auto visitor = visitors.find(guest.get());
        if (visitor == visitors.end()) return;
        if (faults.deaf) anythingLost = visitor->second.lost = true;
        if (visitor->second.lost) return;
        visitor->second.said.push_back(message);
        Join(visitor->second);
    });
}

void World::TakeTurns() {
    toSay = 0;
    for (double passed = 0; !turns.Empty() && toSay < mostToSay && passed < longestStep;) {
        if (toSay > 0 && passed + turns.Expected() > longestStep) return;  // finished answers go before long turns
        passed += TakeTurn();
    }
}

double World::TakeTurn() {
    constexpr double eachByte = 1e-8;  // seconds that it takes later to send what was said in this turn
    const auto start = std::chrono::steady_clock::now();
    const size_t before = toSay;
    Serve(turns.Next());
    const std::chrono::duration<double> passed = std::chrono::steady_clock::now() - start;
    const double took = passed.count() + eachByte * static_cast<double>(toSay - before);
    turns.Took(took);
    return took;
}

World::Visitor::Turn World::Visitor::Next() const {
    if (leaving && said.empty() && held.empty()) return Leave;
    if (!leaving && !tellings.empty() && (!tellings.front().watch || guest->MayHear())) return Hear;
    const bool asks = MayGoOn() || (!said.empty() && !signingOut);
    if (asks && (answered || leaving) && guest->MayAsk()) return Ask;
    return said.empty() && held.empty() && tellings.empty() ? Nothing : Wait;
}

const std::string* World::Visitor::MayGoOn() const {
    for (const auto& [instance, queue] : held) {
        if (!queue.owed || leaving || signingOut || queue.owed->Wait().count() == 0) return &instance;
    }
    return nullptr;
}

void World::Join(Visitor& visitor) {
    if (!std::exchange(visitor.queued, true)) turns.Join(visitor.guest->Household(), visitor.guest.get());
}

// Handles one message of a visitor, or tells it one thing.
void World::Serve(const void* who) {
    const auto next = visitors.find(who);
    if (next == visitors.end()) return;  // sent away meanwhile
    Visitor& visitor = next->second;
    const Visitor::Turn turn = visitor.Next();
    if (turn == Visitor::Wait) return waiting.push_back(who);
    visitor.queued = false;
    if (turn == Visitor::Leave) {
        watches.RemoveAll(who);
        visitors.erase(next);
    } else if (turn == Visitor::Hear) {
        TellNext(visitor);
        if (visitor.Next() != Visitor::Nothing) Join(visitor);
    } else if (turn == Visitor::Ask) {
        Join(visitor);
        TryTo([&] { Ask(visitor); });
    }
}

// Handles the next message of a visitor, unless it has to wait.
void World::Ask(Visitor& visitor) {
    const std::string* instance = visitor.MayGoOn();
    const auto held = instance ? visitor.held.find(*instance) : visitor.held.end();
    const bool again = held != visitor.held.end();
    std::deque<Unread>& queue = again ? held->second.said : visitor.said;
    const Unread unread = std::move(queue.front());
    queue.pop_front();
    if (again) held->second.owed = nullptr;
    const auto message = unread();
    if (message && !Hold(visitor, *message, unread, again) && !Read(visitor, *message)) visitor.said.push_front(unread);
    if (again && queue.empty()) visitor.held.erase(held);
    if (visitor.held.empty()) visitor.signingOut = false;
}

/// Lets a message wait if the player has sent too many of its kind, or if an earlier one to the same instance waits.
/// `again`: it has waited already.
bool World::Hold(Visitor& visitor, const Data& message, const Unread& unread, bool again) {
    // Those of a player who leaves are done at once, and the next ones wait longer for it. But whoever leaves again and
    // again gets no more done than others: the rest is dropped.
    constexpr std::chrono::seconds longestDebt(200);
    const std::string& instance = message["in"].Text();
    const bool leaves = visitor.leaving || visitor.signingOut;
    if (!again && !visitor.held.empty()) {
        if (const auto before = visitor.held.find(instance); before != visitor.held.end()) {
            before->second.said.push_back(unread);
            return true;
        }
        if (message["do"].Text() == "forget") {  // the listener may be among those that wait
            for (auto& [name, queue] : visitor.held) queue.said.push_back(unread);
        } else if (instance.empty()) {
            visitor.signingOut = true;
            visitor.said.push_front(unread);
            return true;
        }
    }
    auto owed = paces.Owes(AttemptOf(visitor, instance), message);
    if (!owed || (leaves && owed->Wait() < longestDebt)) return false;
    if (leaves) return true;
    Queue& queue = visitor.held[instance];
    queue.said.push_front(unread);
    queue.owed = std::move(owed);
    return true;
}

void World::WakeWhoMayGoOn() {
    std::erase_if(waiting, [this](const void* who) {
        const auto visitor = visitors.find(who);
        if (visitor == visitors.end()) return true;
        if (visitor->second.Next() == Visitor::Wait) return false;
        visitor->second.queued = false;
        Join(visitor->second);
        return true;
    });
}

/// False if the message has to wait.
bool World::Read(Visitor& visitor, const Data& message) {
    static const std::map<std::string_view, Data (World::*)(Visitor&, const Data&)> answers = {
        {"greet", &World::Greet}, {"signin", &World::SignIn}, {"write", &World::Write},     {"read", &World::ReadNode},
        {"find", &World::Find},   {"listen", &World::Listen}, {"signout", &World::SignOut},
    };
    const std::string& what = message["do"].Text();
    const auto id = message["id"].Whole();
    if (what == "forget" && id) {
        StopListening(visitor, *id);
    } else if (const auto found = answers.find(what); found != answers.end() && id) {
        Data answer = (this->*found->second)(visitor, message);
        if (!answer.Exists()) return false;
        paces.Pay(AttemptOf(visitor, message["in"].Text()), message, answer);
        if (visitor.leaving) return true;  // nobody hears it
        answer.Put("id", *id);
        if (!answer["step"].Exists()) {
            Tell(visitor, std::move(answer));
        } else {  // first the news of its own change
            visitor.answered = false;
            visitor.tellings.push_back({std::move(answer), nullptr});
        }
    } else {
        visitor.guest->Dismiss("Not a valid message");
    }
    return true;
}

void World::Tell(const Visitor& visitor, Data answer) {
    toSay += answer.Size();
    letters.push_back({Due(), visitor.guest, std::move(answer)});
}

void World::TellNext(Visitor& visitor) {
    Telling telling = std::move(visitor.tellings.front());
    visitor.tellings.pop_front();
    if (!telling.watch) {
        visitor.answered = true;
        return Tell(visitor, std::move(telling.answer));
    }
    const Watches::Place* place = telling.watch->place;
    const auto news = watches.Take(telling.watch);
    if (telling.watch->behind) visitor.tellings.push_back({{}, telling.watch});
    if (!telling.watch->readers(AttemptOf(visitor, place->instance))) return;
    for (const auto& each : news) {
        if (each->Size() > largestAnswer) continue;  // it has grown since the guest began to listen
        toSay += each->Size();
        letters.push_back({Due(), visitor.guest, {}, each, telling.watch->id});
    }
}

Data World::Greet(Visitor& visitor, const Data& message) {
    const std::string &session = message["session"].Text(), &device = message["device"].Text();
    if (!visitor.session.empty() || std::max(session.size(), device.size()) > longestSession) {
        return Refused("No such session");
    }
    visitor.session = session;
    visitor.device = device;
    Data answer = Done();
    if (!store.Knows(message["step"].Text())) answer.Put("restored", true);
    return answer;
}

Data World::SignIn(Visitor& visitor, const Data& message) {
    const std::string &secret = message["secret"].Text(), &provider = message["provider"].Text();
    if (secret.size() < 32 || secret.size() > 4096 || provider.empty() || provider.size() > 32) {
        return Refused("No such credential");
    }
    visitor.member.clear();  // whoever waits for a new account is nobody, and leaves nothing behind
    const std::string digest = Sha256(provider + ' ' + secret);
    std::optional<Member> member = store.FindMember(digest);
    if (!member) {
        if (!visitor.guest->MayOpenAccount()) return {};
        member = {IdFor(digest), provider, message["name"].Text().substr(0, 200), message["mail"].Text().substr(0, 200),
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
    visitor.member.clear();
    return Done();
}

// --- The trees ---

const Data& World::Tree(std::string_view instance) const {
    static const Data empty;
    const auto found = trees.find(instance);
    return found == trees.end() ? empty : found->second;
}

Attempt World::AttemptOf(const Visitor& visitor, std::string_view instance) const {
    Attempt attempt;
    attempt.world = [this](std::string_view name) -> const Data& { return Tree(name); };
    attempt.instance = instance;
    attempt.member = visitor.member;
    attempt.device = visitor.device;
    attempt.now = Now();
    attempt.namesIn = [this, &visitor](std::string_view registry) {
        return orders.Beginning("us1", registry, visitor.member);
    };
    attempt.created = [this](const std::string& id) { return store.Created(id); };
    return attempt;
}

/// Adds what was there to `changed`, which `Finish` needs. Removing what isn't there is no change.
void World::Change(const std::string& instance, const std::string& path, Data value, std::vector<Former>& changed) {
    Data& tree = trees[instance];
    if (!value.Exists() && !tree.At(path).Exists()) return;
    // If there is a number or text further up the path, the new children replace it.
    const Data* highest = &tree;
    std::string_view below = path;
    while (!below.empty() && (highest->HasChildren() || !highest->Exists())) {
        const size_t slash = std::min(below.find('/'), below.size());
        highest = &(*highest)[below.substr(0, slash)];
        below.remove_prefix(std::min(slash + 1, below.size()));
    }
    const std::string place = path.substr(0, path.size() - below.size() - !below.empty());
    Data before = tree.At(place);
    orders.Leave(instance, place, tree);
    tree.Put(path, std::move(value));
    orders.Return(instance, place, tree);
    changed.push_back({instance, place, std::move(before)});
}

// What was stored at a place before some changes: they are undone from the last to the first.
Data World::Before(const std::vector<Former>& changed, const std::string& instance, const std::string& path) const {
    const auto isBelow = [](std::string_view node, std::string_view above) {
        return above.empty() || (node.starts_with(above) && (node.size() == above.size() || node[above.size()] == '/'));
    };
    const auto rest = [](const std::string& node, const std::string& above) {
        return node.size() == above.size() ? "" : node.substr(above.size() + !above.empty());
    };
    Data value = Tree(instance).At(path);
    for (const Former& former : std::views::reverse(changed)) {
        if (former.instance != instance) continue;
        if (isBelow(path, former.path)) {
            value = former.value.At(rest(path, former.path));
        } else if (isBelow(former.path, path)) {
            value.Put(rest(former.path, path), former.value);
        }
    }
    return value;
}

bool World::TryPut(const Visitor& visitor, const std::string& instance, const Data& put, Batch& batch) {
    const std::string& path = put["at"].Text();
    Attempt attempt = AttemptOf(visitor, instance);
    attempt.formerly = [&](const std::string& place) {
        const auto [known, isNew] = batch.before.try_emplace(place);
        if (isNew) known->second = Before(batch.changed, instance, place);
        return known->second;
    };
    const Data value = Stamped(put["is"], attempt.now);
    if (!Data::IsPath(path) || !value.Fits(path) || !Access::MayWrite(attempt, path, value)) return false;
    Change(instance, path, Access::Spared(attempt, path, value), batch.changed);
    for (Sequel& next : Access::Follows(attempt, path, value)) {
        Change(next.instance, next.path, std::move(next.value), batch.changed);
    }
    return true;
}

Data World::Write(Visitor& visitor, const Data& message) {
    const DataMap& puts = message["put"].Children();
    const std::string& instance = message["in"].Text();
    if (std::max(puts.size(), message["if"].Children().size()) > MostWrites(instance)) {
        return Refused("Too many writes at once");
    }
    if (message["together"].Exists()) return WriteTogether(visitor, message);
    const int64_t id = *message["id"].Whole();
    const bool knownAgain = visitor.KnownAgain() && Access::KnowsInstance(instance);
    if (knownAgain) {
        if (auto answer = memories.Recall(visitor.member, visitor.session, instance, id)) return std::move(*answer);
    }

    Data answer = Done();
    Batch batch;
    for (const auto& [number, put] : puts) {
        if (!TryPut(visitor, instance, put, batch)) answer.Put("refused/" + number, denied);
    }
    Finish(batch.changed);
    if (!batch.changed.empty()) answer.Put("step", store.Step());
    if (knownAgain) memories.Remember(visitor.member, visitor.session, instance, id, answer, SystemTime());
    return answer;
}

// Only writes that were done have to be remembered. One that was refused or late is checked anew when it is repeated.
Data World::WriteTogether(Visitor& visitor, const Data& message) {
    const int64_t id = *message["id"].Whole();
    if (visitor.KnownAgain() && store.WasAgreed(visitor.member, visitor.session, id)) return Done();

    const std::string& instance = message["in"].Text();
    Data late;
    bool holds = true;
    for (const auto& [number, read] : message["if"].Children()) {
        const std::string& path = read["at"].Text();
        if (!Access::MayRead(AttemptOf(visitor, instance), path)) return Refused(denied);
        const Data& now = Tree(instance).At(path);
        holds = holds && now == read["is"];
        late.Put("now/" + number, now);
    }
    if (!holds) {
        late.Put("late", true);
        return late.Size() > largestAnswer ? Refused(tooLarge) : late;
    }

    Batch batch;
    for (const auto& [number, put] : message["put"].Children()) {
        if (TryPut(visitor, instance, put, batch)) continue;
        std::vector<Former> undone;
        for (Former& former : std::views::reverse(batch.changed)) {
            Change(former.instance, former.path, std::move(former.value), undone);
        }
        return Refused(denied);
    }
    if (!batch.changed.empty() && visitor.KnownAgain()) {
        store.RememberAgreed(visitor.member, visitor.session, id, SystemTime());
    }
    Finish(batch.changed);
    Data answer = Done();
    if (!batch.changed.empty()) answer.Put("step", store.Step());
    return answer;
}

Data World::ReadNode(Visitor& visitor, const Data& message) {
    const std::string &instance = message["in"].Text(), &path = message["at"].Text();
    if (!Access::MayRead(AttemptOf(visitor, instance), path)) return Refused(denied);
    const Data& value = Tree(instance).At(path);
    if (value.Size() > largestAnswer) return Refused(tooLarge);
    Data answer = Done();
    answer.Put("is", value);
    return answer;
}

Data World::Find(Visitor& visitor, const Data& message) {
    const std::string &instance = message["in"].Text(), &path = message["at"].Text();
    if (!Access::MayRead(AttemptOf(visitor, instance), path)) return Refused(denied);
    const Orders::Question question{
        message["by"].Text(),    message["from"],
        message["to"],           message["first"].Whole(),
        message["last"].Whole(), std::clamp(message["start"].Decimal().value_or(0), 0.0, 1.0)};
    const auto children = orders.Search(instance, path, Tree(instance).At(path), question, largestAnswer);
    if (!children) return Refused("That list is not kept in such an order");
    Data found;
    for (const auto* child : *children) {
        Data entry;
        entry.Put("key", child->first);
        entry.Put("is", child->second);
        found.Put(std::to_string(found.Children().size()), std::move(entry));
    }
    if (found.Size() > largestAnswer) return Refused(tooLarge);
    Data answer = Done();
    answer.Put("found", std::move(found));
    return answer;
}

// --- Listeners ---

Data World::Listen(Visitor& visitor, const Data& message) {
    const std::string &instance = message["in"].Text(), &path = message["at"].Text();
    const void *who = visitor.guest.get(), *household = visitor.guest->Household();
    if (!Data::IsPath(path) || !Data().Fits(path)) return Refused(denied);
    const Access::Readers readers = Access::ReadersOf(instance, path, true);
    if (!readers(AttemptOf(visitor, instance))) return Refused(denied);
    const size_t own = watches.Size(who);
    if (own > watchesEach || (own > watchesAlways && watches.Size(household) > watchesTogether)) {
        return Refused("Too many listeners");
    }
    const Data& value = Tree(instance).At(path);
    if (value.Size() > largestAnswer) return Refused(tooLarge);
    const int64_t id = *message["id"].Whole();
    const bool children = message["children"].Flag().value_or(false);
    StopListening(visitor, id);
    watches.Add({instance, path, children}, {who, household, id, readers}, value);
    Data event;
    event.Put("on", id);
    event.Put(children ? "added" : "is", value.HasChildren() || !children ? value : Data());
    return event;
}

/// Also when the guest begins to listen somewhere else with the same id.
void World::StopListening(Visitor& visitor, int64_t id) {
    watches.Remove(visitor.guest.get(), id);
    std::erase_if(visitor.tellings, [](const Telling& telling) { return telling.watch && !telling.watch->place; });
}

/// Saves changes that will not be undone, and tells everybody who listens there. Of places that lie in each other, only
/// the topmost counts, and that once, however often it was changed.
void World::Finish(const std::vector<Former>& changed) {
    std::map<std::pair<std::string_view, std::string>, Data> before;  // what the file and the listeners still have
    for (const auto& [instance, path, value] : std::views::reverse(changed)) {
        const auto changedLater = [&, instance = std::string_view(instance)] {
            for (size_t end = path.find('/'); end != path.npos; end = path.find('/', end + 1)) {
                const auto above = before.find({instance, path.substr(0, end)});
                if (above == before.end()) continue;
                above->second.Put(std::string_view(path).substr(end + 1), value);
                return true;
            }
            return false;
        };
        if (changedLater()) continue;
        before.erase(before.lower_bound({instance, path + '/'}), before.lower_bound({instance, path + '0'}));
        before[{instance, path}] = value;
    }
    std::map<std::string_view, std::vector<Watches::Touched>> touched;
    for (const auto& [instance, path, value] : changed) {
        const auto topmost = before.extract({instance, path});
        if (!topmost) continue;
        const Data& now = Tree(instance).At(path);
        store.Change(instance, path, topmost.mapped(), now);
        touched[instance].push_back({path, topmost.mapped().HasChildren() || now.HasChildren()});
    }
    for (const auto& [instance, places] : touched) {
        watches.Note(std::string(instance), places, Tree(instance), [this](const auto& watch) {
            Visitor& visitor = visitors.at(watch->who);
            visitor.tellings.push_back({{}, watch});
            Join(visitor);
        });
    }
}

// --- The operator ---

Data World::Look(const std::string& instance, const std::string& path) {
    Data value;
    DoAndWait([&] { value = Tree(instance).At(path); });
    return value;
}

bool World::Put(const std::string& instance, const std::string& path, Data value) {
    return DoAndWait([&] { Obey({"set", instance, path, std::move(value)}); });
}

/// A setting that the operator removes has its default at once: without it, no game could read the others.
void World::TakeOrders() {
    store.TakeOrders([this](const Order& order) {
        Obey(order);
        std::vector<Former> changed;
        FillInSeed(changed);
        Finish(changed);
    });
}

void World::Obey(const Order& order) {
    const int64_t amount = order.value.Whole().value_or(0);
    if (order.what == "set" && !Data::IsPath(order.path)) {
        spdlog::warn("{} is not a valid path", Data(order.path).Json());
    } else if (order.what == "set") {
        std::vector<Former> changed;
        Change(order.instance, order.path, Stamped(order.value, Now()), changed);
        Finish(changed);
    } else if (!faults.obeyed) {
        spdlog::warn("\"{}\" is only for a world that was started for development", order.what);
    } else if (order.what == "closed") {
        faults.closed = amount != 0;
    } else if (order.what == "deaf") {
        faults.deaf = amount != 0;
    } else if (order.what == "delay") {
        faults.delay = amount;
    } else if (order.what == "shift") {
        faults.clockShift = amount * 1000;
    }
}
