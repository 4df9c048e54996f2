#pragma once

#include <filesystem>

#include "server/sqlite.h"

/// The tables that stay on this device: settings and waiting notifications.
/// Without a folder (the services are not started) they last as long as the process.
Sqlite& DeviceFile();
/// Changes these tables. False on a full disk, where the change is lost and the game goes on.
template <class... Values>
bool ChangeDeviceFile(const char* sql, const Values&... values) try {
    DeviceFile().Do(sql, values...);
    return true;
} catch (const DiskFull&) {
    return false;
}

/// Writes the settings that were changed while the disk was full. Called once a frame, tries once a second.
void WriteWaitingSettings();

/// Chooses the game's folder; an empty path: none.
void UseFolder(const std::filesystem::path& folder);

/// Writes a file that only its owner may read, whole or not at all.
bool WritePrivately(const std::filesystem::path& place, std::string_view text);
