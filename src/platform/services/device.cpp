#include "platform/services/device.h"

#include <charconv>
#include <fcntl.h>
#include <fstream>
#include <ifaddrs.h>
#include <net/if.h>
#include <unistd.h>

#include <SDL2/SDL_locale.h>
#include <SDL2/SDL_misc.h>
#include <SDL2/SDL_stdinc.h>

#include "platform/services/device_file.h"
#include "platform/services/services.h"
#include "platform/stage/digest.h"
#include "server/sqlite.h"
#include "version.h"

namespace {

constexpr char schema[] = R"(
    CREATE TABLE IF NOT EXISTS setting (key TEXT PRIMARY KEY, value TEXT) WITHOUT ROWID;
    CREATE TABLE IF NOT EXISTS notification (id INTEGER PRIMARY KEY, due INTEGER, title TEXT, text TEXT);
)";

std::filesystem::path folder;
std::string id;
std::unique_ptr<Sqlite> file;
bool standsIn = false;  // `file` is only in memory, since the disk had no room for a new one

/// Settings that could not be written yet because the disk is full; without a value: deleted.
std::map<std::string, std::optional<std::string>, std::less<>> waiting;

/// Random and kept in the folder.
std::string ReadKeptId() {
    const std::filesystem::path place = folder / "device";
    std::string known;
    if (std::ifstream(place) >> known) {
        // The server recognises the device by this id, but earlier versions let every user of the machine read it.
        std::error_code ignored;
        permissions(place, std::filesystem::perms::owner_read | std::filesystem::perms::owner_write, ignored);
        return known;
    }
    known = RandomHex(16);
    // On a full disk the id is lost: at the next start this counts as a new device, which takes the colony over.
    if (!folder.empty()) WritePrivately(place, known + '\n');
    return known;
}

/// A copy of the folder, on another machine or on this one, is another device: both may play the same colony.
std::string ReadId() {
    std::string machine;
    std::ifstream("/etc/machine-id") >> machine;
    std::error_code ignored;
    return Sha256(ReadKeptId() + machine + canonical(folder, ignored).string()).substr(0, 32);
}

void WriteWaiting() {
    const auto write = [](const std::string& key, const std::optional<std::string>& value) {
        return value ? ChangeDeviceFile("INSERT OR REPLACE INTO setting VALUES (?, ?)", key, *value)
                     : ChangeDeviceFile("DELETE FROM setting WHERE key = ?", key);
    };
    while (!waiting.empty() && write(waiting.begin()->first, waiting.begin()->second) && !standsIn) {
        waiting.erase(waiting.begin());
    }
}

void Keep(std::string_view key, std::optional<std::string> value) {
    waiting.insert_or_assign(std::string(key), std::move(value));
    WriteWaiting();
}

std::optional<std::string> Kept(std::string_view key) {
    if (const auto found = waiting.find(key); found != waiting.end()) return found->second;
    Sqlite::Rows found = DeviceFile().Find("SELECT value FROM setting WHERE key = ?", key);
    return found.Next() ? std::optional(found.Text(0)) : std::nullopt;
}

template <class Number>
Number KeptNumber(std::string_view key, Number otherwise) {
    const std::string text = Kept(key).value_or("");
    std::from_chars(text.data(), text.data() + text.size(), otherwise);
    return otherwise;
}

template <class Number>
void KeepNumber(std::string_view key, Number value) {
    char digits[32];
    Settings::Set(key, std::string_view(digits, std::to_chars(digits, std::end(digits), value).ptr));
}

}  // namespace

void UseFolder(const std::filesystem::path& chosen) {
    if (std::exchange(standsIn, false)) file.reset();  // there may be room for a real one by now
    WriteWaiting();
    waiting.clear();
    standsIn = false;
    file.reset();
    id.clear();
    folder = chosen;
}

bool WritePrivately(const std::filesystem::path& place, std::string_view text) {
    const std::string draft = place.string() + ".new";
    std::error_code failed;
    std::filesystem::remove(draft, failed);
    const int file = open(draft.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, 0600);
    if (file < 0) return false;
    const bool written = write(file, text.data(), text.size()) == static_cast<ssize_t>(text.size()) && fsync(file) == 0;
    close(file);
    if (written) std::filesystem::rename(draft, place, failed);
    if (written && !failed) return true;
    std::filesystem::remove(draft, failed);
    return false;
}

Sqlite& DeviceFile() {
    const auto open = [](const std::filesystem::path& place) {
        file = std::make_unique<Sqlite>(place, schema, Sqlite::OnlyKill);
    };
    if (file) return *file;
    try {
        open(folder.empty() ? ":memory:" : folder / "device.db");
    } catch (const DiskFull&) {
        open(":memory:");
        standsIn = true;
    }
    return *file;
}

void WriteWaitingSettings() {
    static std::chrono::steady_clock::time_point next;
    const auto now = std::chrono::steady_clock::now();
    if (waiting.empty() || now < next) return;
    next = now + std::chrono::seconds(1);
    WriteWaiting();
}

// --- Settings ---

bool Settings::Has(std::string_view key) { return Kept(key).has_value(); }
void Settings::Delete(std::string_view key) { Keep(key, std::nullopt); }

int Settings::Whole(std::string_view key, int otherwise) { return KeptNumber(key, otherwise); }
float Settings::Decimal(std::string_view key, float otherwise) { return KeptNumber(key, otherwise); }
std::string Settings::Text(std::string_view key, std::string_view otherwise) {
    return Kept(key).value_or(std::string(otherwise));
}

void Settings::Set(std::string_view key, int value) { KeepNumber(key, value); }
void Settings::Set(std::string_view key, float value) { KeepNumber(key, value); }
void Settings::Set(std::string_view key, std::string_view value) { Keep(key, std::string(value)); }

// --- Device ---

const std::filesystem::path& Device::Folder() { return folder; }

const std::string& Device::Id() {
    if (id.empty()) id = ReadId();
    return id;
}

std::string Device::Language() {
    const std::unique_ptr<SDL_Locale, decltype(&SDL_free)> locales(SDL_GetPreferredLocales(), SDL_free);
    return locales && locales->language ? locales->language : "en";
}

const char* Device::Version() { return version; }

bool Device::NetworkReachable() {
    if (Services::Offline()) return false;
    if (Services::DistantHost().empty()) return true;
    ifaddrs* first = nullptr;
    if (getifaddrs(&first) != 0) return true;
    const std::unique_ptr<ifaddrs, decltype(&freeifaddrs)> all(first, freeifaddrs);
    for (const ifaddrs* one = first; one; one = one->ifa_next) {
        if ((one->ifa_flags & IFF_RUNNING) && !(one->ifa_flags & IFF_LOOPBACK) && one->ifa_addr) return true;
    }
    return false;
}

void Device::OpenInBrowser(const std::string& address) {
    const auto starts = [&](const char* scheme) { return address.starts_with(scheme); };
    if (starts("https://") || starts("http://") || starts("mailto:")) SDL_OpenURL(address.c_str());
}
