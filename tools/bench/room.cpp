// What friends cost the game of a player in whose room they are.
#include <algorithm>
#include <cstdio>
#include <thread>

#include <spdlog/fmt/fmt.h>

#include "coop/framework/coop_room.h"
#include "platform/services/accounts.h"
#include "platform/services/services.h"
#include "tools/bench/stopwatch.h"
#include "tools/bench/unseen.h"

namespace {

constexpr int friends = 9;

double Frame() {
    std::this_thread::sleep_for(std::chrono::milliseconds(2));  // the world has its turn
    return Milliseconds([] { Stage::RunFrame(1.0 / 60); });
}

double Median(std::vector<double> all) {
    std::ranges::sort(all);
    return all[all.size() / 2];
}

void Write(const std::string& key, const Data& value) { Services::Put("bdcf", "Rooms/A1B2C3/" + key, value); }

/// As its leader.
void OpenRoom() {
    Puntos = {};
    LoadPuntos::GenerateUpgrades();
    SignInKit::For(Provider::Google).SignIn(false).Then([](const Credential& credential) {
        Accounts::SignIn(Provider::Google, credential);
    });
    while (!Accounts::Current()) Frame();
    Puntos.fbid = Accounts::Current()->id;
    Puntos.nickname = "Anna";
    Services::Put("us1", "SocNicks/anna", Puntos.fbid);
    Puntos.cooproom = Puntos.cooprank = Puntos.coopbd = 1;
    Puntos.coopmode = 2;
    Puntos.coopname = "A1B2C3";
    Stage::OpenScene("CoopRoom");
    while (!CoopRoom::The() || !CoopRoom::The()->IsIn()) Frame();
}

/// With pet and soldiers. The longest frame until all of that is there.
double Come(int number) {
    const std::string id = fmt::format("friend{}", number);
    Write("Stat/" + id, *Data::FromJson(R"({"sol":8,"qc":5,"boosts":"1-1-1","petcolor":"FF8800","petname":"Bug"})"));
    Write("Dyn/" + id, *Data::FromJson(R"({"Pos":"3_50_0","rdy":1,"sol":"010-110-210-310-410-510-610-710"})"));
    Write("Online/" + id + "-Friend-00FF00-0", Data::ServerTime());
    double longest = 0;
    for (int frame = 0; frame < 150; ++frame) longest = std::max(longest, Frame());
    return longest;
}

}  // namespace

void BenchRoom() {
    const PassingFolder folder;
    StartUnseen(folder);
    OpenRoom();
    std::vector<double> arrivals, news, quiet;
    for (int number = 1; number <= friends; ++number) arrivals.push_back(Come(number));
    for (int round = 0; round < 200; ++round) {
        for (int number = 1; number <= friends; ++number) {
            Write(fmt::format("Dyn/friend{}/Pos", number), fmt::format("{}_{}_0", round % 5, 48 + round % 3));
        }
        news.push_back(Frame());
        quiet.push_back(Frame());
    }
    Game::Stop();
    std::printf("a room of friends: one comes in %.2f ms; news of %d cost %.2f ms a frame, all else %.2f\n",
                Median(arrivals), friends, Median(news) - Median(quiet), Median(quiet));
}
