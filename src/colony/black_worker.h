#pragma once

#include "colony/jobs.h"
#include "platform/stage/component.h"
#include "units/fighter.h"
#include "units/path.h"
#include "units/wander.h"

class Blows;
class Body;
struct Portal;

/// A worker ant. It has one job at a time and carries it out by itself, phase after phase: out of the nest, to the
/// source, gathering, home, to the chamber, storing; or from the fungus pile to the queen and back.
///
/// One class, four files: `black_worker` (its life, its job, doorways, speed), `worker_gathering`, `worker_feeding`,
/// `worker_fights`.
class BlackWorker : public Component, public Mind {
public:
    int changedstatus = Idle;  ///< the job that is wanted: taken up once nothing is carried or gathered

    void Created() override;
    void Enabled() override;
    void Frame() override;

    void AssignJob(int job) { changedstatus = job; }
    /// Picks a new random speed. Call it when the weather or a bonus has changed.
    void SpeedUpdater();
    float GetSpeed(float base) const;
    /// Called by the nest entrance in every physics step in which they touch: a worker that wants in, but is held up
    /// there for too long, is let in.
    void HeldUpAtEntrance();
    void Die() { fighter->Die(); }
    void Stop() override;
    void Fall(Text motive) override;
    void FightBack(Fighter& attacker) override;
    void BoutOver(Fighter* enemy) override;
    /// Clears the status text that a worker's death has set.
    static void ClearDeathNote();

private:
    /// What it is doing at the moment: called once a frame. If the worker heads for a doorway, this sets `door`.
    using Phase = void (BlackWorker::*)();

    void TakeUpJob();
    void Go(Phase next);
    void SetOff();
    bool Follow(std::string_view way, float jitter = 0.6f);
    void HeadFor(std::string_view door);
    void GoThrough(const Portal& portal);
    bool Busy() const;

    void PickUp(Object& piece);
    void FadePiece();

    void Rest();
    /// Goes to its spot beside something and works on it, until a routine begins the next phase.
    void Work();
    void WorkAt(Vec2 middle, Vec2 spot);
    Vec2 SpotBeside(Vec2 thing) const;

    // Gathering.
    void WalkOut();
    void WalkToSource();
    void WalkHome();
    void WalkToChamber();
    Routine Gather();
    Routine Store();
    /// It is cutting up a carcass, but the player has chosen another one: it goes there at once.
    bool CarcassReplaced() const;
    Object* TakePiece() const;
    /// The middle of the chamber, or the worker's own position if the chamber isn't built.
    Vec2 HeapIn(int chamber) const;

    // Feeding the queen.
    bool CanFeed() const;
    void WalkToPile();
    void WalkToQueen();
    Routine TakeFungus();
    Routine Feed();

    Ref<Body> body;
    Ref<Fighter> fighter;
    Ref<Blows> blows;
    int status = Idle;
    const GatheringJob* job = nullptr;  // `nullptr` while idle or feeding
    Phase phase = &BlackWorker::Rest;
    const Portal* door = nullptr;
    int heldUp = 0;  // physics steps at the nest entrance
    Ref<Object> source, piece;
    bool gathering = false;
    Vec2 middle, spot;  // of what it works on, and where it stands
    Wander wander;
    Path path;
};
