#include "platform/services/services.h"

#include <thread>

#include <SDL2/SDL_filesystem.h>
#include <SDL2/SDL_stdinc.h>
#include <spdlog/spdlog.h>

#include "platform/services/accounts.h"
#include "platform/services/client.h"
#include "platform/services/device.h"
#include "platform/services/device_file.h"
#include "platform/services/http.h"
#include "platform/services/notifications.h"
#include "platform/services/outside_clock.h"
#include "platform/services/server_time.h"
#include "platform/stage/letters.h"
#include "server/host.h"
#include "server/sockets.h"
#include "server/sqlite.h"
#include "server/world.h"

namespace {

Data News(const char* what) {
    Data news;
    news.Put("way", what);
    return news;
}

class LocalGuest : public Guest {
public:
    explicit LocalGuest(std::shared_ptr<Inbox> inbox) : inbox(std::move(inbox)) {}
    void Deliver(const Data& message) override { inbox->Add(message); }
    void Dismiss(const std::string&) override { inbox->Add(News("closed")); }

private:
    std::shared_ptr<Inbox> inbox;
};

/// A connection to the world in this process.
class LocalWay : public Way {
public:
    LocalWay(World& world, const std::shared_ptr<Inbox>& inbox)
        : world(world), guest(std::make_shared<LocalGuest>(inbox)) {
        inbox->Add(News("open"));
        world.Enter(guest);
    }
    ~LocalWay() override { world.Leave(guest); }
    void Send(const Data& message) override { world.Receive(guest, message); }

private:
    World& world;
    std::shared_ptr<LocalGuest> guest;
};

class RemoteWay : public Way {
public:
    /// `told` is the reason that the log has given last why the server can't be reached. Only used on the network's
    /// thread.
    RemoteWay(const std::string& address, const std::string& authority, const std::shared_ptr<Inbox>& inbox,
              const std::shared_ptr<std::string>& told) {
        SocketEvents events;
        events.opened = [=] {
            told->clear();
            inbox->Add(News("open"));
        };
        events.message = [=](std::string_view text) { inbox->Add(Data::FromJson(text).value_or(Data())); };
        events.closed = [=] { inbox->Add(News("closed")); };
        events.failed = [=](const std::string& why) {
            if (std::exchange(*told, why) != why) spdlog::warn("No connection to {}: {}", address, why);
        };
        socket = Network::Connect(address, authority, std::move(events));
    }
    ~RemoteWay() override { socket->Close(); }
    void Send(const Data& message) override { socket->Send(message.Json()); }

private:
    std::shared_ptr<Socket> socket;
};

struct Running {
    Services::Options options;
    FolderLock lock;
    std::unique_ptr<World> world;  // the player's own; null with a server, or while the disk has no room for it
    bool toldOfDisk = false;

