#include "interface/menus.h"

#include "colony/behaviour_worker.h"
#include "homemap/move_player.h"
#include "interface/colony_menu.h"
#include "interface/resource_display.h"
#include "interface/sound_fxs.h"
#include "persistence/home_map_calls.h"
#include "persistence/save_data.h"
#include "platform/picture/canvas.h"
#include "platform/services/device.h"
#include "platform/sound/sound.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "platform/widgets/button.h"
#include "platform/widgets/joystick.h"
#include "platform/widgets/label.h"
#include "startup/tutorial.h"
#include "state/puntos.h"

static const Behaviour known("Menus", Behaviour::Adds<Menus>);

namespace {

/// The windows of which at most one is open, in the order in which they are closed, with the button that toggles each.
struct Window {
    std::string_view panel, button;
    void (Menus::*toggle)();
};
constexpr Window windows[] = {
    {"populationRow", "popbt", &Menus::PopulationBt},
    {"anthillpanel", "colonybt", &Menus::ClickAnthill},
    {"behaviourpanel", "workersbt", &Menus::ClickBehaviour},
    {"armypanel", "armybt", &Menus::ClickArmy},
    {"optCanvas", "optbt", &Menus::ClickOptions},
    {"gempanel", "gembt", &Menus::ClickGem},
};

}  // namespace

void Menus::Created() {
    const auto connect = [this](std::string_view path, auto handler) {
        owner.Need<Button>(path).pressed = [this, handler] { (this->*handler)(); };
    };
    for (const Window& window : windows) {
        connect("buttons/" + std::string(window.button), window.toggle);
        connect(std::string(window.panel) + "/close", window.toggle);
    }
    connect("buttons/mapbt", &Menus::OpenMap);
    connect("mappanel/close", &Menus::CloseMap);
    connect("buttons/exitbt", &Menus::ExitBT);
    homeMap.refreshStocks = &Menus::UpdateResources;
    homeMap.showWarning = [](Text warning) { ResourceDisplay::Write("networkwarn", warning); };
}

void Menus::Started() {
    Puntos.beemode = Puntos.menuopen = false;
    Puntos.alreadysaved = false;
    owner.Need<Label>("buttons/exitbt/exittext").Say(Puntos.guest ? "exitguest" : "exit");
    owner.Need("buttons/gembt").SetActive(!Puntos.guest);
    PlaceJoystick();
    Start(HandOverMusic());
    UpdateChamberStars();
    UpdateResources();
}

/// Where the player has put it, unless that is off the screen.
void Menus::PlaceJoystick() {
    auto& joystick = owner.Need<Joystick>("joystick");
    joystick.owner.SetActive(Puntos.joystickmode);
    const Vec2 place = Canvas::FromScreen(Puntos.joypos);
    if (Puntos.joystickmoved && Area{{}, Canvas::Size()}.Has(place)) joystick.MoveTo(Puntos.joypos);
}

/// The title's music goes on for a while, then the meadow has its own.
Routine Menus::HandOverMusic() {
    constexpr double titleSeconds = 30;
    const auto titles = [] { return Music::Playing().starts_with("music/title"); };
    if (titles()) {
        co_await RealSeconds(titleSeconds);
        if (!titles()) co_return;
    }
    if (Music::Playing().empty() || titles()) SoundFxs::MusicBG();
}

// --- Windows ---

bool Menus::Toggle(std::string_view window) {
    SoundFxs::MenuOpen();
    Object& panel = owner.Need(window);
    const bool opens = !panel.Active();
    if (opens) DisableOtherWindows();
    panel.SetActive(opens);
    Puntos.menuopen = opens;
    return opens;
}

void Menus::Close(std::string_view window) { owner.Need(window).SetActive(false); }

void Menus::DisableOtherWindows() {
    if (Puntos.firstimer == 1 && !Puntos.alreadysaved) {
        SaveData::ForceOnline();
        SaveData::SaveAll(false);
    }
    if (MovePlayer* player = MovePlayer::The(); player && Puntos.beemode) player->StopMoving();
    Puntos.menuopen = false;
    if (!The()) return;
    for (const Window& window : windows) The()->Close(window.panel);
}

void Menus::PopulationBt() { Toggle("populationRow"); }

void Menus::ClickAnthill() {
    if (Toggle("anthillpanel")) SaveData::SaveSrvTime();
}

void Menus::ClickBehaviour() {
    if (!Toggle("behaviourpanel")) return;
    if (BehaviourWorker::The()) BehaviourWorker::The()->AssignValuesAccordingToMap();
    if (Puntos.tutindexcompleted == 5) Tutorial::TriggerNextTut();
}

void Menus::ConfirmBehav() {
    Close("behaviourpanel");
    Puntos.menuopen = false;
}

void Menus::ClickArmy() {
    if (Toggle("armypanel")) UpdateResources();
}

void Menus::ForceCloseArmy() {
    if (!owner.Need("armypanel").Active()) return;
    Close("armypanel");
    Puntos.menuopen = false;
}

void Menus::ClickOptions() { Toggle("optCanvas"); }

void Menus::ClickGem() { Toggle("gempanel"); }

void Menus::OpenMap() {
    Object& map = owner.Need("mappanel");
    map.SetActive(!map.Active());
}

void Menus::CloseMap() { Close("mappanel"); }

Handler Menus::ExitBT() {
    if (Puntos.joystickmoved && Puntos.joypos != Vec2{}) {
        Settings::Set("joyposx", Puntos.joypos.x);
        Settings::Set("joyposy", Puntos.joypos.y);
    }
    if (Puntos.guest) co_return Stage::Quit();
    // GCC 12 breaks a function that has no variable and waits in a condition.
    const bool online = co_await SaveData::TestNew3();
    if (!online || !SaveData::SaveAfterQuit()) co_return;
    owner.Need<Button>("buttons/exitbt").pressable = false;
    SoundFxs::MenuClick();
}

// --- The numbers ---

void Menus::UpdateResources() { ResourceDisplay::Refresh(); }
void Menus::ShowStatus(const std::string& text) { ResourceDisplay::ShowStatus(text); }

/// On the floor of each chamber lie twelve stars. Levels only rise.
void Menus::UpdateChamberStars() {
    if (!The()) return;
    for (const Chamber& chamber : chambers) {
        const Object* room = ColonyMenu::RoomOf(static_cast<int>(&chamber - chambers));
        if (!room) continue;
        const auto& stars = room->Need("stars").Children();
        const int level = std::min(Puntos.*chamber.level, static_cast<int>(stars.size()));
        for (int i = 0; i < level; ++i) stars[static_cast<size_t>(i)]->SetActive(true);
    }
}
