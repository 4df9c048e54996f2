#pragma once

#include "platform/stage/single.h"

/// Fades dropped pieces out and returns them to their pools.
class DisappearWhenDropped : public Single<DisappearWhenDropped> {
public:
    static void Dropped(Object& piece);

private:
    Routine Fade(Ref<Object> piece);
};
