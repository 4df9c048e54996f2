// How many writes the server stores in a second, and how soon others hear of one.
#include <cstdio>

#include "platform/stage/digest.h"
#include "server/host.h"
#include "server/world.h"
#include "tools/bench/player.h"
#include "tools/passing_folder.h"

namespace {

constexpr int players = 100, writesEach = 200, rounds = 200;

double Milliseconds(Player::Clock::duration time) { return std::chrono::duration<double, std::milli>(time).count(); }

void MeasureWrites(std::vector<std::unique_ptr<Player>>& all) {
    const auto start = Player::Clock::now();
    for (int i = 0; i < writesEach; ++i) {
        for (const auto& player : all) player->Write(i);
    }
    for (const auto& player : all) player->WaitForAll();
    std::printf("tree server: writes a second, %d clients     %10.0f\n", players,
                players * writesEach * 1000 / Milliseconds(Player::Clock::now() - start));
}

void MeasureDelay(std::vector<std::unique_ptr<Player>>& all) {
    for (const auto& player : all) player->ListenTo(all[0]->id);
    std::vector<double> delays;
    for (int round = 1; round <= rounds; ++round) {
        const auto start = Player::Clock::now();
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
