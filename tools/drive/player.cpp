#include "tools/drive/player.h"

#include <SDL2/SDL_events.h>

#include "platform/input/touch.h"
#include "platform/services/outside_clock.h"
#include "platform/services/services.h"
#include "platform/stage/clock.h"
#include "platform/stage/random.h"
#include "platform/stage/stage.h"
#include "server/store.h"
#include "startup/game.h"
#include "tools/drive/script.h"

namespace {

constexpr double frame = 1.0 / 60;
constexpr int finger = 1;
constexpr double patienceAtTheEnd = 10;
constexpr uint64_t drawnFrames = 60;  // one of so many, when nobody looks

Player::Memory* memory = nullptr;
bool shared = false, watched = false;
std::filesystem::path hosted;

/// Pictures take most of the time: what nobody sees is only drawn now and then, to notice when that fails.
void DrawRarely() {
    Stage::hooks.draw = [draw = Stage::hooks.draw] {
        if (Clock::Count() % drawnFrames == 0) draw();
    };
}

}  // namespace

void Player::Start(const Options& options, Memory& kept) {
    memory = &kept;
    shared = !options.server.empty();
    watched = options.window;
    hosted = options.world;
    if (!watched) setenv("SDL_AUDIODRIVER", "dummy", 0);
    Game::Start({.data = options.data,
                 .server = options.server,
                 .assets = options.assets,
                 .scene = options.scene,
                 .width = options.width,
                 .height = options.height,
                 .visible = options.window,
                 .resizable = false});
    if (!watched) DrawRarely();
    if (!shared) Services::FollowGameClock(memory->clock);
    Services::SetOffline(memory->offline);
    Random::Seed(1);
}

void Player::Leave() {
    SDL_Event closing{.type = SDL_QUIT};
    SDL_PushEvent(&closing);
    for (double waited = 0; !Stage::Quitting(); waited += frame) {
        if (waited > patienceAtTheEnd) throw StepFailed("the game does not end");
        RunFrame();
    }
    Game::Stop();
}

void Player::RunFrame() {
    if (Stage::Quitting()) throw std::runtime_error("the game has ended");
    const double passed = shared || watched ? Game::WaitForFrame() : frame;
    Game::RunFrame(shared ? passed : frame);
    if (shared) return;
    Services::WaitForAnswers();
    memory->clock = OutsideClock::Now();
}

void Player::Wait(double seconds) {
    const double end = Clock::Real() + seconds - frame / 2;
    while (Clock::Real() < end) RunFrame();
}

void Player::Until(double seconds, const std::function<void()>& holds) {
    const double end = Clock::Real() + seconds;
    for (;;) {
        try {
            return holds();
        } catch (const StepFailed&) {
            if (Clock::Real() >= end) throw;
        }
        RunFrame();
    }
}

void Player::Touch(Vec2 screen) {
    Touches::Press(finger, screen);
    RunFrame();
    Touches::Lift(finger);
    RunFrame();
    if (!Stage::Quitting()) RunFrame();  // what the touch has opened wakes up
}

void Player::Pull(Vec2 from, double seconds, const std::function<Vec2()>& to) {
    Touches::Press(finger, from);
    RunFrame();
    const double end = Clock::Real() + seconds - frame / 2;
    while (Clock::Real() < end) {
        Touches::Move(finger, to());
        RunFrame();
    }
    Touches::Lift(finger);
    RunFrame();
}

void Player::SetOffline(bool offline) {
    memory->offline = offline;
    Services::SetOffline(offline);
}

// The game may end before its next frame.
void Player::SkipTime(double seconds) {
    Services::SkipTime(seconds);
    if (!shared) memory->clock = OutsideClock::Now();
}

bool Player::Give(const Order& order) {
    if (hosted.empty()) return false;
    Store store(hosted / "world.db");
    store.Give(order);
    while (store.HasOrders()) RunFrame();
    return true;
}
