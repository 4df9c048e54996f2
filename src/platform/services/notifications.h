#pragma once

#include <functional>
#include <string>

/// Desktop notifications that appear later. Those that come due while the game is closed appear at its next start.
class Notifications {
public:
    /// Shows it after `seconds` on the device's clock; replaces a waiting notification with the same id.
    static void Schedule(int id, const std::string& title, const std::string& text, double seconds);
    static void Cancel(int id);
    static void CancelAll();
    /// Drops one that came due while the game was closed, so that it is not shown now.
    static void DropOverdue(int id);

    /// Shows what is due; called once a frame.
    static void ShowDue();
    /// Looks up anew what is due next, after the clock or the folder has changed.
    static void Forget();
    /// Shows a notification at once: with the desktop's notifier, unless a test replaces it.
    static std::function<void(const std::string& title, const std::string& text)> show;
};
