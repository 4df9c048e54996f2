#pragma once

#include <string>

#include "platform/stage/single.h"

/// Notifications on the device: a chamber is ready, a creature has appeared, the colony needs its player. They can be
/// switched off.
class Notis : public Single<Notis> {
public:
    void Created() override;
    void Started() override { Noti24(); }
    /// A guest's colony ends with its map, and so do its notifications.
    void Disabled() override;

    /// Shows a notification later, by the device's clock. It replaces a waiting one with the same id.
    static void ShowNoti(const std::string& title, const std::string& text, int64_t secondsFromNow, int id);
    static void CancelNoti(int id);
    /// Reminds a player who stays away for a day.
    static void Noti24();
    /// Tells that a chamber is ready, unless the player has seen it by then.
    static void NotiUpgrade(int chamber, int64_t seconds);
    /// Schedules all notifications anew, after they were switched on.
    static void Renew();

    /// Called when the game starts: a player who has come back needs no reminder.
    static void DropOverdueCall();
};
