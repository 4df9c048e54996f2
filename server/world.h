#pragma once

#include <atomic>
#include <condition_variable>
#include <deque>
#include <filesystem>
#include <functional>
#include <future>
#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <string_view>
#include <thread>
#include <vector>

#include "server/data.h"
#include "server/folder_lock.h"
#include "server/memories.h"
#include "server/orders.h"
#include "server/store.h"
#include "server/turns.h"
#include "server/watches.h"

struct Attempt;

/// A client, as the world sees it. Called on the world's thread.
class Guest {
public:
    virtual ~Guest() = default;
    virtual void Deliver(const Data& message) = 0;
    /// What is new where it listens.
    virtual void Hear(const News& news, int64_t listener) { Deliver(news.For(listener)); }
    /// Whether it can be told more news. Until then they wait.
    virtual bool MayHear() { return true; }
    /// Whether what it says may be done. Until then that waits.
    virtual bool MayAsk() { return true; }
    /// The world has nothing more to say to this one.
    virtual void Dismiss(const std::string& why) = 0;
    /// Who comes from one place takes turns there, and with everybody else as if they were one.
    virtual const void* Household() const { return this; }
    /// Whether somebody whom the world does not know yet may sign in with this one. Otherwise he waits until then.
    virtual bool MayOpenAccount() { return true; }
};

/// A shared world: several trees, who may change them, and everybody who listens. One player's own world is the same
/// with a single guest.
///
/// It runs on a thread of its own, in short steps: what was done in one is kept in the file before anybody hears of it.
/// Guests take turns, so that nobody waits for all that another one has said, or listens to. A guest's messages are
/// done in their order; events of a change come before the answer to who made it. Who cannot keep up hears how things
/// stand by then, but every line of a chat.
///
/// Messages, each with an "id" that the answer repeats:
///   greet    "session", "device"                   session: a secret of the client, so that a write sent twice after a
///                                                  broken connection is done once
///   signin   "provider", "secret", "name", "mail"  -> "account"
///   signout
///   write    "in", "put": {n: {"at", "is"}}        -> "refused": {n: why}; without "is": removes. At most
///                                                  `MostWrites`, done together or, after a failure, not at all
///            and "together", "if": {n: {"at", "is"}}  -> all or, "refused": why, nothing; and only while what was read
///                                                  still stands there, else "late" and "now": {n: what does}
///   read     "in", "at"                            -> "is" or "refused"
///   find     "in", "at", "by", "from", "to", "first", "last"  -> "found": {n: {"key", "is"}} or "refused"
///   listen   "in", "at", "children"                -> "refused", or "on": id with "is", or with "added" and "removed",
///                                                  now and after every change; the first one repeats the "id", and
///                                                  "again" comes with all children for who has missed some
///   forget
class World {
public:
    /// More than a game has to say at once to an instance, and few enough that others don't notice. A colony has some
    /// 550 values; where others read too, a write takes up to ten times as long.
    static constexpr size_t MostWrites(std::string_view instance) {
        const bool ofColonies = instance.starts_with("us") && instance != "us1";
        return ofColonies ? 700 : 100;
    }

    /// The folder must be there. Fails with one readable sentence when it is in use. A new world begins with the seed,
    /// and an older one gets what it lacks of it; empty: the game's own.
    explicit World(const std::filesystem::path& folder, std::string_view seed = {});
    ~World();

    // From any thread.
    void Enter(std::shared_ptr<Guest> guest);
    /// What a guest says is read when its turn comes, since that may take a while. Nothing: it is not worth an answer.
    using Unread = std::function<std::optional<Data>()>;
    void Receive(const std::shared_ptr<Guest>& guest, Unread message);
    void Receive(const std::shared_ptr<Guest>& guest, const Data& message) {
        Receive(guest, [message] { return message; });
    }
    void Leave(const std::shared_ptr<Guest>& guest);

    /// Milliseconds since 1970.
    int64_t Now() const;
    /// The disk did not take the last change, and still has no room. Until it has, guests are sent away.
    bool OutOfRoom() const;

    // --- The operator: no table stands in the way. From any thread but the world's; waits until it is kept. ---
    Data Look(const std::string& instance, const std::string& path);
    /// False when it could not be kept.
    bool Put(const std::string& instance, const std::string& path, Data value);

