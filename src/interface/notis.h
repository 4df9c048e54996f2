#pragma once

#include <string>

/// Notices on the device: a chamber is ready, come back tomorrow.
class Notis {
public:
    static void ShowNoti(const std::string& title, const std::string& text, int64_t secondsFromNow, int id);
    static void CancelNoti(int id);
};
