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
#include "server/paces.h"
#include "server/store.h"
#include "server/turns.h"
#include "server/watches.h"

struct Attempt;

/// A client, as the world sees it. Called on the world's thread.
class Guest {
public:
    virtual ~Guest() = default;
    virtual void Deliver(const Data& message) = 0;
    /// Tells it what is new at a place where it listens.
    virtual void Hear(const News& news, int64_t listener) { Deliver(news.For(listener)); }
    /// Whether it can take more news now. Otherwise the news waits.
    virtual bool MayHear() { return true; }
    /// Whether its next message may be handled now. Otherwise the message waits.
    virtual bool MayAsk() { return true; }
    /// Called when the world disconnects it.
    virtual void Dismiss(const std::string& why) = 0;
    /// Guests from the same address share a household. They take turns among themselves, and all together count as one
    /// guest against the others.
    virtual const void* Household() const { return this; }
    /// Whether a new account may be created for this guest now. Otherwise its sign-in waits.
    virtual bool MayOpenAccount() { return true; }
};

/// A shared world: several trees of data, the rules for who may change them, and everybody who listens. A player who
/// plays alone has a world with a single guest.
///
/// It runs on a thread of its own, in short steps. The changes of a step are saved in the file before anybody hears of
/// them. Guests take turns, so that nobody waits for everything that another guest has said or listens to. A guest's
/// messages to an instance are handled in their order, and a guest gets the events of its own change before the answer.
/// Any other answer, which may be long, doesn't wait for news. A slow client gets only the latest value, but every chat
/// message.
///
/// Messages, each with an "id" that the answer repeats:
///   greet    "session", "device"                   session: a secret of the client, so that a write sent twice after a
///                                                  broken connection is done once
///            and "step"                            of the client's last write -> "restored" if the world hasn't seen
///                                                  that step, because an earlier state of it was put back
///   signin   "provider", "secret", "name", "mail"  -> "account"
///   signout
///   write    "in", "put": {n: {"at", "is"}}        -> "refused": {n: why}, and the "step" of the world's history in
///                                                  which the others are done; without "is": removes. At most
///                                                  `MostWrites`; if they can't be saved, none of them is done
///            and "together", "if": {n: {"at", "is"}}  -> all are done, or none and "refused": why. If a value in "if"
///                                                  isn't current any more: none, "late" and "now": {n: value}
///   read     "in", "at"                            -> "is" or "refused"
///   find     "in", "at", "by", "from", "to", "first", "last", "start"  -> "found": {n: {"key", "is"}} or "refused"
///   listen   "in", "at", "children"                -> "refused", or "on": id with "is", or with "added" and "removed",
///                                                  now and after every change; the first one repeats the "id", and
///                                                  "again" comes with all children if the client has missed some
///   forget
class World {
public:
    /// More than a game ever writes to an instance at once, and few enough that others don't notice. A colony has some
    /// 550 values. In instances that others read too, a write takes up to ten times as long.
    static constexpr size_t MostWrites(std::string_view instance) {
        const bool ofColonies = instance.starts_with("us") && instance != "us1";
        return ofColonies ? 700 : 100;
    }

    /// The folder must exist. If it is in use, this throws an error with one readable sentence. A new world begins with
    /// the seed, and an older one gets whatever it lacks of the seed. An empty `seed` stands for the game's own.
    explicit World(const std::filesystem::path& folder, std::string_view seed = {});
    ~World();

    // From any thread.
    void Enter(std::shared_ptr<Guest> guest);
    /// Reads a guest's message. It is called when the guest's turn comes, since reading may take a while. Empty if the
    /// message is to be ignored.
    using Unread = std::function<std::optional<Data>()>;
    void Receive(const std::shared_ptr<Guest>& guest, Unread message);
    void Receive(const std::shared_ptr<Guest>& guest, const Data& message) {
        Receive(guest, [message] { return message; });
    }
    void Leave(const std::shared_ptr<Guest>& guest);

    /// Milliseconds since 1970.
    int64_t Now() const;
    /// The last change couldn't be saved because the disk was full or somebody had deleted the world's file, and that
    /// is still so. Meanwhile, new guests are sent away.
    bool OutOfRoom() const;

