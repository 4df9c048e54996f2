#pragma once

#include <cstdint>
#include <filesystem>
#include <string>

#include "platform/stage/answer.h"
#include "server/data.h"

class World;

/// The services outside the game (server, web, device), as the main loop drives them.
class Services {
public:
    struct Options {
        std::filesystem::path folder;  ///< empty: the desktop's place for game data
        std::string server;            ///< the shared world's address; empty: a world of the player's own in the folder
        std::string authority;         ///< a certificate file to trust besides the system's
    };
    /// Fails with one readable sentence when another game uses the same folder, and doesn't end soon.
    static void Start(const Options& options);
    /// Waits a moment for the answers to what was written last.
    static void Stop();

    /// Hands over everything that arrived from outside: answers, and changes for listeners. Once a frame, before any
    /// handler.
    static void DeliverAnswers();
    /// Sends what the frame wrote and asked.
    static void EndOfFrame();
    /// Whether an answer is on its way.
    static bool Busy();
    /// Blocks until no answer is on its way. The game's clock stands still meanwhile, so scripted runs are repeatable.
    static void WaitForAnswers();
    /// Whether a Database::Agree still waits for its result.
    static bool Agreeing();
    /// True once after an earlier state of a world was put back while the game was open. What the game has written
    /// since then is lost, and what still waited was refused.
    static bool WorldWasRestored();

    // --- Whether the server can be reached ---
    /// Whether the game is connected to the server, or could fetch its web page; without a server, whether the player's
    /// own world is open. The device settings "probepage" and "probemarker" name another page, and a text that must be
    /// in its first 80 characters.
    static Answer<bool> Reachable();
    /// The network address from which the server sees this device; empty without a server, or if unknown. The setting
    /// "addressecho" names another page to ask.
    static Answer<std::string> PublicAddress();
    /// Whether SetOffline has cut the game off.
    static bool Offline();
    /// Whether the disk with the player's own world is full. Until there is room again, that world answers nothing.
    static bool DiskFull();
    /// The other machine on which the shared world runs: "ants.example". Empty for localhost, and when
    /// playing alone.
    static std::string DistantHost();
    static const std::string& Authority();

    // --- For the script player and tests ---
    /// Cuts the game off from every world, the player's own included, until it is set back.
    static void SetOffline(bool offline);
    /// From now on, everything that a world says arrives this many seconds later, as over a slow connection.
    static void SetLag(double seconds);
    /// From now on the player's own world and all outside clocks follow the game's real clock, beginning at a timestamp
    /// (milliseconds since 1970).
    static void FollowGameClock(int64_t stamp);
    /// Jumps ahead on the same clocks.
    static void SkipTime(double seconds);
    /// Read and change the player's own world without its access checks; a shared one only with the player's rights.
    static Data Look(const std::string& instance, const std::string& path);
    static bool Put(const std::string& instance, const std::string& path, Data value);
    /// Null in a shared world.
    static World* OwnWorld();
};
