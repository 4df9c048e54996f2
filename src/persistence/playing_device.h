#pragma once

#include "platform/services/database.h"

/// An account is played on one device at a time: on the one that claimed it last. The server accepts the colony's
/// writes from no other.
class PlayingDevice {
public:
    /// Makes this device the one that plays the account. The game quits on all others.
    static void Claim();
    /// Reads which one it is, for `Look`.
    static Answer<Reading> Read();
    /// Quits the game here if it is another one.
    static void Look(const Data& device);
    /// The same, after the server has refused a write.
    static Handler LookAgain();
    /// Does so from now on, as soon as another one claims the account.
    static Listener Watch();
};
