// What the friends in a room cost the player's own game.
#include <algorithm>
#include <cstdio>
#include <numeric>
#include <thread>

#include <spdlog/fmt/fmt.h>

#include "coop/fighters/boss_health.h"
#include "coop/fighters/coop_boss.h"
#include "coop/fighters/frog/coop_cannon.h"
#include "coop/fighters/frog/frog_boss.h"
#include "coop/fighters/frog/frog_puddles.h"
#include "coop/fighters/move_other.h"
#include "coop/framework/coop_room.h"
#include "coop/framework/fight_course.h"
#include "coop/framework/room_mates.h"
#include "coop/framework/room_rules.h"
#include "platform/physics/physics.h"
#include "platform/services/accounts.h"
#include "platform/services/services.h"
#include "state/account.h"
#include "state/coop.h"
#include "tools/bench/stopwatch.h"
#include "tools/bench/unseen.h"

namespace {

constexpr int friends = 9;

double Frame() {
    std::this_thread::sleep_for(std::chrono::milliseconds(2));  // gives the server time to answer
    return Milliseconds([] { Stage::RunFrame(1.0 / 60); });
}

double Median(std::vector<double> all) {
    std::ranges::sort(all);
    return all[all.size() / 2];
}

void Write(const std::string& key, const Data& value) {
    Services::Put("bdcf", std::string(RoomRules::Now().root) + "/A1B2C3/" + key, value);
}

/// Opens a room and enters it as its leader.
void OpenRoom(int number = 1) {
    Puntos.StartAfresh();
    LoadPuntos::GenerateUpgrades();
    SignInKit::For(Provider::Google).SignIn(false).Then([](const Credential& credential) {
        Accounts::SignIn(Provider::Google, credential);
    });
    while (!Accounts::Current()) Frame();
    Puntos.account.fbid = Accounts::Current()->id;
    Puntos.account.nickname = "Anna";
    Services::Put("us1", "SocNicks/anna", Puntos.account.fbid);
    Puntos.coop.cooproom = number;
    Puntos.coop.cooprank = Puntos.coop.coopbd = 1;
    Puntos.coop.coopmode = 2;
    Puntos.coop.coopname = "A1B2C3";
    Stage::OpenScene(RoomRules::Now().scene);
    while (!CoopRoom::The() || !CoopRoom::The()->IsIn()) Frame();
}

/// A friend with a pet and soldiers enters the room.
void Stand(int number, int soldiers) {
    const std::string id = fmt::format("friend{}", number);
    Write("Stat/" + id, *Data::FromJson(R"({"qc":5,"boosts":"1-1-1","petcolor":"FF8800","petname":"Bug"})"));
    Write("Stat/" + id + "/sol", soldiers);
    Write("Dyn/" + id, *Data::FromJson(R"({"Pos":"3_50_0","rdy":1})"));
    Write("Online/" + id + "-Friend-00FF00-0", Data::ServerTime());
}

/// The longest frame while a friend enters the room with a pet and soldiers.
double Come(int number) {
    Stand(number, 8);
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

/// A whole clan sends its soldiers at the king, who spins.
void BenchClan() {
    constexpr int players = 25, soldiers = 11, spins = 1, frames = 280;
    const PassingFolder folder;
    StartUnseen(folder);
    OpenRoom();
    Puntos.coop.lobbylimit = players;
    for (int number = 1; number < players; ++number) Stand(number, soldiers);
    while (Stage::CountTag("Coops") < (players - 1) * soldiers) Frame();
    RoomLink::The()->EnterTerKingNew();
    while (!Stage::Find("boss")) Frame();
    Object& king = BossHealth::Of(1)->owner;
    std::string all;
    for (int i = 0; i < soldiers; ++i) all += fmt::format("{}{}11", i ? "-" : "", i);
    for (int number = 1; number < players; ++number) {
        RoomMates::The()
            ->Find(fmt::format("friend{}", number))
            ->ant->StandAt(king.Position() + Turned({7, 0}, static_cast<float>(number) * 360 / players));
        Write(fmt::format("Dyn/friend{}/sol", number), all);
    }
    for (int i = 0; i < 300; ++i) Frame();  // until the soldiers have run to him
    BossHealth::Of(1)->GetHP(1);
    king.Get<CoopBoss>()->Attack(spins, 1);
    while (!king.Need("shoot").Active()) Frame();
    double physics = 0;
    std::vector<double> whole;
    Stage::hooks.physicsStep = [&] { physics += Milliseconds(Physics::Step) / frames; };
    for (int i = 0; i < frames; ++i) whole.push_back(Frame());
    Stage::hooks.physicsStep = Physics::Step;
    const double mean = std::accumulate(whole.begin(), whole.end(), 0.0) / frames;
    Game::Stop();
    std::printf(
        "a clan of %d with %d soldiers each before a king who spins: %.2f ms a frame, of which physics and "
        "touches %.2f\n",
        players, soldiers, mean, physics);
}

/// Eight friends shoot at the great frog, who sprays around itself, between its puddles.
void BenchFrog() {
    constexpr int players = 8, puddles = 24, frames = 300, reload = 45;
    const PassingFolder folder;
    StartUnseen(folder);
    OpenRoom(3);
    for (int number = 1; number < players; ++number) Stand(number, 0);
    while (RoomMates::The()->Players() < players) Frame();
    RoomLink::The()->EnterTerKingNew();
    while (!FightCourse::The()->Fights()) Frame();
    FrogBoss& frog = *FrogBoss::The();
    frog.EnterSecondArena();
    for (int i = 0; i < puddles; ++i) {
        frog.puddles->SpawnPoisonPuddle({12.0f + 3 * static_cast<float>(i % 8), -32.0f + 6 * static_cast<float>(i / 8)},
                                        false);
    }
    frog.Attack(FrogAct::Spins, "0");
    while (!frog.owner.Need("shoot").Active()) Frame();  // meanwhile the puddles turn deadly
    std::vector<double> whole;
    for (int frame = 0; frame < frames; ++frame) {
        for (int number = 1; number <= players && frame % reload == 0; ++number) CoopCannon::Of(number).FireOthers();
        whole.push_back(Frame());
    }
    Game::Stop();
    std::printf("eight friends before the great frog: %.2f ms a frame, the longest %.2f\n", Median(whole),
                *std::ranges::max_element(whole));
}
