/*
 * Puts the end of the day before other messages: after it, a notice to claim quests or restart
 * replaces the limit.
 */
#include "interface/today.h"

#include "interface/alerts.h"
#include "persistence/new_day.h"
#include "texts/feasts.h"
#include "texts/lang.h"

bool LoadedToday() {
    if (!DayIsOver()) return true;
    Alerts::ShowAlert(QuestsToClaim() ? Lang::claimfirst : Lang::restart2);
    return false;
}

void TellLimit(const std::string& limit) {
    if (LoadedToday()) Alerts::ShowAlert(limit);
}
