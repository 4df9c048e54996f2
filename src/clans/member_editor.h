#pragma once

#include <string>

#include "clans/clan_part.h"
#include "state/clan.h"

/// The window in which officers change a member's colour or kick the member, and in which the queen also changes ranks
/// and hands over the clan.
///
/// It remembers the member by id, since the order of the list may change while it is open. Ranks may change, too, so
/// the server checks every change again.
class MemberEditor : public ClanPage {
public:
    void Created() override;

    void EditMember(const std::string& id);

protected:
    /// Closes the window if the member has left the clan, or if the player may no longer edit them.
    void Show() override;

private:
    void ShowColour();
    int ChosenRank() const;
    Handler ConfirmMemEdit();
    Answer<bool> ConfirmMemKick(std::string who);
    Answer<bool> ConfirmTransfer(std::string who);

    std::string id, hexcolormem;
    int rank = 0;          ///< the member's; another one in the list of ranks was chosen there
    bool painted = false;  ///< a colour was chosen
};
