#pragma once

#include <string>

#include "platform/services/database.h"
#include "platform/stage/single.h"
#include "texts/text.h"

/// How the player's clan comes to the home map, and how his time in it ends: he is asked for there, the clan is read
/// into the mirror, and forgotten once his record is gone.
class ClanStart : public Single<ClanStart> {
public:
    void Created() override;

    /// The colony has been read, or the player has just come into a clan: `Puntos` tells which one.
    Handler Init();

    /// The clan reads the player's name as it is now.
    static void TellName();

    /// Ends the player's time in the clan by his own will, as he will read then. Give it the change that removes his
    /// record.
    Answer<Ended> Leave(Answer<Ended> agreed);
    /// His record is gone.
    void Gone();
    /// Since the map has opened: clans that take everybody don't take him until it opens again.
    bool RecentlyLeft() const { return recentlyleft; }

    /// A toast, once the loading screen has gone: much of this happens behind it.
    static void ShowMessage(const std::string& message);

private:
    void Load(const Data& member, const Data& upds, const Data& qc, const Data& elo, const Data& any);
    void BeWithout(Text why);
    Routine Show(std::string message);

    bool leftclan = false, recentlyleft = false;
};
