#pragma once

#include <array>

#include "coop/fighters/coop_boss.h"

class Lane;

/// The crab on the beach. It walks sideways from one waypoint to the next, always facing the middle, and attacks harder
/// once half of its hit points are gone.
class CoopCrab : public CoopBoss {
public:
    CoopCrab();
    void Created() override;
    void Enabled() override;
    void Frame() override;

    Choice Choose() override;
    void GetPos(int waypoint) override;
    void CatchUp() override;

private:
    Variants VariantsOf(int attack) const override;
    Routine Play(int attack, int variant) override;
    void Roam() override;
    void Clear() override;

    int NextWaypoint() const;
    bool Sidle(Vec2 where, float share = 1);
    void Whirl();

    Routine Volley(float aside);
    Routine Pinch(int claws);
    Routine Stomp(float aside);
    Routine Sweep(float side);
    Routine Charge(Vec2 where);

    struct Claw {
        Ref<Warning> opens;
        Ref<Object> aoe, dash;  // the deadly area, and the picture of the snap
    };
    std::array<Claw, 2> claws;  // left and right
    Ref<Object> shotcont, whirl;
    std::array<Ref<Object>, 3> spits;
    Ref<Warning> preshot, side, shadow, trickle;
    Ref<Object> shoot, sandshoot, sandboom;
    Ref<Lane> lane;

    int wpindex = 4;     // the waypoint to which it walks, or where it stands
    bool walks = false;  // it has not arrived there yet
    bool aims = false;   // it keeps its heading
    float spin = 0;      // in eighths of a turn a second
    float quickens = 0;  // change of `spin` per second
};
