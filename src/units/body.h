#pragma once

#include "platform/stage/object.h"
#include "units/portals.h"

class Animator;

/// What every ant and creature of the home map has in common: it steps to a point, turns, is seen only where the player
/// is, dies in a turn and goes back to its pool. Minds (jobs, armies, hunger) sit beside it as components, and beside
/// the player's own ant `Steering`.
///
/// Its object has a picture below it, `ant` for ants, with an Animator that knows "walking" and "dead".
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
        float spins = 3;    ///< seconds,
        float turns = 240;  ///< degrees in all,
        float lies = 7;     ///< and seconds until it leaves the scene
    };
    Death death;

    void Created() override;
    void Enabled() override;
    void Frame() override;

    /// One step of at most `speed` x `share` x frame time; the last one lands exactly on `target`. True when it stands
    /// there. Turns on the way, and takes shorter steps until it faces it.
    bool StepTo(Vec2 target, float share = 1);
    /// Turns on the spot.
    void Face(Vec2 target);
    /// Legs in motion, or at rest.
    void Walk(bool walking);
    /// How fast the ground goes by, for whoever is not moved by StepTo: legs keep step with it.
    void KeepStep(float pace);
    /// Jaws at work.
    void Bite(bool biting);

    // --- Doorways ---
    /// One step toward a doorway, and through it: true in that frame.
    bool HeadFor(const Portal& portal);
    /// Puts it into the doorway's other end.
    void GoThrough(const Portal& portal);
    /// One step out of the last doorway; true as long as it is not quite out.
    bool ComesOut();
    /// Once a frame, for those who use doorways: comes into sight after one, and vanishes in the one it heads for.
    void FadeAt(const Portal* door);

    /// Lies there, and nobody touches it any more.
    void LieDown();
    /// Lies down at once, as its `death` says.
    void Die();
    /// Lives again where it lies.
    void Rise();
    /// Neither out of the player's sight nor in its egg.
    bool Shown() const { return picture && picture->Active(); }

    /// Takes a piece in the mouth, the child "antmouth". Nobody else gets hold of it there.
    void Carry(Object& piece);
    /// Leaves it where it is.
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
    Vec2 landing;  // outside the doorway
    float alpha = 1;
    bool sunk = false;
};
