#pragma once

#include <initializer_list>

#include "clans/clan_part.h"

/// The clan's side of the social window: which tabs there are, and what they show to who has a clan and who has none.
class ClanWindow : public ClanPage {
public:
    void Created() override;

    /// Sets the "!" of these names, on the social button and on the way from there, or takes it away.
    static void Mark(std::initializer_list<const char*> names, bool on);

protected:
    void Show() override;

private:
    bool in = false;  ///< the player has a clan
};
