#pragma once

#include <string>

#include "clans/clan_part.h"
#include "platform/services/ended.h"

/// The clan's tab: its name, banner, level, members and requirements, and the button to leave it.
class ClanInfo : public ClanPage {
public:
    void Created() override;

protected:
    void Show() override;

private:
    /// Saves the officers' message to all members, if it was changed.
    Handler FinishEditBodytx(std::string text);
    /// A queen ends her clan, but only when she is alone in it; other members leave it.
    void ClickLeave();
    Answer<bool> Leave(bool ends);

    std::string news;  ///< the text in the field before it was edited
};
