#pragma once

#include <functional>

#include "platform/stage/component.h"
#include "state/garden.h"

class Animator;

/// The pet that follows the player's ant. It walks to a point near the ant, rests there, and sets off again once
/// the ant is more than 2 away. If the ant is more than 6 away, the pet jumps to it. It never fights.
class AphidPet : public Component {
public:
    /// The ant that it follows, and a function that returns that ant's current speed, since each scene has its own.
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
    bool gotPos = false;  // it has a target
    bool walking = false;
};
