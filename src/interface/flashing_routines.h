#pragma once

#include "platform/stage/single.h"

class Image;

/// Lets a picture of the interface pulse: in and out, every two seconds.
class FlashingRoutines : public Single<FlashingRoutines> {
public:
    static void Begin(Image& image);
    /// The picture keeps its current alpha.
    static void End();

private:
    Routine SpriteFlash(Ref<Image> image);
};
