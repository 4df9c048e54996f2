#include "startup/game.h"

#include <chrono>
#include <thread>

#include "interface/load_text.h"
#include "interface/notis.h"
#include "persistence/home_map_calls.h"
#include "persistence/online.h"
#include "persistence/outbox.h"
#include "persistence/restored_world.h"
#include "persistence/save_data.h"
#include "platform/picture/font.h"
#include "platform/picture/pictures.h"
#include "platform/picture/window.h"
#include "platform/services/notifications.h"
#include "platform/services/services.h"
#include "platform/sound/sound.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/stage.h"
#include "platform/widgets/button.h"
#include "platform/widgets/interface.h"
#include "platform/widgets/label.h"
#include "pvp/arena/raid_arena.h"
#include "startup/device_settings.h"
#include "startup/loading_screen.h"
#include "startup/side_entrance.h"
#include "state/account.h"
#include "state/settings.h"
#include "texts/lang.h"
#include "texts/languages.h"

namespace {

void FindAssets() {
    // Not by the name with which the program was called: that may be a link, or a mere name from the PATH.
    const std::filesystem::path assets = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "assets";
    Layout::folder = (assets / "layouts").string();
    Pictures::folder = (assets / "pictures").string();
    Fonts::folder = (assets / "fonts").string();
    Sound::folder = (assets / "sounds").string();
}

void TeachScenes() {
    for (const char* scene : {"Logo", "Intro", "LoadingScene", "Scene01", "PVPScene", "CoopRoom", "CoopRoom2",
                              "CoopRoom3", "TestCoop3", "Trailer"}) {
        Stage::TeachScene(scene, [scene] { Layout::Load(std::string("scenes/") + scene); });
    }
}

/// Whether the game stands still while its window doesn't have the focus. The home map and raids do, once they are
/// loaded; in a room, the friends go on fighting.
bool WaitsForPlayer() {
    if (Stage::Scene() == "PVPScene") return RaidArena::Begun();
    return Stage::Scene() == "Scene01" && (Puntos.account.guest || SaveData::AtHome());
}

void ConnectModules() {
    Sound::wanted = [] { return Puntos.settings.sfx == 1; };
    Music::wanted = [] { return Puntos.settings.music == 1; };
    Label::textOf = [](std::string_view key) -> std::optional<std::string> {
        const Text text = Lang::Find(key);
        return text ? std::optional<std::string>(text) : std::nullopt;
    };
    Stage::hooks.answers = [] { Services::DeliverAnswers(); };
    Stage::hooks.endOfFrame = [] {
        Notifications::ShowDue();
        RestoredWorld::LeaveColony();
        Services::EndOfFrame();
    };
    Stage::hooks.needsFocus = WaitsForPlayer;
    homeMap.cover = CoverScene;
}

}  // namespace

/// Clears whatever an earlier game in the same process left behind.
static void ForgetEarlierGame() {
    Stage::Clear();
    Clock::Reset();
    Online::Reset();
    Outbox::Reset();
    homeMap = {};
    Puntos.StartAfresh();
}

void Game::Start(const Options& options) {
    ForgetEarlierGame();
    FindAssets();
    Services::Start({.folder = options.data, .server = options.server});
    Notis::DropOverdueCall();
    ReadDeviceSettings();
    ConnectModules();
    Window::Open(
        {.width = options.width, .height = options.height, .visible = options.visible, .resizable = options.resizable});
    Interface::Open();
    Sound::Open();
    Layout::Load("layers");
    TeachScenes();
    options.scene.empty() ? Stage::OpenScene("Logo") : SideEntrance::Open(options.scene);
}

void Game::Stop() {
    Stage::Clear();
    Sound::Close();
    Window::Close();
    Services::WaitForAnswers();  // what was written last is still on its way
    Services::Stop();
}

void Game::RunFrame(double seconds) { Stage::RunFrame(seconds); }

double Game::WaitForFrame() {
    using Clock = std::chrono::steady_clock;
    static constexpr auto frame = std::chrono::nanoseconds(1'000'000'000 / 60);
    static Clock::time_point before = Clock::now(), due = before;
    due += frame;
    std::this_thread::sleep_until(due);
    const auto now = Clock::now();
    if (now - due > frame) due = now;  // missed frames are not made up for
    return std::chrono::duration<double>(now - std::exchange(before, now)).count();
}
