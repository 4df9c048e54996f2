#pragma once

#include "platform/stage/component.h"
#include "state/creatures.h"
#include "units/kind.h"

class Body;
class Creature;
struct Portal;
struct Species;
struct Strength;

/// What a raid adds to a creature, on either side: how strong its owner has made it, where it fights, and how it gets
/// through the nest's door. Its brain is the Creature beside it.
class RaidCreature : public Component {
public:
    enum Post { WithPlayer = 0, Outside = 1, InNest = 2, AtQueen = 3 };
    int stars = 1, skin = 0;
    int status = WithPlayer;  ///< the post that it defends
    Vec2 guards;              ///< its place beside the player's ant, relative to the ant

    /// Call this before it is placed and switched on.
    void Dress(const Species& species, Side side, const DefInsect& creature);
    /// The strength of a creature with these stars and this skin, including the bonuses of its side.
    static Strength StrengthOf(const Species& species, Side side, const DefInsect& creature);

    /// Its speed now. Flyers have their walking speed on the ground and on their way to the nest's door.
    float OwnSpeed() const;
    bool GuardsRight() const;
    bool Hovers() const;
    /// While the player's ant is on the other side of the nest's door, takes one step to the door and through it. False
    /// if it has no door to go through.
    bool GoesThrough();

    void Created() override;
    void Enabled() override;
    void Frame() override;

private:
    /// The door to the player's ant; null while the ant is on this side of it.
    const Portal* Door() const;
    void FollowPlayer();
    void ShowStrength() const;
    Routine Leave();
    void WalkSideways();
    /// Flyers fly outside, and walk in the nest.
    void TakeOffOrLand();

    Ref<Creature> creature;
    Ref<Body> body;
    RoutineHandle leaving;
    bool ours = false;
    float slant = 0;  // degrees from where it goes to where it looks
};
