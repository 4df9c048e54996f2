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

/// What has come in on other threads and waits for the next frame.
class Inbox {
public:
    /// Messages of the world, and from the way to it {"way": "open"} and {"way": "closed"}.
    void Add(Data message);
    std::deque<Data> Take();

    /// An answer, or the opening of the way.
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

/// The way to a world: to the player's own one in this process, or to a shared one over the network.
class Way {
public:
    virtual ~Way() = default;
    virtual void Send(const Data& message) = 0;
};

/// What the game has to say to one world, in which order, and what it waits for. DataNode is its face.
class Client : public HandlerHome {
public:
    using Open = std::function<std::unique_ptr<Way>(const std::shared_ptr<Inbox>&)>;
    explicit Client(Open open);
    /// The one for a world: "local" for that in which the game was started, else "HOST:PORT".
    static Client& For(const std::string& world);

    void Write(const std::string& instance, const std::string& path, Data value);
    Answer<Ended> WriteAndWait(const std::string& instance, const std::string& path, Data value);
    void DropPendingWrites(const std::string& instance);
    /// Anything else that is answered once; asked again on a new connection until it is.
    void Ask(Data message, std::function<void(const Data& answer)> then);
    /// See Database.
    Answer<Ended> Agree(std::vector<DataNode> places, Database::Decide decide);
    /// Said first on every new connection; nothing to stay a stranger.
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
    void SetOffline(bool off);

private:
    struct Put {
        std::string path;
        Data value;
        std::vector<Answer<Ended>> waiting;
    };
    /// Something that the world has to answer: a write, or a message of another kind.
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
    void ForgetOrphans();
    static void Add(std::vector<Put>& batch, Put put);
    static Data MessageOf(const Request& request);

    Open open;
    std::shared_ptr<Inbox> inbox = std::make_shared<Inbox>();  // of this connection; late news of an older one are lost
    std::unique_ptr<Way> way;
    std::string session;
    Data introduction;
    bool connected = false, offline = false;
    int greetings = 0;  // without an answer yet
    std::chrono::steady_clock::time_point nextTry;

    int64_t lastId = 0;
    std::map<std::string, std::vector<Put>> batches;  // by instance: unawaited writes, and offline all writes
    std::vector<Request> asked;                       // since the last frame ended, or while offline
    std::map<int64_t, Request> sent;                  // and not answered yet
    std::map<int, Hearing> hearings;
    std::vector<std::pair<Answer<Ended>, Ended>> due;  // answers that have to wait for the next frame
};
