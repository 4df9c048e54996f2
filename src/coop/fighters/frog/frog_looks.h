#pragma once

#include <array>

#include "platform/stage/component.h"

class FrogShield;
class Sprite;

/// How the great frog looks, besides its poses: its eyes follow the player's ant, and a film of slime lies over it as
/// long as its shield holds.
class FrogLooks : public Component {
public:
    void Created() override;
    void Frame() override;

    /// Something hits the shield, and only makes it ring.
    void Ring();
    /// From now on it stands in deep water.
    void GoAfloat();

private:
    void Look();

    std::array<Ref<Object>, 2> pupils;
    Ref<FrogShield> shield;
    Ref<Sprite> film, ring;
};