    /// What can go wrong on purpose, in tests and development.
    struct Faults {
        std::atomic<bool> obeyed = false;        ///< whether orders from the command line may play them
        std::atomic<bool> closed = false;        ///< everybody is sent away
        std::atomic<bool> deaf = false;          ///< what is sent gets lost
        std::atomic<int64_t> delay = 0;          ///< milliseconds that every answer and event waits
        std::atomic<int64_t> clockShift = 0;     ///< milliseconds
        std::atomic<int64_t> clockStandsAt = 0;  ///< milliseconds since 1970; 0: the clock runs
    } faults;

private:
    /// Something that a guest is told when its turn comes: an answer, or what is new at a place.
    struct Telling {
        Data answer;
        std::shared_ptr<Watches::Watch> watch;
    };
    struct Visitor {
        std::shared_ptr<Guest> guest;
        std::string session, device, member;
        bool lost = false;             // something it sent
        bool leaving = false;          // once all that it has said is done
        bool queued = false;           // in the line, or among those who wait
        bool answered = true;          // what was done last
        std::deque<Unread> said;       // and not done yet
        std::deque<Telling> tellings;  // in their order

        /// What its next turn is for.
        enum Turn { Nothing, Wait, Hear, Ask, Leave };
        Turn Next() const;
        /// What it says twice after a broken connection is done once.
        bool KnownAgain() const { return !session.empty() && !member.empty(); }
    };
    struct Letter {
        int64_t due;
        std::weak_ptr<Guest> to;
        Data message;
        std::shared_ptr<const News> news{};  // instead of the message
        int64_t listener = 0;
    };

    /// What a change has replaced, and where.
    struct Former {
        std::string instance, path;
        Data value;
    };

    void Do(std::function<void()> task);
    bool DoAndWait(const std::function<void()>& task);
    void Run();
    void Step(const std::vector<std::function<void()>>& taken);
    void TryTo(const std::function<void()>& task);
    void TakeTurns();
    double TakeTurn();  // seconds
    void Serve(const void* who);
    void Join(Visitor& visitor);
    void WakeWhoMayGoOn();
    void Tidy();
    void ForgetStrangers(std::vector<Former>& changed);
    void PlayFaults();
    void Recover();
    void SendLetters();
    void Obey(const Order& order);
    void Load();
    void Seed(std::string_view json);

    void Read(Visitor& visitor, const Data& message);
    Data Greet(Visitor& visitor, const Data& message);
    Data SignIn(Visitor& visitor, const Data& message);
    Data SignOut(Visitor& visitor, const Data& message);
    Data Write(Visitor& visitor, const Data& message);
    Data WriteTogether(Visitor& visitor, const Data& message);
    Data ReadNode(Visitor& visitor, const Data& message);
    Data Find(Visitor& visitor, const Data& message);
    Data Listen(Visitor& visitor, const Data& message);

    Attempt AttemptOf(const Visitor& visitor, std::string_view instance) const;
    const Data& Tree(std::string_view instance) const;
    Former Change(const std::string& instance, const std::string& path, Data value);
    Data Before(const std::vector<Former>& changed, const std::string& instance, const std::string& path) const;
    /// What one message writes.
    struct Batch {
        std::vector<Former> changed;
        std::map<std::string, Data> before;  // what stood where somebody has asked: each write may ask again
    };
    bool TryPut(const Visitor& visitor, const std::string& instance, const Data& put, Batch& batch);
    void TellListeners(const std::vector<Former>& changed);
    void Tell(Visitor& visitor);

    std::filesystem::path folder;
    FolderLock lock;
    Store store;
    std::map<std::string, Data, std::less<>> trees;
    Orders orders;
    std::map<const void*, Visitor> visitors;
    Turns line;                        // of visitors with something to say or to hear; gone ones may still stand there
    std::vector<const void*> waiting;  // those who may not yet
    Memories memories;
    Watches watches;
    std::deque<Letter> letters;
    size_t toSay = 0;                                         // bytes of letters since the last step
    std::vector<std::shared_ptr<std::promise<bool>>> hoping;  // that this step will be kept
    std::atomic<bool> outOfRoom = false;
    bool anythingLost = false;  // that somebody sent
    int64_t tidied = 0;         // milliseconds since 1970
    size_t corner = 0;          // of the world, to be tidied next
    std::string lastMember;     // who was looked at then; a digest

    std::mutex mutex;
    std::condition_variable wake;
    std::vector<std::function<void()>> tasks;
    bool ending = false;
    std::thread thread;
};
