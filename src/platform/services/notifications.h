#pragma once

#include <functional>
#include <string>

/// Messages of the desktop that come later, also when the game was closed: those that are overdue appear at its next
/// start.
class Notifications {
public:
    /// In so many seconds of the device's clock; replaces what waits under the same id.
    static void Schedule(int id, const std::string& title, const std::string& text, double seconds);
    static void Cancel(int id);
    static void CancelAll();
    /// One that came due while nobody was there to show it.
    static void DropOverdue(int id);

    /// Shows what is due; called once a frame.
    static void ShowDue();
    /// Looks up anew what is due next, after the clock or the folder has changed.
    static void Forget();
    /// How a message is shown: by the desktop's notifier unless somebody else takes it.
    static std::function<void(const std::string& title, const std::string& text)> show;
};
