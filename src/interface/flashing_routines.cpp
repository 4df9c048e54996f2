#include "interface/flashing_routines.h"

#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/widgets/image.h"

static const Behaviour known("FlashingRoutines", Behaviour::Adds<FlashingRoutines>);

void FlashingRoutines::Begin(Image& image) {
    if (The()) The()->Start(The()->SpriteFlash(image));
}

void FlashingRoutines::End() {
    if (The()) The()->StopRoutines();
}

Routine FlashingRoutines::SpriteFlash(Ref<Image> image) {
    // In for a second, out for a second.
    for (float time = 0; image; time = std::fmod(time + Clock::Frame(), 2.0f)) {
        image->alpha = time < 1 ? time : 2 - time;
        co_await NextFrame();
    }
}
