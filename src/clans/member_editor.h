#pragma once

#include <string>

#include "clans/clan_part.h"
#include "state/clan.h"

/// The window in which officers paint a member, and the queen gives him a rank, kicks him or hands over to him.
///
/// The member is known by his id, and whether the player may do it is looked at again whenever something is confirmed:
/// meanwhile the list may be in another order, and the ranks others.
class MemberEditor : public ClanPage {
public:
    void Created() override;

    void EditMember(const std::string& id);

protected:
    /// Closes when the member has gone, or is no longer the player's to edit.
    void Show() override;

private:
    void ShowColour();
    Handler ConfirmMemEdit();
    Answer<bool> ConfirmMemKick(std::string who);
    Answer<bool> ConfirmTransfer(std::string who);

    std::string id, hexcolormem;
    bool actioning = false;
};
