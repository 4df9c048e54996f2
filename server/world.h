#pragma once

#include <atomic>
#include <condition_variable>
#include <deque>
#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <string_view>
#include <thread>
#include <vector>

#include "server/data.h"
#include "server/folder_lock.h"
#include "server/store.h"
#include "server/watches.h"

struct Attempt;

/// A client, as the world sees it. Called on the world's thread.
class Guest {
public:
    virtual ~Guest() = default;
    virtual void Deliver(const Data& message) = 0;
    /// The world has nothing more to say to this one.
    virtual void Dismiss(const std::string& why) = 0;
};

/// A shared world: several trees, who may change them, and everybody who listens. One player's own world is the same
/// with a single guest.
///
/// It runs on a thread of its own. What has arrived meanwhile is done in one step and kept in the file before anybody
/// hears of it. A guest's messages are done in their order; events of a change come before the answer to who made it.
///
/// Messages, each with an "id" that the answer repeats:
///   greet    "session", "device"                   session: a secret of the client, so that a write sent twice after a
///                                                  broken connection is done once
///   signin   "provider", "secret", "name", "mail"  -> "account"
///   signout
///   write    "in", "put": {n: {"at", "is"}}        -> "refused": {n: why}; without "is": removes
///   read     "in", "at"                            -> "is" or "refused"
///   find     "in", "at", "by", "from", "to", "first", "last"  -> "found": {n: {"key", "is"}} or "refused"
///   listen   "in", "at", "children"                -> "refused", or "on": id with "is", or with "added" and "removed",
///                                                  now and after every change; the first one repeats the "id"
///   forget
class World {
public:
    /// The folder must be there. Fails with one readable sentence when it is in use.
    explicit World(const std::filesystem::path& folder);
    ~World();

    // From any thread.
    void Enter(std::shared_ptr<Guest> guest);
    void Receive(const std::shared_ptr<Guest>& guest, Data message);
    void Leave(const std::shared_ptr<Guest>& guest);

    /// Milliseconds since 1970.
    int64_t Now() const;

    // --- The operator: no table stands in the way. From any thread but the world's; waits until it is done. ---
    Data Look(const std::string& instance, const std::string& path);
    void Put(const std::string& instance, const std::string& path, Data value);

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
        int newMembers = 0;
        bool lost = false;  // something it sent
    };
    /// What a client has written, in case it asks again. It counts its messages up.
    struct Memory {
        int64_t done = 0;                  ///< the latest one
        std::map<int64_t, Data> refusals;  ///< the latest answers that were not simply "done"
        size_t size = 0;                   ///< of these
        int64_t used = 0;
    };
    struct Letter {
        int64_t due;
        std::weak_ptr<Guest> to;
        Data message;
    };

    void Do(std::function<void()> task);
    void DoAndWait(const std::function<void()>& task);
    void Run();
    void Step(const std::vector<std::function<void()>>& taken);
    void TryTo(const std::function<void()>& task);
    void PlayFaults();
    void Recover();
    void SendLetters();
    void Obey(const Order& order);
    void Seed();

    void Read(Visitor& visitor, const Data& message);
    void Answer(Visitor& visitor, Data message);
    Data Greet(Visitor& visitor, const Data& message);
    Data SignIn(Visitor& visitor, const Data& message);
    Data SignOut(Visitor& visitor, const Data& message);
    Data Write(Visitor& visitor, const Data& message);
    Data ReadNode(Visitor& visitor, const Data& message);
    Data Find(Visitor& visitor, const Data& message);
    Data Listen(Visitor& visitor, const Data& message);

    Attempt AttemptOf(const Visitor& visitor, std::string_view instance) const;
    const Data& Tree(std::string_view instance) const;
    void Change(const std::string& instance, const std::string& path, Data value);
    void TellListeners(const std::string& instance, const std::vector<std::string>& paths);
    void Tell(Watch& watch, bool first);

    FolderLock lock;
    Store store;
    std::map<std::string, Data, std::less<>> trees;
    std::map<const void*, Visitor> visitors;
    std::map<std::string, Memory> memories;  // by session
    Watches watches;
    std::deque<Letter> letters;

    std::mutex mutex;
    std::condition_variable wake;
    std::vector<std::function<void()>> tasks;
    bool ending = false;
    std::thread thread;
};
