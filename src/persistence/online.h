#pragma once

#include <functional>

#include "platform/services/database.h"
#include "texts/text.h"

/// Whether the player's world answers, and what time it is there. Goes on from scene to scene.
class Online {
public:
    enum class Warning { None, Guest, Offline };
    static Warning Shown() { return warning; }
    static Text WarningText();
    /// The link was down when it was last looked at.
    static bool IsOffline() { return offline; }
    /// For QuitAsked. What was done since the connection broke would be lost: the player reads so first, and the window
    /// stays open until he closes it again.
    static bool HoldsQuit();

    /// From now on the link, the device that plays and the gates of the configuration are watched, until
    /// `StopWatching`. Again is harmless. For a guest there is only the warning.
    static void Watch();
    static void StopWatching();

    // --- The colony opens as after a start ---
    /// A gate has closed, another day has begun in a raid, or the game stood still for more than ten minutes. Called on
    /// the home map, and at the end of the dungeon, until which it waits.
    static void GoIfAsked();
    static void AskToGo() { asked = true; }
    /// The server second at which the player was last there: an absence begins then, and lasts until he has gone.
    static int64_t LastSeen();

    // --- Is the game online? Ask before anything that pays, rewards or cannot be undone ---
    /// Within three seconds. Shows the network warning when the answer is no; a guest is never online.
    static Answer<bool> Check();
    /// Runs the action if and when the server answers.
    static void WhenAnswered(std::function<void()> action);

    /// Has the server stamp the node "Time" of the player and sets `Puntos.account.nettime` by it. A press that waits
    /// for this wants to know soon.
    static Answer<bool> AskTime(DataNode player, float seconds = 1.5f);
    /// The same for the colony's own node, in the background, unless it is already on its way.
    static void SaveSrvTime();

    /// This device is the one that plays now; every other one quits.
    static void ClaimDevice();

    /// As at the start of the process.
    static void Reset();

private:
    friend class Link;
    static void Warn(Warning now, bool asked = false);
    static void Look(bool answered);
    static Answer<bool> Probe(float seconds);
    static Handler LookAtDevice();
    static Handler OpenAnew();

    static Warning warning;
    static bool offline, quitheld;
    static bool asked;
};
