#pragma once

#include <initializer_list>

#include "clans/clan_part.h"

/// The clan's part of the social window: which tabs there are, and what they show with and without a clan.
class ClanWindow : public ClanPage {
public:
    void Created() override;

    /// Shows or hides the "!" in the labels with these names: on the social button, and on the tab or button that leads
    /// on from there.
    static void Mark(std::initializer_list<const char*> names, bool on);

protected:
    void Show() override;

private:
    bool in = false;  ///< the player has a clan
};
