#pragma once

#include "platform/stage/component.h"

class Animator;
class Sprite;

/// One of eight small frogs who blink between dark and light. Each wants a fly of the shade that it has just then, and
/// goes when it gets one.
class FrogBossColor : public Component {
public:
    /// 1 to 8, also while they are hidden.
    static FrogBossColor& Of(int number);
    /// Each friend gets a fly that follows his ant, three seconds from now.
    static void AssignFlies();

    void Created() override;
    void Enabled() override;
    void OverlapBegin(const Touch& touch) override;

    /// A friend's fly has met it; his ant is there no more when he has left meanwhile.
    void ShowFlashOthers(bool matches, Object* ant);

private:
    Routine Blink();
    Routine Flash(bool matches);

    Ref<Animator> anim;
    Ref<Sprite> sprite, answer;
    int number = 0;
    bool dark = false;
    bool served = false;  // the player's own fly was here, or it has got one
};