    // --- For the operator, without any checks of rights. From any thread but the world's; waits until it is saved. ---
    Data Look(const std::string& instance, const std::string& path);
    /// False if it couldn't be saved.
    bool Put(const std::string& instance, const std::string& path, Data value);

    /// Faults that tests and developers can simulate.
    struct Faults {
        std::atomic<bool> obeyed = false;        ///< whether commands of the operator may simulate them
        std::atomic<bool> closed = false;        ///< everybody is disconnected
        std::atomic<bool> deaf = false;          ///< what guests send gets lost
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
    /// Messages to one instance. The first one waits because the player has sent too many of its kind (see Paces), and
    /// the others wait behind it.
    struct Queue {
        std::deque<Unread> said;
        std::shared_ptr<Allowance> owed;
    };
    struct Visitor {
        std::shared_ptr<Guest> guest;
        std::string session, device, member;
        bool lost = false;                               // one of its messages got lost, so it must reconnect
        bool leaving = false;                            // disconnected; stays until its messages are done
        bool queued = false;                             // in `turns` or in `waiting`
        bool answered = true;                            // false while the answer to its last message waits
        bool signingOut = false;                         // as soon as `held` is done
        std::deque<Unread> said;                         // messages that are not done yet
        std::map<std::string, Queue, std::less<>> held;  // by instance; came before those in `said`
        std::deque<Telling> tellings;                    // in their order

        /// What its next turn is for.
        enum Turn { Nothing, Wait, Hear, Ask, Leave };
        Turn Next() const;
        /// The instance whose held messages may go on; null if there is none.
        const std::string* MayGoOn() const;
        /// Whether a write that it sends again after a broken connection can be recognised.
        bool KnownAgain() const { return !session.empty() && !member.empty(); }
    };
    struct Letter {
        int64_t due;
        std::weak_ptr<Guest> to;
        Data message;
        std::shared_ptr<const News> news{};  // instead of the message
        int64_t listener = 0;
    };

    /// The value that a change has replaced, and its place.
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
    int64_t Due() const;
    void SendLetters();
    void TakeOrders();
    void Obey(const Order& order);
    void Load();
    void Seed(std::string_view json);
    void FillInSeed(std::vector<Former>& changed);

    void Ask(Visitor& visitor);
    bool Hold(Visitor& visitor, const Data& message, const Unread& unread, bool again);
    bool Read(Visitor& visitor, const Data& message);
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
    void Change(const std::string& instance, const std::string& path, Data value, std::vector<Former>& changed);
    Data Before(const std::vector<Former>& changed, const std::string& instance, const std::string& path) const;
    /// The writes of one message.
    struct Batch {
        std::vector<Former> changed;
        std::map<std::string, Data> before;  // earlier values, since each write may ask for them again
    };
    bool TryPut(const Visitor& visitor, const std::string& instance, const Data& put, Batch& batch);
    void StopListening(Visitor& visitor, int64_t id);
    void Finish(const std::vector<Former>& changed);
    void Tell(const Visitor& visitor, Data answer);
    void TellNext(Visitor& visitor);

    std::filesystem::path folder;
    FolderLock lock;
    Store store;
    Data seed;  // what each world has at least
    Store::Trees trees;
    Orders orders;
    std::map<const void*, Visitor> visitors;
    Turns turns;                       // visitors with something to say or to hear; some may have left by now
    std::vector<const void*> waiting;  // visitors that may not go on yet
    Memories memories;
    Paces paces;
    Watches watches;
    std::deque<Letter> letters;
    size_t toSay = 0;                                         // bytes of letters in this step
    std::vector<std::shared_ptr<std::promise<bool>>> hoping;  // callers that wait until this step is saved
    std::atomic<bool> outOfRoom = false;
    bool anythingLost = false;  // whether any visitor is `lost`
    std::chrono::steady_clock::time_point nextTidying;
    size_t corner = 0;       // the part of the world to tidy next (see Access::Abandoned)
    std::string lastMember;  // the digest of the member who was checked last

    std::mutex mutex;
    std::condition_variable wake;
    std::vector<std::function<void()>> tasks;
    bool ending = false;
    std::thread thread;
};
