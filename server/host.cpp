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

// All who come from one network address, since one guest can open any number of accounts. A school has room: a hundred
// players with a few messages in a second each, also on the morning when all of them begin.
constexpr double refillTogether = 2000, mostTogether = 30'000;
constexpr double newAccounts = 100, newAccountsInASecond = 1.0 / 60;
constexpr long connectionsTogether = 100 * connectionsEach;

double CostOf(const Data& message) { return static_cast<double>(message.Size() / 1024); }

class Allowance {
public:
    explicit Allowance(double most, double refill = ::refill) : most(most), refill(refill), left(most) {}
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
    const double most, refill;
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

/// A family, a school, or one guest with many names.
struct Household {
    Allowance allowance{mostTogether, refillTogether}, accounts{newAccounts, newAccountsInASecond};
};

/// Belongs to the network's thread. Every guest holds on to the own household.
class Households {
public:
    std::shared_ptr<Household> Find(const std::string& address) {
        if (households.size() >= untilTidied) Tidy();
        auto& household = households[address];
        if (!household) household = std::make_shared<Household>();
        return household;
    }

private:
    void Tidy() {
        std::erase_if(households, [](const auto& entry) {
            const auto& household = entry.second;
            return household.use_count() == 1 && household->allowance.Full() && household->accounts.Full();
        });
        untilTidied = 2 * households.size() + 1000;
    }

    std::unordered_map<std::string, std::shared_ptr<Household>> households;
    size_t untilTidied = 1000;
};

/// A guest who came over the network.
class RemoteGuest : public Guest, public std::enable_shared_from_this<RemoteGuest> {
public:
    RemoteGuest(World& world, std::shared_ptr<Socket> socket, std::shared_ptr<Players> players,
                std::shared_ptr<::Household> household)
        : world(world), socket(std::move(socket)), players(std::move(players)), household(std::move(household)) {}

    void Deliver(const Data& message) override {
        if (const Data& account = message["account"]; account.Exists()) {
            allowance = players->Admit(account["id"].Text(), shared_from_this());
            socket->Allow(longestFromMembers);
        }
        if (dismissed) return;
        if (!Spend(CostOf(message))) return Dismiss("Too much");
        socket->Send(message.Json());
    }
    void Dismiss(const std::string& why) override {
        if (dismissed.exchange(true)) return;
        spdlog::info("A guest is sent away: {}", why);
        socket->Close();
    }
    const void* Household() const override { return household.get(); }
    bool MayOpenAccount() override { return household->accounts.Spend(1); }

    void Hear(std::string_view text) {
        if (dismissed) return;
        if (!Spend(1 + static_cast<double>(text.size() / 1024))) return Dismiss("Too much");
        world.Receive(shared_from_this(), [self = shared_from_this(), said = std::make_shared<const std::string>(
                                                                          text)] { return self->Read(*said); });
    }

private:
    /// The length is paid for; many small parts cost more.
    std::optional<Data> Read(const std::string& text) {
        if (dismissed) return std::nullopt;
        auto message = Data::FromJson(text, mostParts);
        if (message && Spend(std::max(CostOf(*message) - static_cast<double>(text.size() / 1024), 0.0))) return message;
        Dismiss(message ? "Too much" : "A message is no proper JSON");
        return std::nullopt;
    }
    bool Spend(double cost) { return allowance.load()->Spend(cost) && household->allowance.Spend(cost); }

    World& world;
    std::shared_ptr<Socket> socket;
    std::shared_ptr<Players> players;
    std::shared_ptr<::Household> household;
    std::atomic<std::shared_ptr<Allowance>> allowance = std::make_shared<Allowance>(mostForStrangers);
    std::atomic<bool> dismissed = false;
};

}  // namespace

uint16_t Host(World& world, Network::Door door) {
    door.enter = [&world, players = std::make_shared<Players>(), households = std::make_shared<Households>()](
                     std::shared_ptr<Socket> socket, const std::string& address) {
        const std::shared_ptr<Household> household = households->Find(address);
        const bool crowded = household.use_count() > connectionsTogether + 2;  // two know it without being guests
        const auto guest = std::make_shared<RemoteGuest>(world, socket, players, household);
        if (crowded) guest->Dismiss("Too many connections from one address");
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
