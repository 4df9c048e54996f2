#pragma once

#include <memory>
#include <optional>
#include <set>
#include <string>

#include "clans/join.h"
#include "platform/stage/component.h"
#include "state/clan.h"

class Data;

/// The tab in which a player finds a clan: among the strongest ones, or by its name.
class Finding : public Component {
public:
    void Created() override;
    /// The strongest clans are read anew: some have filled up since, or ask for more.
    void Enabled() override;
    void Frame() override;

    Handler FinishEditSearchClan(std::string name);
    void SearchClearBt();

    /// What everybody may know of a clan. None when something is missing.
    static std::optional<ClanInvite> ReadClan(std::string_view name, const Data& shown);
    /// One of them as a row: in the list, as the result of a search, and as an invitation.
    static void ShowClan(const Object& row, const ClanInvite& clan);

private:
    Handler LoadSearch();
    void ShowResult(const ClanInvite& clan);
    void ShowDoor(const Object& row, Joining::Door door, const ClanInvite& clan) const;

    size_t shown = 0;  ///< of the strongest
    /// The player has joined them, or has asked to: in the list they have no button any more.
    std::shared_ptr<std::set<std::string>> done = std::make_shared<std::set<std::string>>();
};
