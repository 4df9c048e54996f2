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
    /// Draws a new speed, after a change of weather or of a bonus.
    void SpeedUpdater();
    float GetSpeed(float base) const;
    /// Called by the nest entrance at every step of contact: whoever wants in and is held up there gets in all the
    /// same.
    void HeldUpAtEntrance();
    void Die() { fighter->Die(); }
    void Stop() override;
    void Fall(Text motive) override;
    void FightBack(Fighter& attacker) override;
    void BoutOver(Fighter* enemy) override;
    /// Blanks the line that a death left on the display.
    static void ClearDeathNote();

private:
    /// What it does at the moment, one step a frame. A phase names the door that it heads for, if any.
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
    /// Stands at its spot beside something and works on it, for as long as a routine wants.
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
    /// It cuts up one carcass, and the player has chosen another: that does not wait.
    bool CarcassReplaced() const;
    Object* TakePiece() const;
    /// The middle of the chamber; here, while it is not dug.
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
    const GatheringJob* job = nullptr;  // none while idle or feeding
    Phase phase = &BlackWorker::Rest;
    const Portal* door = nullptr;
    int heldUp = 0;  // at the entrance
    Ref<Object> source, piece;
    bool gathering = false;
    Vec2 middle, spot;  // of what it works on, and where it stands
    Wander wander;
    Path path;
};
