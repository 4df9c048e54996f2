// How soon friends hear of each other while a hundred rooms fight.
#include <algorithm>
#include <atomic>
#include <cstdio>
#include <mutex>
#include <thread>

#include <spdlog/fmt/fmt.h>

#include "server/world.h"
#include "tools/passing_folder.h"

namespace {

using Clock = std::chrono::steady_clock;

constexpr int rooms = 100, inEach = 10;
constexpr std::chrono::milliseconds tick(10);
// In ticks: how long the fight lasts, and how often each friend reports the ant's place, the damage that its soldiers
// have dealt, and that the player is still there.
constexpr int fight = 1500, walks = 200, strikes = 60, heartbeat = 1500;
constexpr int totals = inEach;  // id of the listener for the damage of all; lower ids are for one friend each

struct Friend : Guest {
    std::string id;
    std::atomic<bool> known = false;
    std::atomic<Clock::time_point> reported{};
    std::vector<const Friend*> room;
    std::vector<double> delays;
    int dealt = 0;

    /// Writes the message as JSON first, as for a real connection, so that this is measured too.
    void Deliver(const Data& message) override {
        const std::string said = message.Json();
        if (const Data& account = message["account"]; account.Exists()) {
            id = account["id"].Text();
            known = true;
            known.notify_one();
        }
        const int64_t listener = message["on"].Whole().value_or(totals);
        if (listener == totals) return;
        const Clock::time_point since = room[listener]->reported;
        if (since == Clock::time_point()) return;  // the value from before the fight
        delays.push_back(std::chrono::duration<double, std::milli>(Clock::now() - since).count());
    }
    void Dismiss(const std::string&) override {}
};

using Friends = std::vector<std::shared_ptr<Friend>>;

Data Question(const char* what, int id, const std::string& path) {
    Data message;
    message.Put("do", what);
    message.Put("id", id);
    message.Put("in", "bdcf");
    if (!path.empty()) message.Put("at", path);
    return message;
}

std::string Room(size_t number) { return fmt::format("Rooms/{:06X}/", number / inEach); }

void SignIn(World& world, const Friends& all) {
    for (size_t i = 0; i < all.size(); ++i) {
        world.Enter(all[i]);
        Data message = Question("signin", 0, "");
        message.Put("provider", "bench");
        message.Put("secret", fmt::format("{:040}", i));
        world.Receive(all[i], message);
    }
    for (const auto& one : all) one->known.wait(false);
}

/// Puts all friends into their rooms, where the fight has begun, and lets them listen to one another.
void Gather(World& world, const Friends& all) {
    Data record;
    for (size_t i = 0; i < all.size(); ++i) {
        record.Put(Room(i) + "Online/" + all[i]->id, world.Now());
        if (i % inEach) continue;
        record.Put(Room(i) + "Lead", all[i]->id);
        record.Put(Room(i) + "King/hp/" + all[i]->id, -1);
    }
    world.Put("bdcf", "Rooms", record["Rooms"]);
    for (size_t i = 0; i < all.size(); ++i) {
        for (size_t j = 0; j < inEach; ++j) {
            all[i]->room.push_back(all[i / inEach * inEach + j].get());
        }
        for (int j = 0; j < inEach; ++j) {
            if (all[i]->room[j] == all[i].get()) continue;
            world.Receive(all[i], Question("listen", j, Room(i) + "Dyn/" + all[i]->room[j]->id));
        }
        world.Receive(all[i], Question("listen", totals, Room(i) + "King/hp"));
    }
}

void Write(World& world, const std::shared_ptr<Friend>& one, const std::string& path, const Data& value) {
    Data message = Question("write", totals + 1, "");
    message.Put("put/0/at", path);
    message.Put("put/0/is", value);
    world.Receive(one, message);
}

void Fight(World& world, const Friends& all) {
    const auto start = Clock::now();
    for (int now = 0; now < fight; ++now) {
        std::this_thread::sleep_until(start + now * tick);
        for (size_t i = 0; i < all.size(); ++i) {
            const auto& one = all[i];
            const auto due = [&](int every) { return (now + i * 37) % every == 0; };  // never all at once
            if (due(strikes)) Write(world, one, Room(i) + "King/hp/" + one->id, one->dealt += 5);
            if (due(heartbeat)) Write(world, one, Room(i) + "Online/" + one->id, Data::ServerTime());
            if (!due(walks)) continue;
            one->reported = Clock::now();
            Write(world, one, Room(i) + "Dyn/" + one->id + "/Pos", fmt::format("{}_{}_0", now, i));
        }
    }
}

}  // namespace

void BenchFriends() {
    const PassingFolder folder;
    Friends all(rooms * inEach);
    for (auto& one : all) one = std::make_shared<Friend>();
    std::vector<double> delays;
    {
        World world(folder.path);
        SignIn(world, all);
        Gather(world, all);
        Fight(world, all);
    }
    for (const auto& one : all) delays.insert(delays.end(), one->delays.begin(), one->delays.end());
    std::ranges::sort(delays);
    std::printf("%d rooms of %d friends: ms until a report is heard  %6.2f (99 of 100 within %.2f; %zu heard)\n", rooms,
                inEach, delays[delays.size() / 2], delays[delays.size() * 99 / 100], delays.size());
}
