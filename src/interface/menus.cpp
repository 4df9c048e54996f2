#include "interface/menus.h"

#include "economy/till.h"
#include "homemap/move_player.h"
#include "interface/alerts.h"
#include "interface/colony_menu.h"
#include "interface/game_window.h"
#include "interface/press.h"
#include "interface/resource_display.h"
#include "interface/sound_fxs.h"
#include "persistence/home_map_calls.h"
#include "persistence/save_data.h"
#include "platform/sound/sound.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/clan.h"
#include "state/coop.h"
#include "state/dungeon.h"
#include "state/home_map.h"
#include "state/quests.h"
#include "state/raid.h"
#include "texts/lang.h"

static const Behaviour known("Menus", Behaviour::Adds<Menus>);

void Menus::Created() {
    notices = owner.Need<Widget>("notices");
    countdowns = owner.Need<Widget>("countdowns");
    hudbt = owner.Need<Button>("hudbt");
    hudbt->pressed = [this] { ClickHud(); };
    owner.Need<Button>("mappanel/treebt").pressed = [this] { SwitchMapTree(); };
    owner.Need<Button>("buttons/exitbt").pressed = [this] { ExitBT(); };
    homeMap.refreshStocks = &Menus::UpdateResources;
    // The warning stays at the top of the screen. A player who has just pressed something also gets it as a toast.
    homeMap.showWarning = [](Text warning) {
        ResourceDisplay::Write("networkwarn", warning);
        if (warning && Press::Any()) Alerts::ShowAlert(warning);
    };
}

void Menus::Started() {
    Puntos.account.alreadysaved = Puntos.raid.testdef = false;
    owner.Need<Label>("buttons/exitbt/exittext").Say(Puntos.account.guest ? "exitguest" : "exit");
    for (const char* offer : {"buttons/gembt", "battlepanel/deftab", "battlepanel/ranktab"}) {
        owner.Need(offer).SetActive(!Puntos.account.guest);
    }
    const bool clans = Puntos.clan.clanon == 1 && Puntos.clan.clanban != 1;
    const bool rooms = Puntos.coop.coopon == 1 || Puntos.coop.crabon == 1 || Puntos.coop.frogon == 1;
    owner.Need("buttons/socialbt").SetActive(clans || rooms);
    Start(HandOverMusic());
    UpdateChamberStars();
    UpdateResources();
}

void Menus::Frame() {
    if (hid && Puntos.map.menuopen) ClickHud();  // windows can also be opened from the map, with "Plant"
    hudbt->pressable = !Puntos.map.menuopen && Clock::Real() >= hudlocked;
    // Behind a window, half of the notices along the top would still be seen.
    notices->alpha = Puntos.map.menuopen || hid ? 0 : 1;
    countdowns->alpha = Puntos.dungeon.dungeon || hid ? 0 : 1;  // they go on counting
}

/// Plays the title's music to its end, then the meadow's.
Routine Menus::HandOverMusic() {
    constexpr float lastTone = 0.8f;  // seconds, in which it fades
    const auto titles = [] { return Music::Playing().starts_with("music/title"); };
    if (Music::Playing().empty()) co_return SoundFxs::MusicBG();
    while (titles() && Music::SecondsLeft() > lastTone) co_await NextFrame{};
    if (titles()) SoundFxs::MusicBG();
}

// --- Windows ---

void Menus::ConfirmBehav() { owner.Need<GameWindow>("behaviourpanel").Close(); }
void Menus::ClickOptions() { owner.Need<GameWindow>("optCanvas").Toggle(); }

void Menus::DisableOtherWindows() {
    if (The() && Puntos.account.firstimer == 1 && !Puntos.account.alreadysaved) {
        SaveData::MarkOnline();
        SaveData::SaveAll(false);
    }
    if (MovePlayer* player = MovePlayer::The(); player && Puntos.map.beemode) player->StopMoving();
    GameWindow::CloseAll();
    constexpr double lockedFor = 3;
    if (The() && Clock::Real() >= The()->hudlocked) The()->hudlocked = Clock::Real() + lockedFor;
}

void Menus::SwitchMapTree() {
    Object &meadow = owner.Need("mappanel/map"), &tree = owner.Need("mappanel/treemap");
    tree.SetActive(meadow.Active());
    meadow.SetActive(!tree.Active());
    owner.Need<Button>("mappanel/treebt").Icon().Show(tree.Active() ? "icon/home" : "icon/tree");
}

void Menus::ClickHud() {
    hid = !hid;
    for (const char* part : {"stocks", "buttons", "sky"}) owner.Need(part).SetActive(!hid);
    owner.Need("guidebt").SetActive(!hid && !Puntos.quests.tutorialcompleted);
    owner.Need<Image>("hudbt/arrow").flip = !hid;
}

Handler Menus::ExitBT() {
    if (Puntos.account.guest) co_return Stage::Quit();
    const bool settled = co_await Till::Settle();
    if (!settled || !SaveData::SaveAfterQuit()) co_return;
    owner.Need<Button>("buttons/exitbt").BeginWait();  // until the game ends
    SoundFxs::MenuClick();
}

// --- The numbers ---

void Menus::UpdateResources() { ResourceDisplay::Refresh(); }
void Menus::ShowStatus(const std::string& text) { ResourceDisplay::ShowStatus(text); }

/// A chamber has a star on its floor for each level, and another piece of furniture for every third. Levels only rise,
/// so nothing has to be hidden again.
void Menus::UpdateChamberStars() {
    if (!The()) return;
    const auto show = [](const Object& things, int amount) {
        for (Object* thing : things.Children()) {
            if (amount-- > 0) thing->SetActive(true);
        }
    };
    for (const Chamber& chamber : chambers) {
        const Object* room = ColonyMenu::RoomOf(static_cast<int>(&chamber - chambers));
        if (!room) continue;
        show(room->Need("stars"), chamber.Level());
        show(room->Need("comforts"), chamber.Level() / 3);
    }
}
