#include <cstdio>
#include <cstdlib>
#include <ctime>
#include <fstream>
#include <unistd.h>

#include "colony/black_worker.h"
#include "homemap/daylight.h"
#include "homemap/follow_player.h"
#include "homemap/move_player.h"
#include "platform/picture/camera.h"
#include "platform/picture/gl.h"
#include "platform/picture/map_drawing.h"
#include "platform/picture/painter.h"
#include "platform/picture/window.h"
#include "platform/stage/pool.h"
#include "platform/stage/random.h"
#include "platform/stage/stage.h"
#include "startup/game.h"
#include "startup/load_puntos.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/events.h"
#include "state/home_map.h"
#include "state/quests.h"
#include "tools/bench/stopwatch.h"
#include "tools/passing_folder.h"

namespace {

long MegabytesHeld() {
    long whole = 0, held = 0;
    std::ifstream("/proc/self/statm") >> whole >> held;
    return held * sysconf(_SC_PAGESIZE) / (1024 * 1024);
}

struct View {
    const char* name;
    Vec2 place;
    bool inside = false;
    int crowd = 0;
    const char* scenery = "";  // only shown while the player is there
};
constexpr View views[] = {
    {"nest", {51.9f, 36.4f}},
    {"leaves", {33, 41}},
    {"west", {41, 36}},
    {"meadow", {16, 52}},
    {"garden", {53, 17}},
    {"pond", {72, 90}},
    {"treefoot", {30, 88}},
    {"cavepath", {86, 93}},
    {"gate", {-54, 15}},
    {"tree", {-4, 190}},
    {"treeedge", {-10.5f, 204}},
    {"treefork", {3, 228}},
    {"treelimb", {29, 236}},
    {"treebranch", {18, 236}},
    {"hivedoor", {32, 230}},
    {"treeboughs", {2.2f, 202.4f}},
    {"edge", {-57, 30}},
    {"crowd", {52.6f, 36.6f}, false, 230},
    {"inside", {0, -114}, true, 40},
    {"shaft", {0, -98}, true},
    {"queen", {7, -114}, true},
    {"greens", {-7, -105.5f}, true},
    {"fungus", {7, -105.5f}, true},
    {"stable", {-7, -116}, true},
    {"seeds", {-7, -125.5f}, true},
    {"nursery", {7, -125.5f}, true},
    {"shells", {-7, -135.5f}, true},
    {"honey", {7, -135.5f}, true},
    {"resin", {-7, -145.5f}, true},
    {"water", {7, -145.5f}, true},
    {"rednest", {80, -112}, true},
    {"throne", {80, -132}, true},
    {"cave", {-140, 31.5f}, true, 0, "cave"},
    {"hive", {165, 160}, true, 0, "hiveobj"},
};

/// As at the middle of a busy day: some on each way, some on the mound.
void AddAnts(const View& view) {
    constexpr struct {
        Vec2 place;
        float turn;
    } ants[] = {{{53.2f, 35.9f}, 196}, {{54.3f, 36.7f}, 220}, {{55.2f, 36.4f}, 70},
                {{48.7f, 35.4f}, 192}, {{47.1f, 35.5f}, -5},  {{45.6f, 35.0f}, 175},
                {{49.2f, 36.9f}, -60}, {{55.2f, 33.4f}, 20},  {{50.6f, 34.8f}, -65}};
    const auto add = [](Vec2 place, float turn) {
        Object& ant = *Pool::TakeByTag("BlackWorker");
        ant.SetPosition(place);
        ant.SetTurn(turn);
        ant.SetActive(true);
        ant.Get<BlackWorker>()->AssignJob(LeavesToStore);
    };
    if (view.crowd == 0) {
        for (const auto& ant : ants) add(ant.place, ant.turn);
    }
    for (int i = 0; i < view.crowd; ++i) add(Random::Around(view.place, {7, 4}), Random::Between(0, 360));
}

/// Lets it rain or snow until the sky is grey and the snow lies. Dusk stays, as the light isn't set again until night.
void Wait(std::string_view weather) {
    Puntos.map.raining = weather == "rain";
    Puntos.map.snowing = weather == "snow";
    if (weather == "dusk") Daylight::tint = Puntos.map.dawn;
    for (int frame = 0; frame < 350; ++frame) Stage::RunFrame(0.1);
}

void Open(const View& view, bool night) {
    Random::Seed(1);
    Puntos.StartAfresh();
    Puntos.account.guest = true;
    Puntos.quests.tutorialcompleted = true;
    Puntos.quests.tutindexcompleted = 200;
    Puntos.map.daycycle = night ? 2 : 0;
    if (const char* feast = std::getenv("FEAST")) Puntos.events.evento = std::atoi(feast);
    LoadPuntos::GenerateUpgrades();
    LoadPuntos::GenerateQuests();
    for (ChamberProgress& chamber : Puntos.chambers.all) chamber.level = chambers[0].TopLevel();
    for (const Chamber& chamber : chambers) {
        if (chamber.capacity) *chamber.stock = (*chamber.capacity)[chamber.TopLevel()] * 4 / 5;
    }
    Stage::OpenScene("Scene01");
    for (int frame = 0; frame < 3; ++frame) Stage::RunFrame(1.0 / 60);  // until the ant's components have started
    if (const char* weather = std::getenv("WEATHER")) Wait(weather);    // in the nest, where nobody bites
    MovePlayer& player = *MovePlayer::The();
    const bool uptree = !view.inside && view.place.y > 140;
    player.Enter(view.inside ? Place::Nest : uptree ? Place::Tree : Place::Outside);
    if (Object* scenery = Stage::FindAlsoInactive(view.scenery)) scenery->SetActive(true);
    player.owner.SetPosition(view.place);
    player.owner.SetTurn(35);
    FollowPlayer::JumpTo(view.place);
    Puntos.map.sourceleaf = Stage::Find("leaf1");
    AddAnts(view);
}

/// From the nest to the pond, as fast as an ant runs: ground that is painted on the way must not hold a frame up.
void PrintWalk() {
    Open(views[0], false);
    double all = 0, longest = 0;
    int frames = 0;
    for (Vec2 place = views[0].place; place != Vec2{72, 88}; ++frames) {
        place = StepToward(place, {72, 88}, 4.0f / 60);
        MovePlayer::The()->owner.SetPosition(place);
        const double taken = Milliseconds([] {
            Stage::RunFrame(1.0 / 60);
            gl.Finish();
        });
        if (frames < 60) continue;  // until all that stands around the nest is loaded
        all += taken;
        longest = std::max(longest, taken);
    }
    std::printf("walk           %5.2f ms a frame, %.1f the longest\n", all / (frames - 60), longest);
}

}  // namespace

