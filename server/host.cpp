#include "server/host.h"

#include <spdlog/spdlog.h>

#include "server/world.h"

namespace {

constexpr size_t longestFromMembers = 8 << 20, mostParts = 300'000;
constexpr double messagesASecond = 1000, messagesAtOnce = 5000;
constexpr size_t longMessage = 4096;  // bytes; a longer one counts as several

/// A guest who came over the network.
class RemoteGuest : public Guest, public std::enable_shared_from_this<RemoteGuest> {
public:
    RemoteGuest(World& world, std::shared_ptr<Socket> socket) : world(world), socket(std::move(socket)) {}

    void Deliver(const Data& message) override {
        if (dismissed) return;
        if (message["account"].Exists()) socket->Allow(longestFromMembers);
        std::string text = message.Json();
        if (!Spend(text.size() / longMessage)) return Dismiss("Too much");
        socket->Send(std::move(text));
    }
    void Dismiss(const std::string& why) override {
        if (dismissed.exchange(true)) return;
        spdlog::info("A guest is sent away: {}", why);
        socket->Close();
    }

    void Hear(std::string_view text) {
        if (!Spend(1 + text.size() / longMessage)) return Dismiss("Too much");
        auto message = Data::FromJson(text, mostParts);
        if (!message) return Dismiss("A message is no proper JSON");
        world.Receive(shared_from_this(), std::move(*message));
    }

private:
    /// Takes from an allowance that refills with the time; false when it was used up before.
    bool Spend(size_t messages) {
        const std::lock_guard held(mutex);
        const auto now = std::chrono::steady_clock::now();
        const std::chrono::duration<double> passed = now - std::exchange(spentAt, now);
        allowance = std::min(allowance + passed.count() * messagesASecond, messagesAtOnce);
        if (allowance < 0) return false;
        allowance -= static_cast<double>(messages);
        return true;
    }

    World& world;
    std::shared_ptr<Socket> socket;
    std::atomic<bool> dismissed = false;
    std::mutex mutex;  // for what follows
    std::chrono::steady_clock::time_point spentAt = std::chrono::steady_clock::now();
    double allowance = messagesAtOnce;
};

}  // namespace

uint16_t Host(World& world, Network::Door door) {
    door.enter = [&world](std::shared_ptr<Socket> socket) {
        const auto guest = std::make_shared<RemoteGuest>(world, socket);
        return SocketEvents{[&world, guest] { world.Enter(guest); },
                            [guest](std::string_view text) { guest->Hear(text); },
                            [&world, guest] { world.Leave(guest); }};
    };
    door.page = [](std::string_view path, std::string_view from) -> std::string {
        if (path == "/") return worldMarker;
        return path == "/address" ? std::string(from) : "";
    };
    return Network::Listen(std::move(door));
}
