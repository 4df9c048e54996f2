#pragma once

#include <string>

#include "platform/stage/single.h"

/// Notices on the device: a chamber is ready, a creature has appeared, come back tomorrow. The player may switch them
/// off.
class Notis : public Single<Notis> {
public:
    void Created() override;
    void Started() override { Noti24(); }
    /// A guest's colony ends with its map, and so do its notices.
    void Disabled() override;

    /// In so many seconds of the device's clock. One number is one notice: a new one takes the old one's place.
    static void ShowNoti(const std::string& title, const std::string& text, int64_t secondsFromNow, int id);
    static void CancelNoti(int id);
    /// For whoever stays away for a day.
    static void Noti24();
    /// A chamber is ready, if the player has not seen it by then.
    static void NotiUpgrade(int chamber, int64_t seconds);
    /// All that the colony waits for, after notices were switched on.
    static void Renew();

    /// At the start of the game: whoever comes back need not be called.
    static void DropOverdueCall();
};