/// What a frame costs at places of the home map, by day and by night, and how often a pixel is painted. Environment
/// variables: PICTURES is a folder for screenshots, ONLY the name of a single place, WEATHER "rain", "snow" or "dusk",
/// FEAST the number of the seasonal event that runs. With WIDE, the window has the shape of a phone.
void BenchScenery() {
    const PassingFolder folder;
    const char* pictures = std::getenv("PICTURES");
    const char* only = std::getenv("ONLY");
    const bool wide = std::getenv("WIDE");
    Game::Start({.data = folder.path, .width = wide ? 2340 : 1280, .height = wide ? 1080 : 720, .visible = false});
    Painter& painter = MapDrawing::ThePainter();
    for (const View& view : views) {
        if (only && only != std::string_view(view.name)) continue;
        for (const bool night : {false, true}) {
            Open(view, night);
            for (int frame = 0; frame < 30; ++frame) Stage::RunFrame(1.0 / 60);
            const std::string name = std::string(view.name) + (night ? "-night" : "-day");
            if (pictures) Window::SaveScreenshot(std::string(pictures) + "/" + name + ".png");
            constexpr int frames = 60;
            painter.counts = true;
            MapDrawing::DrawFrame(false);
            painter.counts = false;
            const double coats = painter.Coats();
            const int batches = painter.Batches();
            const std::clock_t worked = std::clock();
            const double drawing = Milliseconds([] {
                for (int i = 0; i < frames; ++i) {
                    MapDrawing::DrawFrame(false);
                    gl.Finish();
                }
            });
            const double work = 1000.0 * static_cast<double>(std::clock() - worked) / CLOCKS_PER_SEC;
            std::printf("%-14s %5.2f ms a frame (%.1f of all processors, %ld MB), %.2f coats, %d draw calls\n",
                        name.c_str(), drawing / frames, work / frames, MegabytesHeld(), coats, batches);
        }
    }
    if (!only || std::string_view(only) == "walk") PrintWalk();
    Game::Stop();
}
