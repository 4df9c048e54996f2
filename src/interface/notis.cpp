#include "interface/notis.h"

#include "persistence/home_map_calls.h"
#include "platform/services/notifications.h"
#include "platform/stage/layout.h"
#include "state/puntos.h"
#include "texts/lang.h"

static const Behaviour known("Notis", Behaviour::Adds<Notis>);

void Notis::Created() {
    homeMap.scheduleNotice = [](int notice, Text title, Text text, int64_t seconds) {
        ShowNoti(title, text, seconds, notice);
    };
    homeMap.cancelNotice = CancelNoti;
}

void Notis::ShowNoti(const std::string& title, const std::string& text, int64_t seconds, int id) {
    if (Puntos.shownoti == 1) Notifications::Schedule(id, title, text, static_cast<double>(seconds));
}

void Notis::CancelNoti(int id) { Notifications::Cancel(id); }

void Notis::Noti24() {
    constexpr int comeBack = 24, day = 86'400;
    CancelNoti(comeBack);
    ShowNoti(Lang.comeback, Lang.antsneedyou, day, comeBack);
}
