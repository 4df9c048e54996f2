#pragma once

#include "platform/stage/component.h"

class Animator;
class Sprite;

/// One of eight small frogs that change between dark and light. Each wants a fly of the shade that it has at that
/// moment, and disappears when it gets one.
class FrogBossColor : public Component {
public:
    /// 1 to 8, also while they are hidden.
    static FrogBossColor& Of(int number);
    /// Each friend's ant gets a fly that follows it, three seconds from now.
    static void AssignFlies();

    void Created() override;
    void Enabled() override;
    void OverlapBegin(const Touch& touch) override;

    /// A friend's fly has met it. `ant` is null if that friend has left meanwhile.
    void ShowFlashOthers(bool matches, Object* ant);

private:
    Routine Blink();
    Routine Flash(bool matches);

    Ref<Animator> anim;
    Ref<Sprite> sprite, answer;
    int number = 0;
    bool dark = false;
    bool served = false;  // it has met the player's own fly, or got a friend's
};
