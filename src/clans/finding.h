#pragma once

#include <optional>
#include <string>

#include "platform/stage/component.h"
#include "state/clan.h"

class Data;

/// The tab in which a player finds a clan: among the strongest ones, or by its name.
class Finding : public Component {
public:
    void Created() override;
    /// The strongest clans are asked for once in a run.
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

    size_t shown = 0;  ///< of the strongest. Each keeps its button until it was pressed
};
