#pragma once

#include "platform/sound/sound.h"

/// Makes every press audible: exists while a press is handled, and then plays a sound, unless the press has set off one
/// of its own.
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
