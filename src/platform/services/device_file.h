#pragma once

#include <filesystem>

class Sqlite;

/// The tables that stay on this device: settings and waiting notifications.
/// Without a folder (the services are not started) they last as long as the process.
Sqlite& DeviceFile();

/// Chooses the game's folder; an empty path takes it away.
void UseFolder(const std::filesystem::path& folder);
