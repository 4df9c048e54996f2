#pragma once

#include <optional>

#include "coop/fighters/coop_boss.h"

class Lane;

/// The king of the termites. He strolls about in front of his throne, and attacks once somebody has hurt him.
class CoopMelee : public CoopBoss {
public:
    CoopMelee();
    void Created() override;
    void Enabled() override;
    void Frame() override;

    void GetPos(Vec2 place) override;
    void CatchUp() override;
    void Miss(int attack, int variant) override;
    Choice Choose() override;

private:
    Variants VariantsOf(int attack) const override;
    Routine Play(int attack, int variant) override;
    void Roam() override;
    void Clear() override;

    Routine Spin(int way);
    Routine Rush(Vec2 where);
    Routine Slam();
    float Quick(float unhurt, float hurt) const;

    Ref<Warning> preshot, shadow;
    Ref<Lane> lane;
    Ref<Object> shoot, aoe, dash;
    Vec2 home;
    std::optional<Vec2> target;  // of a walk
    std::optional<Vec2> goal;    // of a rush
};
