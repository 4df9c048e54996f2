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
    /// Ends whatever is in use, because the ant takes a gate or goes home.
    void End();

    /// True if this tap is for the plant in hand, and doesn't move the ant. A tap on rock doesn't plant it.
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
