#include "colony/queen_ant.h"
#include "economy/quests.h"
#include "homemap/day_night.h"
#include "interface/alerts.h"
#include "interface/colony_menu.h"
#include "interface/menus.h"
#include "interface/notis.h"
#include "interface/press.h"
#include "interface/sound_fxs.h"
#include "persistence/save_data.h"
#include "platform/stage/clock.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "startup/tutorial.h"
#include "state/puntos.h"
#include "texts/lang.h"

// The life of a build: paid at once, counted down frame by frame, and complete when the server's clock agrees.

namespace {

constexpr int queen = 0, food = 2, bodyParts = 5, creatures = 6, honeydew = 7, resin = 8, water = 9;
// What stands on the message of a finished chamber.
constexpr int completionIcons[] = {4, 5, 7, 6, 12, 13, 14, 17, 25, 50};

int64_t ServerSeconds() { return Puntos.nettime / 1000; }

}  // namespace

// --- Starting ---

Handler ColonyMenu::ClickBuildUpgrade() {
    const int chamber = selectedch;
    if (Upgrading(chamber)) co_return;  // nobody pays twice
    Press press(upgrading);
    if (!press) co_return;
    if (!Puntos.guest) {
        const bool online = co_await SaveData::TestNew3();
        if (!online) co_return;
        // A start without a time would count from the year 1900.
        if (Puntos.nettime <= 0) co_return Alerts::ShowAlert(Lang.netstatus);
    }
    if (!Upgrading(chamber)) Build(chamber);
}

void ColonyMenu::Build(int chamber) {
    SoundFxs::MenuClick2();
    const int level = Puntos.ChamberLevel(chamber);
    const bool first = chamber == food && level == 0;
    if (level >= chambers[chamber].TopLevel()) return Alerts::ShowAlert(Lang.maxbuild);
    if (!first && !Pay(chamber)) return Alerts::ShowAlert(Lang.notenough);
    if (first && Puntos.tutindexcompleted == 0) Tutorial::TriggerNextTut();
    Begin(chamber);
    if (first) SaveData::InitialWrite();
    ShowChamber();
}

/// All of it, or nothing.
bool ColonyMenu::Pay(int chamber) {
    const int level = Puntos.ChamberLevel(chamber);
    const auto each = [&](auto call) {
        for (const ChamberCost& cost : chambers[chamber].costs) {
            if (cost.stock && !call(Puntos.*cost.stock, (*cost.price)[level])) return false;
        }
        return true;
    };
    if (!each([](int stock, int price) { return stock >= price; })) return false;
    return each([](int& stock, int price) {
        stock -= price;
        return true;
    });
}

void ColonyMenu::Begin(int chamber) {
    const int level = Puntos.ChamberLevel(chamber);
    const int seconds = (*chambers[chamber].time)[level];
    Notis::ShowNoti(Lang.upgradecomplete, Join({chambers[chamber].name, " ", Lang.level, level + 1}), seconds + 5,
                    chamber);
    SaveData::SaveResForced();
    SaveData::SaveTimes(chamber, true);  // which starts the countdown
    Menus::UpdateResources();
}

void ColonyMenu::SaveStartTime(int chamber, int64_t seconds) {
    const double left = static_cast<double>(seconds);
    const int full = (*chambers[chamber].time)[Puntos.ChamberLevel(chamber)];
    upgrades[static_cast<size_t>(chamber)] = {true, left, Puntos.guest ? left : full, false};
}

// --- Counting down ---

void ColonyMenu::Frame() {
    for (int chamber = 0; chamber < static_cast<int>(upgrades.size()); ++chamber) CountDown(chamber);
    ShowProgress();
}

void ColonyMenu::CountDown(int chamber) {
    Upgrade& upgrade = upgrades[static_cast<size_t>(chamber)];
    if (!upgrade.running) return;
    upgrade.left = std::max(upgrade.left - Clock::Frame(), 0.0);
    if (upgrade.left == 0 && (upgrade.paid || EndConfirmed(chamber))) Complete(chamber);
}

