#include "server/host.h"

#include <spdlog/spdlog.h>

#include "server/world.h"

namespace {

constexpr size_t longestFromMembers = 16 << 20;
constexpr double messagesASecond = 1000, messagesAtOnce = 5000;

/// A guest who came over the network.
class RemoteGuest : public Guest, public std::enable_shared_from_this<RemoteGuest> {
public:
    RemoteGuest(World& world, std::shared_ptr<Socket> socket) : world(world), socket(std::move(socket)) {}

    void Deliver(const Data& message) override {
        if (message["account"].Exists()) socket->Allow(longestFromMembers);
        socket->Send(message.Json());
    }
    void Dismiss(const std::string& why) override {
        spdlog::info("A guest is sent away: {}", why);
        socket->Close();
    }

    void Hear(std::string_view text) {
        if (!InTime()) return Dismiss("Too many messages");
        auto message = Data::FromJson(text);
        if (!message) return Dismiss("A message is no proper JSON");
        world.Receive(shared_from_this(), std::move(*message));
    }

private:
    /// Refills by the time that has passed; false when a guest sends faster for long.
    bool InTime() {
        const auto now = std::chrono::steady_clock::now();
        const std::chrono::duration<double> passed = now - std::exchange(heardAt, now);
        allowance = std::min(allowance + passed.count() * messagesASecond, messagesAtOnce) - 1;
        return allowance >= 0;
    }

    World& world;
    std::shared_ptr<Socket> socket;
    std::chrono::steady_clock::time_point heardAt = std::chrono::steady_clock::now();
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
