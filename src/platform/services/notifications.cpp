#include "platform/services/notifications.h"

#include <spawn.h>
#include <sys/wait.h>

#include <spdlog/spdlog.h>

#include "platform/picture/window.h"
#include "platform/services/device_file.h"
#include "platform/services/outside_clock.h"
#include "server/sqlite.h"

namespace {

/// When the next one is due (milliseconds since 1970); empty if it has to be looked up.
std::optional<int64_t> next;

void ShowOnDesktop(const std::string& title, const std::string& text) {
    static std::vector<pid_t> notifiers;
    std::erase_if(notifiers, [](pid_t notifier) { return waitpid(notifier, nullptr, WNOHANG) != 0; });
    const char* arguments[] = {"notify-send", "--app-name=Burrowick", "--", title.c_str(), text.c_str(), nullptr};
    pid_t notifier;
    if (Window::HasDisplay() &&
        posix_spawnp(&notifier, arguments[0], nullptr, nullptr, const_cast<char**>(arguments), environ) == 0) {
        notifiers.push_back(notifier);
    } else {
        spdlog::info("{}: {}", title, text);
    }
}

}  // namespace

std::function<void(const std::string&, const std::string&)> Notifications::show = ShowOnDesktop;

void Notifications::Schedule(int id, const std::string& title, const std::string& text, double seconds) {
    const int64_t due = OutsideClock::Now() + static_cast<int64_t>(seconds * 1000);
    ChangeDeviceFile("INSERT OR REPLACE INTO notification VALUES (?, ?, ?, ?)", int64_t(id), due, title, text);
    next.reset();
}

void Notifications::Cancel(int id) {
    ChangeDeviceFile("DELETE FROM notification WHERE id = ?", int64_t(id));
    next.reset();
}

void Notifications::CancelAll() {
    ChangeDeviceFile("DELETE FROM notification");
    next.reset();
}

void Notifications::DropOverdue(int id) {
    ChangeDeviceFile("DELETE FROM notification WHERE id = ? AND due <= ?", int64_t(id), OutsideClock::Now());
    next.reset();
}

void Notifications::ShowDue() {
    const int64_t now = OutsideClock::Now();
    if (next && now < *next) return;
    std::vector<std::pair<std::string, std::string>> due;
    {
        Sqlite::Rows rows = DeviceFile().Find("SELECT title, text FROM notification WHERE due <= ? ORDER BY due", now);
        while (rows.Next()) due.emplace_back(rows.Text(0), rows.Text(1));
    }
    const bool gone = due.empty() || ChangeDeviceFile("DELETE FROM notification WHERE due <= ?", now);
    {
        Sqlite::Rows first = DeviceFile().Find("SELECT due FROM notification ORDER BY due LIMIT 1");
        next = first.Next() && gone ? first.Whole(0) : INT64_MAX;  // an undeleted one would be shown in every frame
    }
    for (const auto& [title, text] : due) show(title, text);
}

void Notifications::Forget() { next.reset(); }
