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
#include "persistence/outbox.h"
#include "persistence/raid_record.h"
#include "persistence/save_data.h"
#include "platform/picture/particles.h"
#include "platform/sound/sound.h"
#include "platform/stage/clock.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/moments.h"
#include "state/stocks.h"
#include "texts/interface.h"
#include "texts/lang.h"
#include "texts/shortages.h"

// Building and upgrading: paid at once, and complete by the server's clock. A guest only has the game's clock.

namespace {

std::vector<Goods> PriceOf(int chamber) {
    std::vector<Goods> price;
    for (const auto& [stock, byLevel] : chambers[chamber].costs) {
        if (stock) price.push_back({stock, (*byLevel)[Puntos.chambers[chamber].level]});
    }
    return price;
}

/// The first chamber of an account is free.
bool IsFirst(int chamber) { return chamber == Chamber::Food && Puntos.chambers[chamber].level == 0; }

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
    const bool more = Puntos.chambers[chamber].level < chambers[chamber].TopLevel();
    if (!more) Alerts::ShowAlert(Lang::maxbuild);
    return more;
}

void ColonyMenu::Begin(int chamber) {
    Happened(Deed::ChamberBegun, chamber);
    Notis::NotiUpgrade(chamber, (*chambers[chamber].time)[Puntos.chambers[chamber].level]);
    SaveData::SaveTimes(chamber, true);  // which starts the countdown
    if (IsFirst(chamber)) SaveData::InitialWrite();
}

void ColonyMenu::SaveStartTime(int chamber, int64_t seconds) {
    const double left = static_cast<double>(seconds);
    const int full = (*chambers[chamber].time)[Puntos.chambers[chamber].level];
    upgrades[static_cast<size_t>(chamber)] = {true, left, Puntos.account.guest ? left : full};
}

// --- Counting down ---

void ColonyMenu::Frame() {
    for (int chamber = 0; chamber < static_cast<int>(upgrades.size()); ++chamber) CountDown(chamber);
    ShowProgress();
}

void ColonyMenu::CountDown(int chamber) {
    Upgrade& upgrade = upgrades[static_cast<size_t>(chamber)];
    if (!upgrade.running) return;
    upgrade.left -= Clock::Frame();
    if (Left(chamber) > 0) return;
    Complete(chamber);
    ClickRoom(chamber);  // not after "Finish": by then the player may be reading about another one
}

/// The server's time goes on while the game stands still or the machine sleeps, and no player can change it.
double ColonyMenu::Left(int chamber) const {
    const Upgrade& upgrade = upgrades[static_cast<size_t>(chamber)];
    const auto passed = static_cast<double>(SecondsSince(Puntos.chambers[chamber].start));
    const double ofThisSecond = static_cast<double>(Puntos.account.nettime % 1000) / 1000;
    return std::clamp(Puntos.account.guest ? upgrade.left : upgrade.length - passed - ofThisSecond, 0.0,
                      upgrade.length);
}

int64_t ColonyMenu::SecondsLeft(int chamber) const {
    return Upgrading(chamber) ? std::llround(std::ceil(Left(chamber))) : 0;
}

void ColonyMenu::Complete(int chamber) {
    upgrades[static_cast<size_t>(chamber)] = {};
    const int level = ++Puntos.chambers[chamber].level;
    Notis::CancelNoti(chamber);
    Sound::Play("build_done");
    OpenUp(chamber, level);
    if (const Object* room = RoomOf(chamber)) {
        for (const char* moment : {"dust", "joy"}) Particles::Burst(moment, room->Position());
    }
    Happened(Deed::ChamberBuilt, chamber);
    SaveData::SaveTimes(chamber, false);
    Outbox::Save(Writer::ChamberLevels);
    Alerts::ShowAlertWindow(Alerts::Outcome, Lang::upgradecomplete, IconOf(chamber));
    LoadMapChambersandBarriers();
    ShowChamber();
    Menus::UpdateChamberStars();
    Menus::UpdateResources();
    if (QueenAnt* mother = QueenAnt::The(); mother && chamber == Chamber::Food) mother->CheckIfCanLayEggs();
}

/// What a new level sets off elsewhere.
void ColonyMenu::OpenUp(int chamber, int level) {
    if (chamber == Chamber::Queen && level == 2 && !Puntos.account.guest) {
        SaveData::InitialSavePVPData();
        RaidRecord::Save();
    }
    if (chamber == Chamber::Resin && TreeHandler::The()) TreeHandler::The()->RefreshMaxter();
    if (level != 1) return;
    if (chamber == Chamber::Honeydew) AphidFarmHandler::The()->FirstSpawn();
    if (chamber == Chamber::Water && DayNight::The()) DayNight::The()->FirstFrogSpawn();
}

// --- Finishing for gems ---

int ColonyMenu::GemPrice(int chamber) const {
    return std::clamp(static_cast<int>(std::ceil(static_cast<float>(Left(chamber)) / 30)), 1, 15000);
}

Handler ColonyMenu::FinishwithGems() {
    const int chamber = selectedch;
    const int price = GemPrice(chamber);
    if (!Upgrading(chamber)) co_return;
    if (Puntos.stock.gems < price) co_return Alerts::ShowAlert(Lang::nogems);
    const Till::Deal finished{
        .price = {{&Puntos.stock.gems, price}},
        .possible =
            [=, this](Till::Deal& deal) {
                deal.price.front().amount = std::min(price, GemPrice(chamber));  // time has gone on
                return Upgrading(chamber) && Left(chamber) > 0;
            },
        .give = [=, this] { Complete(chamber); },
    };
    co_await Till::Close(finished);
}

void ColonyMenu::UpdateWindowsAfterLoadData(int chamber) {
    if (Upgrading(chamber)) ShowChamber();
}
