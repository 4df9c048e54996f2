#include "server/host.h"

#include <atomic>
#include <deque>
#include <mutex>

#include <spdlog/spdlog.h>

#include "server/world.h"

namespace {

// What a game may send in one message: its largest batch of writes.
constexpr size_t longestFromMembers = 2 << 20, mostParts = 24'000;

// Everything that a guest says or is told is paid for: 1 for each message, and 1 for each KB, in which every part of a
// message counts like some 60 letters. A game needs a few in a second, and a hundred when it comes or saves everything.
constexpr double refill = 1000, mostAtOnce = 5000;  // refilled in a second; saved up
constexpr double mostForStrangers = 200;            // who have nothing to do but to sign in

/// The game is on one connection. Another device takes over, and a broken line goes unnoticed for a while.
constexpr size_t connectionsEach = 4;

double CostOf(const Data& message) { return static_cast<double>(message.Size() / 1024); }

class Allowance {
public:
    explicit Allowance(double most) : most(most), left(most) {}
    /// False when it was used up before.
    bool Spend(double cost) {
        const std::lock_guard held(mutex);
        Refill();
        if (left < 0) return false;
        left -= cost;
        return true;
    }
    bool Full() {
        const std::lock_guard held(mutex);
        Refill();
        return left == most;
    }

private:
    void Refill() {
        const auto now = std::chrono::steady_clock::now();
        const std::chrono::duration<double> passed = now - std::exchange(refilledAt, now);
        left = std::min(left + passed.count() * refill, most);
    }

    std::mutex mutex;
    const double most;
    double left;
    std::chrono::steady_clock::time_point refilledAt = std::chrono::steady_clock::now();
};

/// Somebody who has signed in, over all connections together: to sign in anew brings nothing new.
struct Player {
    std::shared_ptr<Allowance> allowance = std::make_shared<Allowance>(mostAtOnce);
    std::deque<std::weak_ptr<Guest>> guests;  // the latest connections, oldest first
};

/// Belongs to the world's thread.
class Players {
public:
    /// Sends the oldest connection away when there are too many.
    std::shared_ptr<Allowance> Admit(const std::string& id, const std::shared_ptr<Guest>& guest) {
        if (players.size() >= untilTidied) Tidy();
        Player& player = players[id];
        std::erase_if(player.guests, [&](const auto& known) { return known.expired() || known.lock() == guest; });
        player.guests.push_back(guest);
        if (player.guests.size() > connectionsEach) {
            if (const auto oldest = player.guests.front().lock()) oldest->Dismiss("Too many connections of one player");
            player.guests.pop_front();
        }
        return player.allowance;
    }

private:
    void Tidy() {
        std::erase_if(players, [](const auto& entry) {
            const auto gone = [](const auto& guest) { return guest.expired(); };
            return entry.second.allowance->Full() && std::ranges::all_of(entry.second.guests, gone);
        });
        untilTidied = 2 * players.size() + 1000;
    }

    std::unordered_map<std::string, Player> players;
    size_t untilTidied = 1000;
};

/// A guest who came over the network.
class RemoteGuest : public Guest, public std::enable_shared_from_this<RemoteGuest> {
public:
    RemoteGuest(World& world, std::shared_ptr<Socket> socket, std::shared_ptr<Players> players)
        : world(world), socket(std::move(socket)), players(std::move(players)) {}

    void Deliver(const Data& message) override {
        if (const Data& account = message["account"]; account.Exists()) {
            allowance = players->Admit(account["id"].Text(), shared_from_this());
            socket->Allow(longestFromMembers);
        }
        if (dismissed) return;
        if (!allowance.load()->Spend(CostOf(message))) return Dismiss("Too much");
        socket->Send(message.Json());
    }
    void Dismiss(const std::string& why) override {
        if (dismissed.exchange(true)) return;
        spdlog::info("A guest is sent away: {}", why);
        socket->Close();
    }

    void Hear(std::string_view text) {
        if (dismissed) return;
        auto message = Data::FromJson(text, mostParts);
        if (!message) return Dismiss("A message is no proper JSON");
        if (!allowance.load()->Spend(1 + CostOf(*message))) return Dismiss("Too much");
        world.Receive(shared_from_this(), std::move(*message));
    }

private:
    World& world;
    std::shared_ptr<Socket> socket;
    std::shared_ptr<Players> players;
    std::atomic<std::shared_ptr<Allowance>> allowance = std::make_shared<Allowance>(mostForStrangers);
    std::atomic<bool> dismissed = false;
};

}  // namespace

uint16_t Host(World& world, Network::Door door) {
    door.enter = [&world, players = std::make_shared<Players>()](std::shared_ptr<Socket> socket) {
        const auto guest = std::make_shared<RemoteGuest>(world, socket, players);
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
