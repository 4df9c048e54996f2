#include "colony/queen_ant.h"
#include "colony/tree_handler.h"
#include "economy/deeds.h"
#include "economy/till.h"
#include "garden/aphid_farm.h"
#include "homemap/day_night.h"
#include "interface/alerts.h"
#include "interface/colony_menu.h"
#include "interface/menus.h"
#include "interface/notis.h"
#include "interface/sound_fxs.h"
#include "persistence/save_data.h"
#include "platform/picture/particles.h"
#include "platform/sound/sound.h"
#include "platform/stage/clock.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "state/moments.h"
#include "state/puntos.h"
#include "texts/lang.h"

// The life of a build: paid at once, counted down frame by frame, and complete when the server's clock agrees.

namespace {

// What stands on the message of a finished chamber.
constexpr int completionIcons[] = {4, 5, 7, 6, 12, 13, 14, 17, 25, 50};

int64_t ServerSeconds() { return Puntos.nettime / 1000; }

std::vector<Goods> PriceOf(int chamber) {
    std::vector<Goods> price;
    for (const auto& [stock, byLevel] : chambers[chamber].costs) {
        if (stock) price.push_back({stock, (*byLevel)[Puntos.ChamberLevel(chamber)]});
    }
    return price;
}

/// The first chamber of an account is free.
bool IsFirst(int chamber) { return chamber == Chamber::Food && Puntos.ChamberLevel(chamber) == 0; }

}  // namespace

// --- Starting ---

Handler ColonyMenu::ClickBuildUpgrade() {
    const int chamber = selectedch;  // what was pressed, not what is selected later
    const Till::Deal upgrade{
        .price = IsFirst(chamber) ? std::vector<Goods>() : PriceOf(chamber),
        .possible = [=, this](auto&) { return CanBegin(chamber); },
        .give = [=, this] { Begin(chamber); },
        .guests = true,
    };
    const bool built = co_await Till::Close(upgrade);
    if (built) ShowChamber();
}

bool ColonyMenu::CanBegin(int chamber) const {
    if (Upgrading(chamber)) return false;  // nobody pays twice
    SoundFxs::MenuClick2();
    const bool more = Puntos.ChamberLevel(chamber) < chambers[chamber].TopLevel();
    if (!more) Alerts::ShowAlert(Lang.maxbuild);
    return more;
}

void ColonyMenu::Begin(int chamber) {
    Happened(Deed::ChamberBegun, chamber);
    Notis::NotiUpgrade(chamber, (*chambers[chamber].time)[Puntos.ChamberLevel(chamber)]);
    SaveData::SaveTimes(chamber, true);  // which starts the countdown
    if (IsFirst(chamber)) SaveData::InitialWrite();
}

void ColonyMenu::SaveStartTime(int chamber, int64_t seconds) {
    const double left = static_cast<double>(seconds);
    const int full = (*chambers[chamber].time)[Puntos.ChamberLevel(chamber)];
    upgrades[static_cast<size_t>(chamber)] = {true, left, Puntos.guest ? left : full};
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
    if (upgrade.left == 0 && EndConfirmed(chamber)) Complete(chamber);
}

int64_t ColonyMenu::SecondsLeft(int chamber) const {
    return Upgrading(chamber) ? std::llround(std::ceil(upgrades[static_cast<size_t>(chamber)].left)) : 0;
}

/// A device's clock can be turned; the server's cannot.
bool ColonyMenu::EndConfirmed(int chamber) const {
    if (Puntos.guest) return true;
    SaveData::SaveSrvTime();
    return SecondsSince(Puntos.*chambers[chamber].start) >= (*chambers[chamber].time)[Puntos.ChamberLevel(chamber)];
}

void ColonyMenu::Complete(int chamber) {
    upgrades[static_cast<size_t>(chamber)] = {};
    const int level = ++(Puntos.*chambers[chamber].level);
    Notis::CancelNoti(chamber);
    Sound::Play("build_done");
    OpenUp(chamber, level);
    if (const Object* room = RoomOf(chamber)) {
        for (const char* moment : {"dust", "joy"}) Particles::Burst(moment, room->Position());
    }
    Happened(Deed::ChamberBuilt, chamber);
    SaveData::SaveTimes(chamber, false);
    SaveData::SaveChambers();
    Alerts::ShowAlertWindow(Lang.upgradecomplete, 10, completionIcons[chamber]);
    LoadMapChambersandBarriers();
    ClickRoom(chamber);
    ShowChamber();
    Menus::UpdateChamberStars();
    Menus::UpdateResources();
    if (QueenAnt* mother = QueenAnt::The(); mother && chamber == Chamber::Food) mother->CheckIfCanLayEggs();
}

/// What a new level sets off elsewhere.
void ColonyMenu::OpenUp(int chamber, int level) {
    if (chamber == Chamber::Queen && level == 2 && !Puntos.guest) {
        SaveData::InitialSavePVPData();
        SaveData::SavePVPData();
    }
    if (chamber == Chamber::Resin && TreeHandler::The()) TreeHandler::The()->RefreshMaxter();
    if (level != 1) return;
    if (chamber == Chamber::Honeydew) AphidFarmHandler::The()->FirstSpawn();
    if (chamber == Chamber::Water && DayNight::The()) DayNight::The()->FirstFrogSpawn();
}

// --- Finishing for gems ---

int ColonyMenu::GemPrice(int chamber) const {
    const double left = upgrades[static_cast<size_t>(chamber)].left;
    return std::clamp(static_cast<int>(std::ceil(static_cast<float>(left) / 30)), 1, 15000);
}

/// The button to finish appears where the one to build was: a double click must not pay.
bool ColonyMenu::JustBegun(int chamber) const {
    constexpr double doubleClick = 0.4;
    const Upgrade& upgrade = upgrades[static_cast<size_t>(chamber)];
    return upgrade.length - upgrade.left < doubleClick;
}

Handler ColonyMenu::FinishwithGems() {
    const int chamber = selectedch;
    const int price = GemPrice(chamber);
    if (!Upgrading(chamber) || JustBegun(chamber)) co_return;
    if (Puntos.gems < price) co_return Alerts::ShowAlert(Lang.nogems);
    const Till::Deal finished{
        .price = {{&StockState::gems, price}},
        .possible = [=, this](auto&) { return Upgrading(chamber); },
        .give = [=, this] { Complete(chamber); },
    };
    co_await Till::Close(finished);
}

// --- Time that passed without the game ---

void ColonyMenu::RecoverTime() {
    constexpr int64_t known = 1000;
    const int64_t now = ServerSeconds();
    if (Puntos.guest || Puntos.nettime < known || now == lastsavedtime) return;
    lastsavedtime = now;
    for (int chamber = 0; chamber < static_cast<int>(upgrades.size()); ++chamber) {
        Upgrade& upgrade = upgrades[static_cast<size_t>(chamber)];
        if (!upgrade.running) continue;
        const double left = upgrade.length - static_cast<double>(SecondsSince(Puntos.*chambers[chamber].start));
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
