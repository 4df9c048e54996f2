#include "platform/services/client.h"

#include <spdlog/spdlog.h>

#include "platform/services/device.h"
#include "platform/services/outside_clock.h"
#include "platform/services/services.h"
#include "platform/stage/digest.h"
#include "server/world.h"

namespace {

using SteadyClock = std::chrono::steady_clock;
constexpr std::chrono::seconds betweenTries(1), overdue(5);
constexpr size_t longestBatch = 1 << 17;  // bytes, well below what a server takes in one message

Ended Refusal(const Data& why) { return {Ended::Refused, why.Text()}; }

Data Standing(const std::string& path, const Data& value) {
    Data standing;
    standing.Put("at", path);
    standing.Put("is", value);
    return standing;
}

/// A message with changes that the server makes only if the places still have the values `now`. Empty if a place is
/// invalid or in another instance, or if there is too much to write at once.
std::optional<Data> Agreement(const std::vector<DataNode>& places, const std::vector<Data>& now,
                              const std::vector<Put>& puts) {
    const std::string& instance = (places.empty() ? puts.front().at : places.front()).Instance();
    Data message;
    message.Put("do", "write");
    message.Put("in", instance);
    message.Put("together", true);
    bool possible = true;
    const auto add = [&](const std::string& list, size_t number, const DataNode& at, const Data& value) {
        possible = possible && at.Valid() && at.Instance() == instance && value.Fits(at.Path());
        message.Put(list + std::to_string(number), Standing(at.Path(), value));
    };
    for (size_t i = 0; i < places.size(); ++i) add("if/", i, places[i], now[i]);
    for (size_t i = 0; i < puts.size(); ++i) add("put/", i, puts[i].at, puts[i].value);
    return possible && message.Size() <= longestBatch ? std::optional(message) : std::nullopt;
}

struct OpenAgreement {
    inline static int all = 0;
    OpenAgreement() { ++all; }
    ~OpenAgreement() { --all; }
    OpenAgreement(const OpenAgreement&) = delete;
};

}  // namespace

// --- Inbox ---

void Inbox::Add(Data message) {
    const std::lock_guard held(mutex);
    const std::string& way = message["way"].Text();
    if (message["id"].Exists() || way == "open") --expected;
    if (way == "closed") closed = true;
    moved = SteadyClock::now();
    messages.push_back(std::move(message));
}

std::deque<Data> Inbox::Take() {
    const std::lock_guard held(mutex);
    return std::exchange(messages, {});
}

void Inbox::Expect() {
    const std::lock_guard held(mutex);
    ++expected;
    moved = SteadyClock::now();
}

bool Inbox::Expecting() {
    const std::lock_guard held(mutex);
    return expected > 0 && !closed && SteadyClock::now() - moved < overdue;
}

// --- The connection ---

Client::Client(Open open) : open(std::move(open)), session(RandomHex(16)) {}

void Client::Connect() {
    nextTry = SteadyClock::now() + betweenTries;
    inbox = std::make_shared<Inbox>();
    late.clear();
    inbox->Expect();
    way = open(inbox);
    if (!way) inbox = std::make_shared<Inbox>();
}

void Client::SetOffline(bool off) {
    offline = off;
    nextTry = {};
    if (off) HangUp();
}

void Client::HangUp() {
    connected = false;
    greetings = 0;
    way = nullptr;
    inbox = std::make_shared<Inbox>();
    late.clear();
}

void Client::Say(Data message, int64_t id) {
    message.Put("id", id);
    inbox->Expect();
    way->Send(message);
}

// Sends the greeting and any sign-in message. Everything else waits for their answers: before the sign-in the server
// takes no long messages.
void Client::Greet() {
    Data greeting;
    greeting.Put("do", "greet");
    greeting.Put("session", session);
    greeting.Put("device", Device::Id());
    greeting.Put("step", lastStep);
    Say(std::move(greeting), 0);
    greetings = 1;
    if (!introduction.Exists()) return;
    Say(introduction, 0);
    ++greetings;
}

