#pragma once

#include "colony/rival_soldier.h"

/// A soldier of the fire ants. They are all alike; what one is there for is its role, which whoever places it gives it.
class FireAnt : public RivalSoldier {
public:
    /// A row for each.
    struct Role {
        /// Around which point it walks, up to 5 to each side, and how fast; none: it runs after its prey.
        Vec2 (*stays)();
        float share;  ///< of its speed
        bool looks;   ///< attacks whom it sees; else only whom it was sent after
        float lies;   ///< seconds, once it is dead
        /// Who hears of its death.
        void (*fallen)();
        /// Half-widths of the ground that it does not leave, for any prey; none: it hunts him wherever he goes.
        Vec2 keeps = {};
    };
    static const Role Guard;           ///< of the aphids' farm: the last one to fall loses it
    static const Role Raider;          ///< sent after a worker of the convoy, and then after another one
    static const Role DungeonFighter;  ///< of a chamber in their own nest
    static const Role QueensFighter;   ///< and of the last one: neither where she strikes nor where the player comes in

    /// A new one. Null when the pool has none left.
    static FireAnt* Appear(const Role& role, Vec2 place);
    const Role& What() const { return *role; }

    /// A raider's prey.
    void GetTarget(Fighter& worker) { Hunt(worker); }
    /// Away from here, to where it vanishes. Nobody hears of it.
    void GetDespawnSpot();
    /// The end of a visit to their nest: whoever fought there falls, and nobody hears of it.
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
