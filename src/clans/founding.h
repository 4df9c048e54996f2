#pragma once

#include "clans/banner.h"
#include "persistence/names.h"
#include "platform/stage/component.h"

/// What a clan asks of its founder, beside the button that opens the window for it. What the player lacks is red.
class FoundingTerms : public Component {
public:
    void Frame() override;
};

/// The window in which a player founds a clan: its name, its emblem and its two colours, for gems and honeydew.
class Founding : public Component {
public:
    void Created() override;

    /// Opens the window if the player can afford a clan; otherwise tells them what is missing.
    void ClickCreate();

    /// Whether a clan may have this name, which NameEntry has cleaned.
    static Answer<Names::Verdict> Check(std::string name);
    /// Takes the price and founds a clan with the player as its queen. If the server refuses, the verdict says why.
    static Answer<Names::Verdict> Found(std::string name, ClanBanner banner);
};