// Repeats all unanswered messages in their order, then all listeners; the server knows which writes it has made.
void Client::GoOn() {
    connected = true;
    for (const auto& [id, request] : sent) Say(MessageOf(request), id);
    for (const auto& [id, hearing] : hearings) Say(hearing.message, id);
}

void Client::DeliverAnswers() {
    for (const auto& [answer, ended] : std::exchange(due, {})) answer.Give(ended);
    ForgetOrphans();
    if (!way && !offline && SteadyClock::now() >= nextTry) Connect();
    const double now = OutsideClock::Steady();
    for (Data& message : inbox->Take()) late.push_back({now + lag, std::move(message)});
    while (!late.empty() && late.front().due <= now) {  // a broken connection takes the rest with it
        const Data message = std::move(late.front().message);
        late.pop_front();
        try {
            Hear(message);
        } catch (...) {
            LogHandlerError("An answer from outside");
        }
    }
}

void Client::Hear(const Data& message) {
    const std::string& news = message["way"].Text();
    if (news == "open") return Greet();
    if (news == "closed") return HangUp();
    if (const auto on = message["on"].Whole()) {
        const auto hearing = hearings.find(static_cast<int>(*on));
        if (hearing == hearings.end()) return;
        const auto hear = hearing->second.hear;  // the listener may detach itself
        return hear(message);
    }
    const int64_t id = message["id"].Whole().value_or(-1);
    if (!message["step"].Text().empty()) lastStep = message["step"].Text();
    if (message["restored"].Exists()) GiveUpAll();
    if (id == 0) {
        if (--greetings == 0) GoOn();
    } else if (const auto request = sent.find(id); request != sent.end()) {
        const Request answered = std::move(request->second);
        sent.erase(request);
        Finish(answered, message);
    } else if (hearings.erase(static_cast<int>(id))) {
        spdlog::warn("Listening was refused: {}", message["refused"].Text());
    }
}

void Client::Finish(const Request& request, const Data& answer) {
    if (request.then) return request.then(answer);
    for (size_t i = 0; i < request.puts.size(); ++i) {
        const Put& put = request.puts[i];
        const Data& refusals = answer["refused"];
        const Data& refused = refusals.IsText() ? refusals : refusals[std::to_string(i)];
        if (refused.Exists() && put.waiting.empty()) {
            spdlog::warn("{} {} is not written: {}", request.instance, put.path, refused.Text());
        }
        for (const auto& waiting : put.waiting) waiting.Give(refused.Exists() ? Refusal(refused) : Ended());
    }
}

// What still waits was meant for a later state of the world. Written to an earlier one, it would pay for things that
// were never bought, or undo what another device has played.
void Client::GiveUpAll() {
    restored = true;
    lastStep.clear();
    std::vector<Request> given = std::exchange(asked, {});
    for (auto& [id, request] : std::exchange(sent, {})) given.push_back(std::move(request));
    for (auto& [instance, puts] : std::exchange(batches, {})) given.push_back({instance, std::move(puts), {}, {}});
    Data refusal;
    refusal.Put("refused", "An earlier state of the world was put back");
    for (const Request& request : given) Finish(request, refusal);
}

// --- Writing and asking ---

// Only the last value of a place is sent. Callers that wait for an earlier one get the result of the last.
void Client::Add(std::vector<Put>& batch, Put put) {
    const auto earlier = std::ranges::find(batch, put.path, &Put::path);
    if (earlier != batch.end()) {
        put.waiting.insert(put.waiting.begin(), earlier->waiting.begin(), earlier->waiting.end());
        batch.erase(earlier);
    }
    batch.push_back(std::move(put));
}

void Client::Write(const std::string& instance, const std::string& path, Data value) {
    Add(batches[instance], {path, std::move(value), {}});
}

Answer<Ended> Client::WriteAndWait(const std::string& instance, const std::string& path, Data value) {
    Answer<Ended> answer;
    asked.push_back({instance, {{path, std::move(value), {answer}}}, {}, {}});
    return answer;
}

void Client::Ask(Data message, std::function<void(const Data&)> then) {
    asked.push_back({{}, {}, std::move(message), std::move(then)});
}

bool Services::Agreeing() { return OpenAgreement::all > 0; }

