#pragma once

#include "platform/stage/component.h"

class Animator;
class Creature;

/// How a frog gets about: it turns where it sits, leaps, and sits again. Its throat, the "throat" below its picture, is
/// there for all to see. Whoever is none goes on foot and notices nothing of this.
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
