#pragma once

#include <array>
#include <optional>

#include "coop/fighters/coop_boss.h"

class Lane;

/// The queen of the termites. She cannot leave her place and only turns, differently in each game.
class CoopQueen : public CoopBoss {
public:
    CoopQueen();
    void Created() override;
    void Enabled() override;
    void Frame() override;

    Choice Choose() override;

private:
    Variants VariantsOf(int attack) const override;
    Routine Play(int attack, int variant) override;
    void Roam() override;
    void Clear() override;

    Routine Blast();
    Routine Dash(Vec2 where);
    Routine Spit(Vec2 where);
    bool TurnOn(float pace);
    Vec2 Point(const Object& part, Vec2 at);

    Ref<Object> qbody, headpos, tailpos;
    Ref<Warning> swelling;
    Ref<Object> shoot, belly;
    Ref<Lane> way;
    Ref<Object> dashatk;
    std::array<Ref<Lane>, 3> lanes;
    std::array<Ref<Object>, 3> spits;
    float heading = 0;                 // degrees
    std::optional<float> targetAngle;  // the heading to which she turns
    bool aims = false;                 // she turns there quickly, for an attack
};
