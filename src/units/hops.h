#pragma once

#include "platform/stage/component.h"

class Animator;
class Creature;

/// How a frog moves: it turns where it sits, leaps, and sits again. Also shows its throat, the child "throat" of its
/// picture. For other species it does nothing.
class Hops : public Component {
public:
    void Created() override;
    void Enabled() override;
    void Frame() override;

private:
    void Show() const;

    Ref<Creature> creature;
    Ref<Animator> animator;
    Ref<Object> throat;
    bool frog = false;
    float since = 0;   // seconds, since it last sat down
    float height = 0;  // 0 to 1
};
