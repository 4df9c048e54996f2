#pragma once

#include "colony/rival.h"
#include "units/path.h"
#include "units/wander.h"

/// A worker of another colony, of the kind `RedWorker` or `TerWorker`. Red ones steal leaves and seeds; termites fetch
/// resin, and vanish in their nest with it. The sources lose nothing by this.
class RivalWorker : public Rival {
public:
    enum Job {
        Idle = 0,
        Carrying = 1,  ///< leaves, or resin
        Patrol = 2,    ///< in its nest
        CarryingSeeds = 6,
    };

    void Enabled() override;
    void Stop() override;
    void Fall(Text motive) override;
    /// It hunts its attacker, unless it carries something.
    void FightBack(Fighter& attacker) override;

private:
    /// What a kind of worker fetches in a job, and how.
    struct Load;
    using Phase = void (RivalWorker::*)();

    void SetOut() override;
    void Act() override { (this->*phase)(); }
    bool Free() const override { return !carrying; }

    void Go(Phase next);
    void Rest();
    void WalkUpAndDown() { PatrolNest(1, 3); }
    void WalkOut();
    void WalkToSource();
    void WalkHome();
    void WalkToStore();
    /// Stands at its spot and works on something.
    void Work();
    Object* NearestSource() const;
    Vec2 SpotBeside(Vec2 thing) const;

    Routine Gather();
    Routine Store();
    void PickUp(Object* taken);
    void Drop();
    void Vanish();

    const Load* load = nullptr;  // `nullptr` while it fetches nothing
    Phase phase = &RivalWorker::Rest;
    bool carrying = false;  // from the first cut until the load is stored
    Ref<Object> source, piece;
    Vec2 aim, middle, spot;  // where the source was when chosen, what it works on, and where it stands
    Path path;
    Wander wander;
};
