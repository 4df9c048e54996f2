#pragma once

#include <functional>

#include "platform/stage/component.h"
#include "state/garden.h"

class Animator;

/// The pet that was called, at its ant's heels: it walks to a point near the ant, rests there, and runs after it once
/// that is more than 2 away. Beyond 6 it is simply there. It never fights, and is tinted in the pet's colour.
class AphidPet : public Component {
public:
    /// Whom it follows, and how fast that one is at the moment: so it knows no scene.
    void AssignPlayer(Object& ant, std::function<float()> speedOfAnt);
    /// Its colour, and its name over it if it has one.
    void Dress(const Pet& pet);

    void Created() override;
    void Frame() override;

private:
    void SetOut(Vec2 around);
    void Walk(bool on);
    void TakeSpeed(float fastest);

    Ref<Object> player;
    std::function<float()> speed;
    Ref<Animator> animator;
    Vec2 target;
    float moveSpeed = 3;
    bool gotPos = false;  // a target
    bool walking = false;
};
