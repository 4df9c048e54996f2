#pragma once

#include "platform/stage/component.h"
#include "units/blows.h"
#include "units/fighter.h"
#include "units/sight.h"

class Body;
struct Caste;
struct Portal;

/// An ant of another colony. It does its job until it sees one of the player's ants: then it runs at that ant, and
/// strikes as soon as they touch. Workers and soldiers have different jobs: see RivalWorker and RivalSoldier.
class Rival : public Component, public Mind {
public:
    /// What `Doing` returns during a hunt. No job has this number.
    static constexpr int Attack = 3;
    /// The job that it is ordered to do. It takes it up as soon as it is free.
    int changedstatus = 0;

    /// Its job, or `Attack` while it hunts.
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
    /// Starts its job, or resumes it after a fight or a doorway.
    virtual void SetOut() = 0;
    /// One step of its job.
    virtual void Act() = 0;
    /// If false, it doesn't look for prey, and orders have to wait.
    virtual bool Free() const { return true; }
    /// If false, an order is dropped instead of taken up.
    virtual bool Obeys() const { return true; }

    /// Makes it chase this enemy.
    void Hunt(Fighter& enemy);
    /// Ends the hunt, and resumes its job.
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
    /// The enemy that it hunts; null if there is none, or if it can't be reached any more.
    Fighter* Prey() const;
    void LookAround();
    void Chase(const Fighter& prey);
    void TakeOrder();

    const Portal* door = nullptr;
    bool hunting = false, patrolling = false, goingup = false;
    Vec2 post;  // the end of the shaft that its patrol is heading for
};
