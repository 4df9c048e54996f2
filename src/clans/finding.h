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
    /// Reads the strongest clans again, since some may have filled up or changed their requirements.
    void Enabled() override;
    void Frame() override;

    Handler FinishEditSearchClan(std::string name);
    void SearchClearBt();

    /// Reads the public entry of a clan. Empty if something is missing in it.
    static std::optional<ClanInvite> ReadClan(std::string_view name, const Data& shown);
    /// Fills in a row for a clan: in the list, as the result of a search, or as an invitation.
    static void ShowClan(const Object& row, const ClanInvite& clan);

private:
    Handler LoadSearch();
    void ShowResult(const ClanInvite& clan);
    void ShowDoor(const Object& row, Joining::Door door, const ClanInvite& clan) const;

    size_t shown = 0;  ///< how many of the strongest clans are in the list so far
    /// Clans that the player has joined or has asked to join. In the list, they no longer have a button.
    std::shared_ptr<std::set<std::string>> done = std::make_shared<std::set<std::string>>();
};
