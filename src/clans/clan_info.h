#pragma once

#include <string>

#include "clans/clan_part.h"
#include "platform/services/ended.h"

/// The clan in its own tab: name, banner, level, members, what it asks of newcomers, and the way out.
class ClanInfo : public ClanPage {
public:
    void Created() override;

protected:
    void Show() override;

private:
    /// Officers write to all members. Who has only touched the text changes nothing.
    Handler FinishEditBodytx(std::string text);
    /// A queen ends her clan when she is alone in it; all others leave theirs.
    void ClickLeave();
    Answer<bool> Leave(bool ends);

    std::string news;  ///< as it stood in the field before it was edited
};
