#pragma once

#include "platform/stage/component.h"
#include "units/blows.h"
#include "units/fighter.h"
#include "units/sight.h"

class Body;
struct Caste;
struct Portal;

/// An ant of another colony. It goes about its day until it sees somebody of the player's: then it runs at him, and
/// strikes as soon as they touch. Workers and soldiers differ in their days.
class Rival : public Component, public Mind {
public:
    /// What every kind calls a hunt, among the codes of its day.
    static constexpr int Attack = 3;
    /// The day that is wanted. Whoever leads its colony writes it.
    int changedstatus = 0;

    /// What it is busy with.
    int Doing() const { return Prey() ? Attack : status; }
    bool InsideNest() const;

    void Created() override;
    void Enabled() override;
    void Frame() override;
    void ContactStay(const Touch& touch) override;

    void Stop() override;
    void Fall(Text motive) override;
    void BoutOver(Fighter* enemy) override;

protected:
    /// A new day begins, or goes on after a fight or a doorway.
    virtual void SetOut() = 0;
    /// One step of its day.
    virtual void Act() = 0;
    /// Its jaws are free: it looks around, and may be given another day.
    virtual bool Free() const { return true; }
    /// Now, or not at all.
    virtual bool Obeys() const { return true; }

    /// From now on it is after him.
    void Hunt(Fighter& enemy);
    /// Lets him go, and sets out again.
    void EndHunt();
    /// Its speed from now on, before its colony's bonus.
    void Pace(float speed);
    /// One step toward a doorway, and through it.
    void HeadFor(std::string_view area);
    /// One step up or down the shaft of its nest, at most `aside` from the middle.
    void PatrolNest(float aside, float fastest);

    Ref<Body> body;
    Ref<Fighter> fighter;
    Ref<Blows> blows;
    Sight sight;
    const Caste* caste = nullptr;
    int status = 0;

private:
    /// Null when there is nobody whom it can still reach.
    Fighter* Prey() const;
    void LookAround();
    void Chase(const Fighter& prey);
    void TakeOrder();

    const Portal* door = nullptr;
    bool hunting = false, patrolling = false, goingup = false;
    Vec2 post;  // of the patrol
};