    bool Alone() const { return options.server.empty(); }
    void OpenWorld();
};
std::unique_ptr<Running> running;
std::map<std::string, std::unique_ptr<Client>> clients;  // by world
bool cutOff = false;
double slowness = 0;                    // seconds by which everything arrives later
constexpr float patienceForPages = 10;  // on a slow connection, each of three or four questions takes seconds
constexpr std::chrono::seconds patienceAtTheEnd(1);

void Running::OpenWorld() try { world = std::make_unique<World>(options.folder); } catch (const DiskFull& error) {
    if (!std::exchange(toldOfDisk, true)) spdlog::error("The player's world cannot be opened: {}", error.what());
}

std::filesystem::path UsualFolder() {
    const std::unique_ptr<char, decltype(&SDL_free)> folder(SDL_GetPrefPath("", "burrowick"), SDL_free);
    if (!folder) throw std::runtime_error("There is no place for the game's data; choose one with --data");
    return folder.get();
}

Client::Open WayTo(const std::string& world) {
    const auto told = std::make_shared<std::string>();
    return [world, told](const std::shared_ptr<Inbox>& inbox) -> std::unique_ptr<Way> {
        if (!running) return nullptr;
        if (world == "local" && running->Alone()) {
            if (!running->world) running->OpenWorld();
            return running->world ? std::make_unique<LocalWay>(*running->world, inbox) : nullptr;
        }
        const std::string& address = world == "local" ? running->options.server : world;
        return std::make_unique<RemoteWay>(address, running->options.authority, inbox, told);
    };
}

/// The address of a page on the shared world's own web server.
std::string PageOfWorld(const char* path) {
    const WebAddress address = WebAddress::Parse(running->options.server);
    const bool plain = address.Loopback() && address.scheme != "wss";
    return (plain ? "http://" : "https://") + address.Place() + path;
}

/// Asks over a separate connection and waits for the answer. Messages on the game's own connection are not delivered
/// meanwhile.
void AskAside(const std::function<void(Client& aside, const std::function<void()>& done)>& ask) {
    Client aside(WayTo("local"));
    aside.IntroduceAs(Client::For("local").Introduction());
    bool answered = false;
    ask(aside, [&answered] { answered = true; });
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(5);
    while (!answered && std::chrono::steady_clock::now() < end) {
        aside.DeliverAnswers();
        aside.EndOfFrame();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
}

bool AnyClientBusy() {
    return std::ranges::any_of(clients, [](const auto& entry) { return entry.second->Busy(); });
}

/// Sends what the last frame wrote, and waits for the answers for a second at most.
void SayTheLast() {
    Services::EndOfFrame();
    const auto end = std::chrono::steady_clock::now() + patienceAtTheEnd;
    while (AnyClientBusy() && std::chrono::steady_clock::now() < end) {
        std::this_thread::sleep_for(std::chrono::microseconds(100));
    }
}

}  // namespace

Client& Client::For(const std::string& world) {
    const bool chosen = running && !running->Alone() && world == WebAddress::Parse(running->options.server).Place();
    const std::string name = chosen ? "local" : world;
    std::unique_ptr<Client>& client = clients[name];
    if (!client) {
        client = std::make_unique<Client>(WayTo(name));
        client->SetOffline(cutOff);
        client->SetLag(slowness);
    }
    return *client;
}

void Services::Start(const Options& options) {
    Stop();
    Options chosen = options;
    if (chosen.folder.empty()) chosen.folder = UsualFolder();
    if (std::filesystem::create_directories(chosen.folder)) {
        std::filesystem::permissions(chosen.folder, std::filesystem::perms::owner_all);
    }
    // A game that was closed a moment ago may still be saving, without its window.
    constexpr std::chrono::seconds savesAtMost(10);
    auto begun = std::unique_ptr<Running>(new Running{chosen, {chosen.folder, "game.lock", savesAtMost}, nullptr});
    if (begun->Alone()) begun->OpenWorld();
    UseFolder(chosen.folder);
    running = std::move(begun);
}

void Services::Stop() {
    SayTheLast();
    Accounts::Reset();
    ServerTime::Forget();
    OutsideClock::Reset();
    Notifications::Forget();
    clients.clear();
    UseFolder({});
    running.reset();
    cutOff = false;
    slowness = 0;
}

// --- The frame ---

void Services::DeliverAnswers() {
    if (running && running->world) {
        running->world->faults.clockStandsAt = OutsideClock::FollowsGame() ? OutsideClock::Now() : 0;
    }
    for (const auto& [world, client] : clients) client->DeliverAnswers();
    Http::DeliverAnswers();
}

void Services::EndOfFrame() {
    for (const auto& [world, client] : clients) client->EndOfFrame();
    WriteWaitingSettings();
}

bool Services::Busy() { return Http::Busy() || AnyClientBusy(); }

bool Services::WorldWasRestored() {
    bool any = false;
    for (const auto& [world, client] : clients) any = client->WasRestored() || any;
    return any;
}

void Services::WaitForAnswers() {
    while (Busy()) std::this_thread::sleep_for(std::chrono::microseconds(100));
}

// --- Whether the server can be reached ---

bool Services::Offline() { return cutOff; }
bool Services::DiskFull() { return running && running->Alone() && (!running->world || running->world->OutOfRoom()); }

std::string Services::DistantHost() {
    if (!running || running->Alone()) return "";
    const WebAddress address = WebAddress::Parse(running->options.server);
    return address.Loopback() ? "" : LowerCase(address.host);
}

const std::string& Services::Authority() {
    static const std::string none;
    return running ? running->options.authority : none;
}

Answer<bool> Services::Reachable() {
    if (cutOff || !running) co_return false;
    if (running->Alone()) co_return !DiskFull();
    if (Client::For("local").Connected()) co_return true;
    const Page page = co_await Http::Get(Settings::Text("probepage", PageOfWorld("/")), patienceForPages);
    const std::string marker = Settings::Text("probemarker", worldMarker);
    co_return page.status >= 200 && page.status <= 298 && page.text.substr(0, 80).find(marker) != std::string::npos;
}

Answer<std::string> Services::PublicAddress() {
    if (cutOff || !running || running->Alone()) co_return "";
    const Page page = co_await Http::Get(Settings::Text("addressecho", PageOfWorld("/address")), patienceForPages);
    co_return page.status == 200 ? page.text : "";
}

// --- For the script player and tests ---

void Services::SetOffline(bool off) {
    cutOff = off;
    for (const auto& [world, client] : clients) client->SetOffline(off);
}

void Services::SetLag(double seconds) {
    slowness = seconds;
    for (const auto& [world, client] : clients) client->SetLag(slowness);
}

void Services::FollowGameClock(int64_t stamp) { OutsideClock::FollowGame(stamp); }

void Services::SkipTime(double seconds) {
    OutsideClock::Skip(seconds);
    if (running && running->world && !OutsideClock::FollowsGame()) {
        running->world->faults.clockShift += static_cast<int64_t>(seconds * 1000);
    }
    Notifications::Forget();
}

World* Services::OwnWorld() { return running ? running->world.get() : nullptr; }

Data Services::Look(const std::string& instance, const std::string& path) {
    if (World* world = OwnWorld()) return world->Look(instance, path);
    Data message, found;
    message.Put("do", "read");
    message.Put("in", instance);
    message.Put("at", path);
    AskAside([&](Client& aside, const auto& done) {
        aside.Ask(message, [&, done](const Data& answer) {
            found = answer["is"];
            done();
        });
    });
    return found;
}

bool Services::Put(const std::string& instance, const std::string& path, Data value) {
    if (World* world = OwnWorld()) return world->Put(instance, path, std::move(value));
    bool written = false;
    AskAside([&](Client& aside, const auto& done) {
        aside.WriteAndWait(instance, path, std::move(value)).Then([&, done](const Ended& ended) {
            written = ended.how == Ended::Done;
            done();
        });
    });
    return written;
}