/// A device's clock can be turned; the server's cannot.
bool ColonyMenu::EndConfirmed(int chamber) const {
    if (Puntos.guest) return true;
    SaveData::SaveSrvTime();
    const int64_t end = Puntos.*chambers[chamber].start + (*chambers[chamber].time)[Puntos.ChamberLevel(chamber)];
    return end - ServerSeconds() < 1;
}

void ColonyMenu::Complete(int chamber) {
    upgrades[static_cast<size_t>(chamber)] = {};
    const int level = ++(Puntos.*chambers[chamber].level);
    Notis::CancelNoti(chamber);
    OpenUp(chamber, level);
    Quests::UpdateQuest(Quests::QuestOfChamber(chamber, level));
    SaveData::SaveTimes(chamber, false);
    SaveData::SaveChambers();
    Alerts::ShowAlertWindow(Lang.upgradecomplete, 10, completionIcons[chamber]);
    LoadMapChambersandBarriers();
    ClickRoom(chamber);
    ShowChamber();
    Menus::UpdateChamberStars();
    Menus::UpdateResources();
    if (QueenAnt* mother = QueenAnt::The(); mother && chamber == food) mother->CheckIfCanLayEggs();
}

/// What a new level sets off elsewhere.
void ColonyMenu::OpenUp(int chamber, int level) {
    const auto guide = [](int step) {
        if (Puntos.tutindexcompleted == step) Tutorial::TriggerNextTut();
    };
    if (chamber == queen && level == 2) {
        guide(9);
        if (!Puntos.guest) {
            SaveData::InitialSavePVPData();
            SaveData::SavePVPData();
        }
    }
    if (chamber == resin) Unbuilt("termites: more of them on the tree");
    if (level != 1) return;
    if (chamber == bodyParts) guide(15);
    if (chamber == creatures) guide(21);
    if (chamber == honeydew) Unbuilt("aphids: the first farm");
    if (chamber == water && DayNight::The()) DayNight::The()->FirstFrogSpawn();
}

// --- Finishing for gems ---

int ColonyMenu::GemPrice(int chamber) const {
    const double left = upgrades[static_cast<size_t>(chamber)].left;
    return std::clamp(static_cast<int>(std::ceil(static_cast<float>(left) / 30)), 1, 15000);
}

Handler ColonyMenu::FinishwithGems() {
    const int chamber = selectedch;
    const int price = GemPrice(chamber);
    Press press(actioning);
    if (!press || !Upgrading(chamber)) co_return;
    if (Puntos.gems < price) co_return Alerts::ShowAlert(Lang.nogems);
    const bool online = co_await SaveData::TestNew3();
    if (!online) co_return;
    Upgrade& upgrade = upgrades[static_cast<size_t>(chamber)];
    if (!upgrade.running || upgrade.paid || Puntos.gems < price) co_return;
    Puntos.gems -= price;
    Puntos.gemspent += price;
    upgrade.left = std::min(upgrade.left, 0.1);
    upgrade.paid = true;
    SaveData::SaveResForced();
    Menus::UpdateResources();
}

// --- Time that passed without the game ---

void ColonyMenu::RecoverTime() {
    constexpr int64_t known = 1000;
    const int64_t now = ServerSeconds();
    if (Puntos.guest || Puntos.nettime < known || now == lastsavedtime) return;
    lastsavedtime = now;
    for (int chamber = 0; chamber < static_cast<int>(upgrades.size()); ++chamber) {
        Upgrade& upgrade = upgrades[static_cast<size_t>(chamber)];
        if (!upgrade.running || upgrade.paid) continue;
        const double left = upgrade.length + static_cast<double>(Puntos.*chambers[chamber].start - now);
        upgrade.left = std::clamp(left, 1.0, std::max(upgrade.length, 1.0));
    }
}

Routine ColonyMenu::AskTimeAndRecover() {
    SaveData::SaveSrvTime();
    co_await RealSeconds(3);
    RecoverTime();
}

void ColonyMenu::FocusGained() {
    if (AnyRunning()) Start(AskTimeAndRecover());
}

void ColonyMenu::UpdateWindowsAfterLoadData(int chamber) {
    if (!Upgrading(chamber)) return;
    Start(AskTimeAndRecover());
    ShowChamber();
}
