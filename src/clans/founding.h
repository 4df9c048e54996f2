#pragma once

#include "clans/banner.h"
#include "persistence/names.h"
#include "platform/stage/component.h"

/// The window in which a player founds a clan: its name, its emblem and its two colours, for gems and honeydew.
class Founding : public Component {
public:
    void Created() override;

    /// Opens it for who can afford a clan; tells all others what is missing.
    void ClickCreate();

    /// Whether a clan may have a cleaned name.
    static Answer<Names::Verdict> Check(std::string name);
    /// Pays, and the player is the queen of a new clan. Without a text when it came to nothing else than a bad line.
    static Answer<Names::Verdict> Found(std::string name, ClanBanner banner);
};