Answer<Ended> Client::Agree(std::vector<DataNode> places, Database::Decide decide) {
    if (!connected) co_return Ended{Ended::Failed, "No connection"};
    const OpenAgreement open;
    std::vector<Data> now(places.size());
    std::vector<::Put> puts;  // empty at first: that message only asks for the current values
    bool known = places.empty();
    constexpr int tries = 20;  // another player may change a place all the time
    for (int i = 0; i < tries; ++i) {
        if (known) puts = decide(now);
        if (known && puts.empty()) co_return Ended{Ended::Cancelled, "Given up"};
        const std::optional<Data> message = Agreement(places, now, puts);
        if (!message) co_return Ended{Ended::Failed, "No such place, or too much at once"};
        Answer<Data> asked;
        Ask(*message, [asked](const Data& answer) { asked.Give(answer); });
        const Data answer = co_await asked;
        if (answer["refused"].Exists()) co_return Refusal(answer["refused"]);
        const bool late = answer["late"].Exists();
        if (known && !late) co_return Ended();
        for (size_t place = 0; place < now.size(); ++place) now[place] = answer["now"][std::to_string(place)];
        known = true;
    }
    co_return Ended{Ended::Failed, "Others keep changing it"};
}

void Client::EndOfFrame() {
    if (connected) {
        for (auto& [instance, puts] : std::exchange(batches, {})) SendBatch(instance, std::move(puts));
        for (Request& request : std::exchange(asked, {})) Send(std::move(request));
        return;
    }
    for (Request& request : asked) {
        for (Put& put : request.puts) Add(batches[request.instance], std::move(put));
    }
    std::erase_if(asked, [](const Request& request) { return !request.puts.empty(); });
}

// All writes of a colony fit into one message. If there were ever more, they would arrive in several.
void Client::SendBatch(const std::string& instance, std::vector<Put> puts) {
    Request batch{instance, {}, {}, {}};
    size_t size = 0;
    for (Put& put : puts) {
        size += put.path.size() + put.value.Size();
        if (batch.puts.size() == World::MostWrites(instance) || (size > longestBatch && !batch.puts.empty())) {
            Send(std::exchange(batch, {instance, {}, {}, {}}));
            size = put.path.size() + put.value.Size();
        }
        batch.puts.push_back(std::move(put));
    }
    Send(std::move(batch));
}

void Client::Send(Request request) {
    const int64_t id = ++lastId;
    Say(MessageOf(request), id);
    sent.emplace(id, std::move(request));
}

Data Client::MessageOf(const Request& request) {
    if (request.then) return request.message;
    Data message;
    message.Put("do", "write");
    message.Put("in", request.instance);
    for (size_t i = 0; i < request.puts.size(); ++i) {
        message.Put("put/" + std::to_string(i), Standing(request.puts[i].path, request.puts[i].value));
    }
    return message;
}

void Client::DropPendingWrites(const std::string& instance) {
    const auto drop = [&](const std::vector<Put>& puts) {
        for (const Put& put : puts) {
            for (const auto& waiting : put.waiting) due.emplace_back(waiting, Ended{Ended::Failed, "Dropped"});
        }
    };
    const auto dropOwn = [&](const Request& request) {
        if (request.then || request.instance != instance) return false;
        drop(request.puts);
        return true;
    };
    drop(batches[instance]);
    batches.erase(instance);
    std::erase_if(asked, dropOwn);
    std::erase_if(sent, [&](const auto& entry) { return dropOwn(entry.second); });
}

// --- Listening ---

int Client::Listen(Hearing hearing) {
    const int id = static_cast<int>(++lastId);
    if (connected) Say(hearing.message, id);
    hearings.emplace(id, std::move(hearing));
    return id;
}

void Client::Forget(int id) {
    if (!hearings.erase(id) || !connected) return;
    Data message;
    message.Put("do", "forget");
    message.Put("id", id);
    way->Send(message);
}

void Client::ForgetOrphans() {
    std::vector<int> orphans;
    for (const auto& [id, hearing] : hearings) {
        if (hearing.owned && !hearing.owner.SameLife()) orphans.push_back(id);
    }
    for (const int id : orphans) Forget(id);
}
