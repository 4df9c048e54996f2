#pragma once

#include <functional>

#include "platform/stage/component.h"

/// The pet that was called, at its ant's heels: it walks to a point near the ant, rests there, and runs after it once
/// that is more than 2 away. Beyond 6 it is simply there. It never fights, and is tinted in the pet's colour.
class AphidPet : public Component {
public:
    /// Whom it follows, and how fast that one is at the moment: so it knows no scene.
    void AssignPlayer(Object& ant, std::function<float()> speedOfAnt);
    void Frame() override;

private:
    Ref<Object> player;
    std::function<float()> speed;
};
