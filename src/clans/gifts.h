#pragma once

#include <set>
#include <string>
#include <vector>

#include "clans/clan_part.h"
#include "platform/services/database.h"

/// Gifts between members. What the player was given arrives here, also what came while he was away. It waits until
/// there is room for all of it.
class Gifts : public ClanPart {
public:
    /// Five seconds later, when the colony has settled.
    void Entered() override;
    void Alone() override;

    /// Asks the clan: 1 fungus, 2 leaves, 3 seeds. Once a day.
    static Handler AskDonation(int type);
    /// Gives to who asks, at most what is missing and what the player has. True when something was given.
    static Answer<bool> DonateMember(std::string id, int amount);
    /// Credits what fits of the gift that waits, and takes all of it away there: before the player asks for another
    /// one, and before he leaves, when it would go with his record. True when nothing waits any more.
    static Answer<bool> Collect();
    /// Tells the player how much the others have got from him; the world counts it in his record.
    static void RaiseDonationPoints(int amount);

private:
    Routine CollectWhatFits();

    Listener given;
    Data waiting;
};

/// Who asks, beside the chat, with a field for one's own gift; below them the player asks himself.
class GiftList : public ClanPage {
public:
    void Created() override;

protected:
    void Show() override;

private:
    Handler Ask(int type);
    Handler Give(std::string id, int amount);

    /// Who stands in which row; empty: nobody any more. While somebody types, his row stays the same one's.
    std::vector<std::string> rows;
    std::set<std::string> locked;  ///< whom the player has just given something
};
