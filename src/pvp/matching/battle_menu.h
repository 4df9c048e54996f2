#pragma once

#include "platform/stage/single.h"

/// The battle window of the home map, with its tabs for attack, defence and leaderboards, and the fight against
/// Dr.Quorril.
class BattleMenu : public Single<BattleMenu> {
public:
    void Created() override;
    void Enabled() override;

    /// Asks whether to fight Dr.Quorril.
    void BotPanel();
    /// Begins the raid against Dr.Quorril, for one battle token however often it is pressed. False if it can't begin.
    Answer<bool> ClickBot();
    /// Tells the player where to get more battle tokens.
    void ClickPhero();
};
