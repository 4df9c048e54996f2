#pragma once

#include <cstdint>
#include <filesystem>
#include <string>

#include "platform/stage/answer.h"
#include "server/data.h"

class World;

/// The world outside, as the main loop drives it.
class Services {
public:
    struct Options {
        std::filesystem::path folder;  ///< empty: the desktop's place for game data
        std::string server;            ///< the shared world's address; empty: a world of the player's own in the folder
        std::string authority;         ///< a certificate file to trust besides the system's
    };
    /// Fails with one readable sentence when another game uses the same folder.
    static void Start(const Options& options);
    /// Waits a moment for the answers to what was written last.
    static void Stop();

    /// Hands over all that came from outside: answers, then listeners. Once a frame, before any handler.
    static void DeliverAnswers();
    /// Sends what the frame wrote and asked.
    static void EndOfFrame();
    /// Whether an answer is on its way.
    static bool Busy();
    /// Waits until none is: a clock that stands still meanwhile makes a run repeatable.
    static void WaitForAnswers();
    /// Whether others still have a say in something: a Database::Agree is open.
    static bool Agreeing();

    // --- Whether anybody is there ---
    /// Whether the world's page can be fetched. Alone it always can. The device settings "probepage" and "probemarker"
    /// name another page and a text that its first 80 characters hold.
    static Answer<bool> Reachable();
    /// Under which address the world sees this device; empty when alone or unknown. The setting "addressecho" names
    /// another page to ask.
    static Answer<std::string> PublicAddress();
    /// Cut off on purpose.
    static bool Offline();
    /// The disk under the player's own world takes nothing: as long as that is so, nobody answers there.
    static bool DiskFull();
    /// Whether the world lives on another machine.
    static bool NeedsNetwork();
    static const std::string& Authority();

    // --- For the script player and tests ---
    /// Cuts the game off from every world, its own one too, until told otherwise.
    static void SetOffline(bool offline);
    /// From now on the player's own world and all outside clocks follow the game's real clock, beginning at a stamp
    /// (milliseconds since 1970).
    static void FollowGameClock(int64_t stamp);
    /// Jumps ahead on the same clocks.
    static void SkipTime(double seconds);
    /// Reads and changes the player's own world past its access table; in a shared one, with the player's own rights.
    static Data Look(const std::string& instance, const std::string& path);
    static bool Put(const std::string& instance, const std::string& path, Data value);
    /// Null in a shared world.
    static World* OwnWorld();
};
