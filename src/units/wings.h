#pragma once

#include "platform/stage/component.h"

class Animator;
class Fighter;
class Sprite;

/// Shows how high a flyer is: in the air it passes over those on foot and its shadow falls far from it, on the ground
/// it folds its wings. It rises and comes down in half a second. Species without wings stay on the ground.
class Wings : public Component {
public:
    void Created() override;
    void Enabled() override;
    void Frame() override;

private:
    bool Up() const;
    void Show() const;

    Ref<Fighter> fighter;
    Ref<Animator> animator;
    Ref<Sprite> sprite;
    float height = 0;  // 0 to 1
};
