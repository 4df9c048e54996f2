#pragma once

#include "colony/rival_soldier.h"

/// A soldier of the raided colony. It behaves like a red soldier on the home map, but runs to its queen when she is
/// attacked.
class BluePVPSoldier : public RivalSoldier {
public:
    void Enabled() override;
    void Frame() override;
    void OverlapStay(const Touch& touch) override { ContactStay(touch); }  // ants run through creatures

private:
    void SetOut() override;
    void HearQueen();

    bool returningtoqueen = false;  // she calls each of them once
    int searching = Idle;           // the escort order that her call interrupted; Idle: none
};
