#pragma once

#include "platform/stage/single.h"

class Button;
class Object;

/// Two plants from the honeydew shop that help in the fire ants' nest, each once a chamber: lavender shields the
/// player's ant, and chrysanthemum, put on the ground, holds creatures where they are.
class DungeonTools : public Single<DungeonTools> {
public:
    void Created() override;

    /// In a new chamber both can be used again.
    void Renew();
    /// Whatever is in use ends: the ant takes a gate, or goes home.
    void End();

    /// A finger that plants does not lead the ant. On rock it keeps the plant in hand.
    bool TakesTap(const Object& under, Vec2 place);

private:
    void PressInvinc();
    Routine StayInvincible(int seconds);
    void Shield(bool on);
    void PressPlant();
    void SelectPlant(bool chosen);
    void Deployed(Vec2 place);

    Ref<Button> invbut, parabut;
    Ref<Object> plantp;
    RoutineHandle shield;
    bool plantselected = false;
};
