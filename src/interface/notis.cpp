#include "interface/notis.h"

#include "interface/colony_menu.h"
#include "persistence/home_map_calls.h"
#include "persistence/save_data.h"
#include "platform/services/notifications.h"
#include "platform/stage/layout.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/settings.h"
#include "texts/common.h"
#include "texts/interface.h"
#include "texts/lang.h"

static const Behaviour known("Notis", Behaviour::Adds<Notis>);

namespace {
constexpr int comeBack = 24;  // an id; the others are the chambers' numbers, and those of what returns to the map
}

void Notis::Created() {
    homeMap.scheduleNotice = [](int notice, Text title, Text text, int64_t seconds) {
        ShowNoti(title, text, seconds, notice);
    };
    homeMap.cancelNotice = CancelNoti;
}

void Notis::Disabled() {
    for (int chamber = 0; Puntos.account.guest && chamber < static_cast<int>(std::size(chambers)); ++chamber) {
        CancelNoti(chamber);
    }
}

void Notis::ShowNoti(const std::string& title, const std::string& text, int64_t seconds, int id) {
    if (Puntos.settings.shownoti == 1) Notifications::Schedule(id, title, text, static_cast<double>(seconds));
}

void Notis::CancelNoti(int id) { Notifications::Cancel(id); }

void Notis::Noti24() {
    constexpr int day = 86'400;
    CancelNoti(comeBack);
    ShowNoti(Lang::comeback, Lang::antsneedyou, day, comeBack);
}

void Notis::NotiUpgrade(int chamber, int64_t seconds) {
    constexpr int tillItIsSeen = 5;
    const int level = Puntos.chambers[chamber].level + 1;
    ShowNoti(Lang::upgradecomplete, Join({chambers[chamber].name, " ", Lang::level, level}), seconds + tillItIsSeen,
             chamber);
}

void Notis::Renew() {
    Noti24();
    for (int chamber = 0; chamber < static_cast<int>(std::size(chambers)); ++chamber) {
        const int64_t left = ColonyMenu::The() ? ColonyMenu::The()->SecondsLeft(chamber) : 0;
        if (left > 0) NotiUpgrade(chamber, left);
    }
    SaveData::AnnounceReturns();
}

void Notis::DropOverdueCall() { Notifications::DropOverdue(comeBack); }
