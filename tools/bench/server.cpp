// How many writes a shared world keeps in a second, and how soon others hear of one.
#include <condition_variable>
#include <cstdio>
#include <mutex>

#include "platform/services/digest.h"
#include "server/host.h"
#include "server/world.h"
#include "tools/passing_folder.h"

namespace {

using Now = std::chrono::steady_clock;

constexpr int players = 100, writesEach = 200, rounds = 200;

/// A player reduced to a connection.
class Player {
public:
    Player(uint16_t port, std::string secret)
        : socket(Network::Connect("127.0.0.1:" + std::to_string(port), "",
                                  {[] {}, [this](std::string_view text) { Hear(*Data::FromJson(text)); }, [] {}})) {
        Data message;
        message.Put("do", "signin");
        message.Put("provider", "bench");
        message.Put("secret", std::move(secret));
        id = Ask(std::move(message)).At("account/id").Text();
    }

    Data Ask(Data message) {
        Say(std::move(message));
        WaitForAll();
        return last;
    }
    void Write(int value) {
        Data message;
        message.Put("do", "write");
        message.Put("in", "bdp");
        message.Put("put/0/at", "PVP/" + id + "/sh");
        message.Put("put/0/is", value);
        Say(std::move(message));
    }
    void ListenTo(const std::string& other) {
        Data message;
        message.Put("do", "listen");
        message.Put("in", "bdp");
        message.Put("at", "PVP/" + other + "/sh");
        Ask(std::move(message));
    }
    void WaitForAll() {
        std::unique_lock held(mutex);
        change.wait(held, [this] { return answered == said; });
    }
    Now::time_point WaitForNews(int amount) {
        std::unique_lock held(mutex);
        change.wait(held, [&] { return news >= amount; });
        return heardAt;
    }

    std::string id;

private:
    void Say(Data message) {
        message.Put("id", ++said);
        socket->Send(message.Json());
    }
    void Hear(Data message) {
        const std::lock_guard held(mutex);
        if (message["id"].Exists()) {
            ++answered;
            last = std::move(message);
        } else {
            ++news;
            heardAt = Now::now();
        }
        change.notify_all();
    }

    std::mutex mutex;
    std::condition_variable change;
    int said = 0, answered = 0, news = 0;
    Now::time_point heardAt;
    Data last;
    std::shared_ptr<Socket> socket;
};

double Milliseconds(Now::duration time) { return std::chrono::duration<double, std::milli>(time).count(); }

void MeasureWrites(std::vector<std::unique_ptr<Player>>& all) {
    const auto start = Now::now();
    for (int i = 0; i < writesEach; ++i) {
        for (const auto& player : all) player->Write(i);
    }
    for (const auto& player : all) player->WaitForAll();
    std::printf("tree server: writes a second, %d clients     %10.0f\n", players,
                players * writesEach * 1000 / Milliseconds(Now::now() - start));
}

void MeasureDelay(std::vector<std::unique_ptr<Player>>& all) {
    for (const auto& player : all) player->ListenTo(all[0]->id);
    std::vector<double> delays;
    for (int round = 1; round <= rounds; ++round) {
        const auto start = Now::now();
        all[0]->Write(-round);
        for (const auto& player : all) delays.push_back(Milliseconds(player->WaitForNews(round) - start));
    }
    std::ranges::sort(delays);
    std::printf("tree server: ms until %d listeners hear    %10.2f (99 of 100 within %.2f)\n", players,
                delays[delays.size() / 2], delays[delays.size() * 99 / 100]);
}

}  // namespace

void BenchServer() {
    const PassingFolder folder;
    World world(folder.path);
    const uint16_t port = Host(world, {});
    std::vector<std::unique_ptr<Player>> all;
    for (int i = 0; i < players; ++i) all.push_back(std::make_unique<Player>(port, RandomHex(32)));
    MeasureWrites(all);
    MeasureDelay(all);
    all.clear();  // no socket may outlive the network
    Network::Stop();
}
