#pragma once

#include "platform/stage/object.h"
#include "units/portals.h"

class Animator;

/// What all ants and creatures have in common: they step to a point, turn, are shown only where the player is, spin
/// when they die, and go back to their pool. What the unit does is decided by a Mind beside it (jobs, armies, hunger),
/// or by `Steering` for the player's own ant.
///
/// Its object has a child with the picture (`ant` for ants) and an Animator that knows "walking" and "dead".
class Body : public Component {
public:
    /// Map units per second.
    float speed = 0;
    /// How quickly it turns round: 4 is heavy, 8 is nimble.
    float agility = 4;
    Place place = Place::Nest;
    /// The player's own ant: seen wherever it is, and once dead it lies there until it rises.
    bool players = false;
    /// How it lies down when it dies.
    struct Death {
        float spins = 3;    ///< seconds that it spins,
        float turns = 240;  ///< degrees that it turns in total,
        float lies = 7;     ///< and seconds that it lies there until it leaves the scene
    };
    Death death;

    void Created() override;
    void Enabled() override;
    void Frame() override;

    /// One step of at most `speed` x `share` x frame time; the last one lands exactly on `target`. True when it has
    /// arrived. It turns on the way, and takes shorter steps until it faces the target.
    bool StepTo(Vec2 target, float share = 1);
    /// Turns on the spot.
    void Face(Vec2 target);
    /// Starts or stops its legs.
    void Walk(bool walking);
    /// Adapts the legs to a speed in map units a second. Only bodies that StepTo doesn't move need to call it.
    void KeepStep(float pace);
    /// Starts or stops its jaws.
    void Bite(bool biting);

    // --- Doorways ---
    /// One step toward a doorway, and through it on arrival. True in the frame in which it goes through.
    bool HeadFor(const Portal& portal);
    /// Puts it into the doorway's other end.
    void GoThrough(const Portal& portal);
    /// One step away from the doorway it has come through; true until it is out.
    bool ComesOut();
    /// Call it once a frame for a body that uses doorways: it fades in after one, and fades out in the one it heads
    /// for.
    void FadeAt(const Portal* door);

    /// Lies down dead, and can't be touched any more.
    void LieDown();
    /// Dies at once, in the way that `death` describes.
    void Die();
    /// Lives again where it lies.
    void Rise();
    /// False where the player can't see it, and in its egg.
    bool Shown() const { return picture && picture->Active(); }

    /// Takes a piece into its mouth, the child "antmouth". Nothing else can touch it there.
    void Carry(Object& piece);
    /// Drops the piece where it is.
    static void LetGo(Object& piece);

private:
    Routine LieDead();
    void ShowWherePlayerIs();
    void SetAlpha(float alpha);
    void Sink(bool down);
    static void SetTouchable(const Object& object, bool touchable);

    Ref<Object> picture, mouth;
    Ref<Animator> animator;
    bool comingOut = false;
    Vec2 landing;  // where it walks after a doorway
    float alpha = 1;
    bool sunk = false;
};
