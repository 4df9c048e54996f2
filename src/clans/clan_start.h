#pragma once

#include <string>

#include "platform/services/database.h"
#include "platform/stage/single.h"
#include "texts/text.h"

/// Loads the player's clan into ClanMirror when the home map opens, if the player is still a member. Forgets the clan
/// when the player's record in it is removed.
class ClanStart : public Single<ClanStart> {
public:
    void Created() override;

    /// Call it when the colony has loaded, and when the player has just joined a clan. `Puntos` says which one.
    Handler Init();

    /// Tells the clan the player's current name.
    static void TellName();

    /// The player leaves the clan by choice, so the message won't say that they were kicked. `agreed` is the change
    /// that removes the player's record.
    Answer<Ended> Leave(Answer<Ended> agreed);
    /// The player's record in the clan was removed.
    void Gone();
    /// The player has left a clan or was kicked since the map opened. Until it opens again, they can't join clans that
    /// are open to everybody.
    bool RecentlyLeft() const { return recentlyleft; }

    /// Shows a toast, but not before the loading screen has closed: much of this happens behind it.
    static void ShowMessage(const std::string& message);

private:
    /// Tells the clan what has changed about the player, and the player what has changed in their record.
    void ComeOn(const Data& member);
    void BeWithout(Text why);
    Routine Show(std::string message);

    bool leftclan = false, recentlyleft = false;
};
