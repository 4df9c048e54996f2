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
    /// The world has nothing more to say to this one.
    virtual void Dismiss(const std::string& why) = 0;
    /// Who comes from one place takes turns there, and with everybody else as if they were one.
    virtual const void* Household() const { return this; }
    /// Whether somebody whom the world does not know yet may sign in with this one.
    virtual bool MayOpenAccount() { return true; }
};

/// A shared world: several trees, who may change them, and everybody who listens. One player's own world is the same
/// with a single guest.
///
/// It runs on a thread of its own, in short steps: what was done in one is kept in the file before anybody hears of it.
/// Guests take turns, so that nobody waits for all that another one has said. A guest's messages are done in their
/// order; events of a change come before the answer to who made it.
///
/// Messages, each with an "id" that the answer repeats:
///   greet    "session", "device"                   session: a secret of the client, so that a write sent twice after a
///                                                  broken connection is done once
///   signin   "provider", "secret", "name", "mail"  -> "account"
///   signout
///   write    "in", "put": {n: {"at", "is"}}        -> "refused": {n: why}; without "is": removes. At most
///   `mostWrites`,
///                                                  done together or, after a failure, not at all
///            and "together", "if": {n: {"at", "is"}}  -> all or, "refused": why, nothing; and only while what was read
///                                                  still stands there, else "late" and "now": {n: what does}
///   read     "in", "at"                            -> "is" or "refused"
///   find     "in", "at", "by", "from", "to", "first", "last"  -> "found": {n: {"key", "is"}} or "refused"
///   listen   "in", "at", "children"                -> "refused", or "on": id with "is", or with "added" and "removed",
///                                                  now and after every change; the first one repeats the "id"
///   forget
class World {
public:
    /// Three times what a whole colony has, and few enough that others don't notice.
    static constexpr size_t mostWrites = 2000;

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
    struct Visitor {
        std::shared_ptr<Guest> guest;
        std::string session, device, member;
        bool lost = false;        // something it sent
        std::deque<Unread> said;  // and not done yet
        bool leaving = false;     // once all of that is done

        /// What it says twice after a broken connection is done once.
        bool KnownAgain() const { return !session.empty() && !member.empty(); }
    };
    struct Letter {
        int64_t due;
        std::weak_ptr<Guest> to;
        Data message;
    };

    void Do(std::function<void()> task);
    bool DoAndWait(const std::function<void()>& task);
    void Run();
    void Step(const std::vector<std::function<void()>>& taken);
    void TryTo(const std::function<void()>& task);
    void TakeTurns();
    double TakeTurn();  // seconds
    void Serve(const void* who);
    void PlayFaults();
    void Recover();
    void SendLetters();
    void Obey(const Order& order);
    void Load();
    void Seed(std::string_view json);

    void Read(Visitor& visitor, const Data& message);
    void Answer(Visitor& visitor, Data message);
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
    /// What a change has replaced, and where.
    struct Former {
        std::string path;
        Data value;
    };
    Former Change(const std::string& instance, const std::string& path, Data value);
    Data Before(const std::vector<Former>& changed, const std::string& instance, const std::string& path) const;
    bool TryPut(const Visitor& visitor, const std::string& instance, const Data& put, std::vector<Former>& changed);
    void TellListeners(const std::string& instance, const std::vector<Former>& changed);
    void Tell(Watched& place);

    std::filesystem::path folder;
    FolderLock lock;
    Store store;
    std::map<std::string, Data, std::less<>> trees;
    Orders orders;
    std::map<const void*, Visitor> visitors;
    Turns line;  // of visitors who have said something; gone ones may still stand there
    Memories memories;
    Watches watches;
    std::deque<Letter> letters;
    size_t toSay = 0;                                         // bytes of letters since the last step
    std::vector<std::shared_ptr<std::promise<bool>>> hoping;  // that this step will be kept
    std::atomic<bool> outOfRoom = false;

    std::mutex mutex;
    std::condition_variable wake;
    std::vector<std::function<void()>> tasks;
    bool ending = false;
    std::thread thread;
};
