#pragma once

#include <functional>

#include "platform/services/database.h"
#include "texts/text.h"

/// The connection to the server, and the server's time. Continues from scene to scene.
/// One class, two files: `online`, and `closing_warning` for who quits without a connection.
class Online {
public:
    enum class Warning { None, Guest, Offline };
    static Warning Shown() { return warning; }
    static Text WarningText();
    /// The server didn't answer at the last check.
    static bool IsOffline() { return offline; }
    /// For `QuitAsked`, in every scene. Quitting while offline would lose everything done since the connection broke.
    /// So the player is warned first, and the window stays open until it is closed again while the warning can be read:
    /// a double click only warns, and who has played on is warned again.
    static bool HoldsQuit();

    /// From now on until `StopWatching`, notices when the connection breaks, when the player comes back (see
    /// `TimeAway`), when another device takes over, and when the configuration closes the game. Calling it again is
    /// harmless. For a guest, it only shows the warning.
    static void Watch();
    static void StopWatching();

    // --- Is the game online? Ask before anything that pays, rewards or cannot be undone ---
    /// Answers within three seconds, or later if the connection is slow. If the answer is no, shows the network
    /// warning. A guest is never online.
    static Answer<bool> Check();
    /// Runs the action if and when the server answers.
    static void WhenAnswered(std::function<void()> action);

    /// Has the server write its time to the player's node "Time", and sets `Puntos.account.nettime` from it. By default
    /// the timeout is short, because a button press may be waiting.
    static Answer<bool> AskTime(DataNode player, float seconds = 1.5f);
    /// The same for the colony's own node, in the background, unless a request is already under way.
    static void SaveSrvTime();
    /// Sets `Puntos.account.nettime` to the server's time now.
    static void TellTime();

    /// As at the start of the process.
    static void Reset();

private:
    friend class Link;
    static void Warn(Warning now);
    static void WarnOfClosing();
    static void TakeWarningAway();
    static void Look(bool answered);
    static Answer<bool> Probe(float seconds);

    static Warning warning;
    static bool offline;
};
