#include "interface/notis.h"

#include "platform/services/notifications.h"
#include "state/puntos.h"

void Notis::ShowNoti(const std::string& title, const std::string& text, int64_t seconds, int id) {
    if (Puntos.shownoti == 1) Notifications::Schedule(id, title, text, static_cast<double>(seconds));
}

void Notis::CancelNoti(int id) { Notifications::Cancel(id); }
