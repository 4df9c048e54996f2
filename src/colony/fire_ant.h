#pragma once

#include "colony/rival_soldier.h"

/// A soldier of the fire ants. They differ only in their role, which is given to `Appear`.
class FireAnt : public RivalSoldier {
public:
    /// What a fire ant is there for, and how it behaves.
    struct Role {
        /// The point around which it walks, up to 5 to each side; `nullptr` if it doesn't stay in one place.
        Vec2 (*stays)();
        float share;  ///< of its speed, while it walks about there
        bool looks;   ///< attacks any enemy that it sees; else only the one it was sent after
        float lies;   ///< seconds that it lies there when it is dead
        /// Called when it dies.
        void (*fallen)();
        /// Half-widths of the area that it doesn't leave for any prey; 0: it follows its prey anywhere.
        Vec2 keeps = {};
    };
    static const Role Guard;           ///< of the aphid farm, which is conquered when its last guard dies
    static const Role Raider;          ///< hunts the convoy's workers, one after the other
    static const Role DungeonFighter;  ///< in a chamber of the fire ants' own nest
    static const Role QueensFighter;   ///< in the last chamber, away from their queen's blows and from the entrance

    /// A new one. Null when the pool has none left.
    static FireAnt* Appear(const Role& role, Vec2 place);
    const Role& What() const { return *role; }

    /// Sends a raider after this worker.
    void GetTarget(Fighter& worker) { Hunt(worker); }
    /// Sends it away, to a point where it vanishes. It doesn't count as killed.
    void GetDespawnSpot();
    /// Dies because the fire ants' queen has died. It doesn't count as killed.
    void DieDungDis();

    void Frame() override;
    void Fall(Text motive) override;
    void BoutOver(Fighter* enemy) override;

private:
    static const Role Leaver;

    void SetOut() override;
    void Act() override;
    bool Free() const override { return role->looks; }
    bool Strays() const;
    void SeekPrey();

    const Role* role = &Guard;
    RoutineHandle rest;
};
