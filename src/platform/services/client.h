#pragma once

#include <chrono>
#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

#include "platform/services/database.h"

/// Messages that arrived on other threads and wait for the next frame.
class Inbox {
public:
    /// Messages from the server, and {"way": "open"} and {"way": "closed"} from the connection itself.
    void Add(Data message);
    std::deque<Data> Take();

    /// One more message is expected: an answer, or the "open" of the connection.
    void Expect();
    /// Whether an answer is on its way. One that is long overdue was lost and does not count.
    bool Expecting();

private:
    std::mutex mutex;
    std::deque<Data> messages;
    int expected = 0;
    bool closed = false;
    std::chrono::steady_clock::time_point moved;
};

/// A connection to a world: to the player's own in this process, or to a shared one over the network.
class Way {
public:
    virtual ~Way() = default;
    virtual void Send(const Data& message) = 0;
};

/// The game's side of the connection to one world: sends messages in their order, hands out the answers, and repeats
/// what was unanswered when the connection broke. The game uses it through DataNode.
class Client : public HandlerHome {
public:
    using Open = std::function<std::unique_ptr<Way>(const std::shared_ptr<Inbox>&)>;
    explicit Client(Open open);
    /// The client for a world: "local" is the world that the game was started in, any other is "HOST:PORT".
    static Client& For(const std::string& world);

    void Write(const std::string& instance, const std::string& path, Data value);
    Answer<Ended> WriteAndWait(const std::string& instance, const std::string& path, Data value);
    void DropPendingWrites(const std::string& instance);
    /// Any other message that gets one answer. It is repeated on each new connection until the answer comes.
    void Ask(Data message, std::function<void(const Data& answer)> then);
    /// See Database.
    Answer<Ended> Agree(std::vector<DataNode> places, Database::Decide decide);
    /// Sets the sign-in message, which is sent first on every new connection; empty: not signed in.
    void IntroduceAs(Data signIn) { introduction = std::move(signIn); }
    const Data& Introduction() const { return introduction; }

    struct Hearing {
        Data message;
        bool owned;
        Ref<Living> owner;
        std::function<void(const Data& event)> hear;
    };
    int Listen(Hearing hearing);
    void Forget(int id);

    void DeliverAnswers();
    void EndOfFrame();
    bool Busy() const { return inbox->Expecting(); }
    bool Connected() const { return connected; }
    void SetOffline(bool off);
    /// Everything from the server arrives this many seconds later.
    void SetLag(double seconds) { lag = seconds; }
    /// True once after an earlier state of the world was put back: what this client has written last is lost.
    bool WasRestored() { return std::exchange(restored, false); }

private:
    struct Put {
        std::string path;
        Data value;
        std::vector<Answer<Ended>> waiting;
    };
    /// A message that the server has to answer: a write, or one of another kind.
    struct Request {
        std::string instance;
        std::vector<Put> puts;
        Data message;
        std::function<void(const Data& answer)> then;
    };

    void Connect();
    void HangUp();
    void Greet();
    void GoOn();
    void Hear(const Data& message);
    void Say(Data message, int64_t id);
    void Send(Request request);
    void SendBatch(const std::string& instance, std::vector<Put> puts);
    void Finish(const Request& request, const Data& answer);
    void GiveUpAll();
    void ForgetOrphans();
    static void Add(std::vector<Put>& batch, Put put);
    static Data MessageOf(const Request& request);

    Open open;
    std::shared_ptr<Inbox> inbox = std::make_shared<Inbox>();  // a new one per connection drops late messages
    std::unique_ptr<Way> way;
    std::string session;
    Data introduction;
    bool connected = false, offline = false;
    int greetings = 0;     // without an answer yet
    std::string lastStep;  // of the world's history, in which the last write was done
    bool restored = false;
    struct Late {
        double due;  // on OutsideClock::Steady
        Data message;
    };
    std::deque<Late> late;  // messages that have arrived, but only count once they are due
    double lag = 0;
    std::chrono::steady_clock::time_point nextTry;

    int64_t lastId = 0;
    std::map<std::string, std::vector<Put>> batches;  // by instance: unawaited writes, and offline all writes
    std::vector<Request> asked;                       // since the last frame ended, or while offline
    std::map<int64_t, Request> sent;                  // and not answered yet
    std::map<int, Hearing> hearings;
    std::vector<std::pair<Answer<Ended>, Ended>> due;  // answers that have to wait for the next frame
};
