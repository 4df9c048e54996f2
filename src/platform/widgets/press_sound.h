#pragma once

#include "platform/sound/sound.h"

/// Whoever presses something hears it. Lives while the press is handled: if that sets off no sound of its own, this one
/// is played.
class PressSound {
public:
    PressSound() = default;
    PressSound(const PressSound&) = delete;
    ~PressSound() {
        if (Sound::Asked() == before) Sound::Play("press");
    }

private:
    const int before = Sound::Asked();
};
