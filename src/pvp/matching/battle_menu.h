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
    /// For one battle token, however often it is pressed. Whether the raid begins.
    Answer<bool> ClickBot();
    /// Where more battle tokens come from.
    void ClickPhero();
};
