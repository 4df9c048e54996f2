#include "tools/drive/player.h"

#include <SDL2/SDL_events.h>

#include "persistence/online.h"
#include "platform/input/touch.h"
#include "platform/services/outside_clock.h"
#include "platform/services/services.h"
#include "platform/stage/clock.h"
#include "platform/stage/random.h"
#include "platform/stage/stage.h"
#include "platform/widgets/interface.h"
#include "server/store.h"
#include "startup/game.h"
#include "startup/side_entrance.h"
#include "tools/drive/pace.h"
#include "tools/drive/script.h"
#include "tools/test_panel/test_panel.h"

namespace {

constexpr double frame = 1.0 / 60;
constexpr int finger = 1, otherThumb = 2;
constexpr double patienceAtTheEnd = 10;
constexpr uint64_t drawnFrames = 60;  // without a window, only one frame in so many is drawn

Player::Memory* memory = nullptr;
bool shared = false, watched = false, pulling = false;
std::filesystem::path hosted;

/// Seconds since the start, by which scripts wait. Only the beginning of a long frame counts, as in the game itself
/// (see Clock): otherwise, on a busy machine, scripts would leave the game too little time.
double lived = 0;
constexpr double longestFrame = 0.1;
/// In a shared world, `Until` waits this many times as long: on a busy machine, the others and the server are slow too.
constexpr double patienceWithOthers = 4;

/// Drawing takes most of the time. While there is no window, a few frames are still drawn, to notice errors in that. In
/// the others, lists still put their rows into place, as that decides what a finger may press.
void DrawRarely() {
    Stage::hooks.draw = [draw = Stage::hooks.draw] {
        Clock::Count() % drawnFrames == 0 ? draw() : void(Interface::At({}));
    };
}

}  // namespace

void Player::Start(const Options& options, Memory& kept) {
    memory = &kept;
    shared = !options.server.empty();
    watched = options.window;
    hosted = options.world;
    // Scripts expect English texts, whatever the machine speaks.
    setenv("LANG", "C", 1);
    unsetenv("LANGUAGE");
    if (!watched) setenv("SDL_AUDIODRIVER", "dummy", 0);
    Game::Start({.data = options.data,
                 .server = options.server,
                 .width = options.width,
                 .height = options.height,
                 .visible = options.window,
                 .resizable = false});
    if (!options.scene.empty()) OpenScene(options.scene);
    if (!watched) DrawRarely();
    if (!shared) Services::FollowGameClock(memory->clock);
    Services::SetOffline(memory->offline);
    Random::Seed(options.seed);
}

void Player::OpenScene(std::string_view name) {
    name == TestPanel::scene ? TestPanel::Open() : SideEntrance::Open(name);
}

bool Player::KnowsScene(std::string_view name, bool ownWorld) {
    return name == TestPanel::scene || SideEntrance::Knows(name, ownWorld);
}

void Player::Leave() {
    SDL_Event closing{.type = SDL_QUIT};
    SDL_PushEvent(&closing);
    if (Online::IsOffline()) {  // the first attempt only shows a warning, and doesn't take a double click
        Wait(1);
        SDL_PushEvent(&closing);
    }
    for (double waited = 0; !Stage::Quitting(); waited += frame) {
        if (waited > patienceAtTheEnd) throw StepFailed("the game does not end");
        RunFrame();
    }
    Game::Stop();
}

void Player::RunFrame() {
    if (Stage::Quitting()) throw std::runtime_error("the game has ended");
    const double waited = shared || watched ? Game::WaitForFrame() : frame;
    const double passed = shared ? waited : frame;
    Pace::Frame();
    Game::RunFrame(passed);
    lived += std::min(passed, longestFrame);
    if (shared) return;
    Services::WaitForAnswers();
    memory->clock = OutsideClock::Now();
}

void Player::Wait(double seconds) {
    const double end = lived + seconds - frame / 2;
    while (lived < end) RunFrame();
}

void Player::Until(double seconds, const std::function<void()>& holds) {
    const double end = lived + seconds * (shared ? patienceWithOthers : 1);
    for (;;) {
        try {
            return holds();
        } catch (const StepFailed&) {
            if (lived >= end) throw;
        }
        RunFrame();
    }
}

void Player::Touch(Vec2 screen) {
    const int thumb = pulling ? otherThumb : finger;
    Touches::Press(thumb, screen);
    RunFrame();
    Touches::Lift(thumb);
    RunFrame();
    if (!Stage::Quitting()) RunFrame();  // starts what the touch may have opened
}

void Player::Pull(Vec2 from, double seconds, const std::function<Vec2()>& to) {
    {
        const struct Down {
            explicit Down(Vec2 place) {
                Touches::Press(finger, place);
                pulling = true;
            }
            ~Down() {
                Touches::Lift(finger);
                pulling = false;
            }
        } down(from);
        RunFrame();
        const double end = lived + seconds - frame / 2;
        while (lived < end) {
            Touches::Move(finger, to());
            RunFrame();
        }
    }
    RunFrame();
}

void Player::SetOffline(bool offline) {
    memory->offline = offline;
    Services::SetOffline(offline);
}

void Player::SetFocus(bool has) {
    SDL_Event change{.type = SDL_WINDOWEVENT};
    change.window.event = has ? SDL_WINDOWEVENT_FOCUS_GAINED : SDL_WINDOWEVENT_FOCUS_LOST;
    SDL_PushEvent(&change);
    RunFrame();
}

// Keeps the new time at once, as the game may end before its next frame.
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
