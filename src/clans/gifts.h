#pragma once

#include <set>
#include <string>
#include <vector>

#include "clans/clan_part.h"
#include "platform/services/database.h"

/// Gifts between members. A gift for the player waits on the server until there is room for all of it, and is then
/// collected here, also if it was given while the player was offline.
class Gifts : public ClanPart {
public:
    /// Starts to collect gifts five seconds later, when the colony has settled.
    void Entered() override;
    void Alone() override;

    /// Asks the clan for goods, once a day: 1 fungus, 2 leaves, 3 seeds. If a gift is still waiting for room, the
    /// player is asked first whether to take what fits.
    static Handler AskDonation(int type);
    /// Gives goods to a member who asks for them, at most what is still missing and what the player has. True if
    /// something was given.
    static Answer<bool> DonateMember(std::string id, int amount);
    /// Collects the waiting gift. If it doesn't fit, it goes on waiting, or with `inPart` the rest of it is lost: when
    /// the player leaves the clan, it would be deleted anyway. True if no gift is waiting any more.
    static Answer<bool> Collect(bool inPart);
    /// Warns a player who leaves the clan while a gift waits that doesn't fit. Empty if nothing would be lost.
    static std::string LostByLeaving();
    /// Tells the player how much they have donated, and counts it in ClanMirror. Their record on the server is changed
    /// together with the donation.
    static void RaiseDonationPoints(int amount);

private:
    static Answer<bool> MakeWayFor(int* stock);
    Routine CollectWhatFits();

    Listener given;
    Data waiting;
};

/// The members who ask for goods, beside the chat, each with a field to give them some. Below the list are the buttons
/// with which the player asks.
class GiftList : public ClanPage {
public:
    void Created() override;

protected:
    void Show() override;

private:
    Handler Ask(int type);
    Handler Give(std::string id, int amount);

    /// The id of the member in each row; empty: the row is free. Members keep their rows, so that a gift that is being
    /// typed goes to the right one.
    std::vector<std::string> rows;
    std::set<std::string> locked;  ///< members to whom the player has just given something
};
