#pragma once

#include <string>

#include "platform/stage/single.h"

/// Notices on the device: a chamber is ready, a creature has appeared, come back tomorrow. The player may switch them
/// off.
class Notis : public Single<Notis> {
public:
    void Created() override;
    void Started() override { Noti24(); }

    /// In so many seconds of the device's clock. One number is one notice: a new one takes the old one's place.
    static void ShowNoti(const std::string& title, const std::string& text, int64_t secondsFromNow, int id);
    static void CancelNoti(int id);
    /// For whoever stays away for a day.
    static void Noti24();
};
