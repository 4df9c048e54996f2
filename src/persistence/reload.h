#pragma once

#include "platform/services/database.h"

/// Loads the colony again, as after a start: because the configuration closes the game, a new day has begun during a
/// raid, or the game stood still for more than ten minutes. Maintenance also ends raids and fights with friends; only
/// the fire ants' nest is never interrupted.
class Reload {
public:
    static void Ask() { asked = true; }
    static bool Asked() { return asked; }
    static void GoIfAsked();

    /// The player comes back, if only after a short time: asks for it if there is a new day, or news of raids suffered.
    /// Both only come when the colony is loaded.
    static Handler LookForNews();
    /// From now on the configuration can close the game while it is played: for maintenance, or because this version is
    /// too old or blocked.
    static Listener WatchGates();

    /// As at the start of the process.
    static void Reset() { asked = false; }

private:
    static Handler OpenAnew();
    static void LookAtGates(const Data& config);
    static bool asked;
};
