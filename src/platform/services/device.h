#pragma once

#include <filesystem>
#include <string>
#include <string_view>

/// Settings that are stored on this device only. They survive even if the game is killed.
class Settings {
public:
    static bool Has(std::string_view key);
    static void Delete(std::string_view key);

    static int Whole(std::string_view key, int otherwise = 0);
    static float Decimal(std::string_view key, float otherwise = 0);
    static std::string Text(std::string_view key, std::string_view otherwise = "");

    static void Set(std::string_view key, int value);
    static void Set(std::string_view key, float value);
    static void Set(std::string_view key, std::string_view value);
    static void Set(std::string_view key, const char* value) { Set(key, std::string_view(value)); }
};

/// The machine that the game runs on.
class Device {
public:
    /// Where the game keeps its files.
    static const std::filesystem::path& Folder();
    /// Tells this device from the player's others; made at the first start, kept in the folder.
    static const std::string& Id();
    /// The system's language as its two-letter code: "en", "es", "ca".
    static std::string Language();
    /// The game's own version, a decimal number. It stands in CMakeLists.txt.
    static const char* Version();
    /// Whether there is any network at all. True does not mean that the server answers.
    static bool NetworkReachable();
    /// Only web and mail addresses are opened.
    static void OpenInBrowser(const std::string& address);
    /// Does nothing on a desktop.
    static void Vibrate() {}
};
