#pragma once

#include "colony/rival_soldier.h"

/// A soldier of the colony that is raided: a red one, who runs to its queen when she is struck.
class BluePVPSoldier : public RivalSoldier {
public:
    void Enabled() override;
    void Frame() override;

private:
    void SetOut() override;
    void HearQueen();

    bool returningtoqueen = false;  // she calls each of them once
    int searching = Idle;           // whom it was looking for when she called
};
