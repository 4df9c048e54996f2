#pragma once

#include "platform/stage/component.h"
#include "units/blows.h"
#include "units/detour.h"
#include "units/fighter.h"
#include "units/guard.h"
#include "units/path.h"
#include "units/portals.h"
#include "units/sight.h"
#include "units/wander.h"

class Body;

/// A soldier ant of the colony. Its kind tells its role: free, in the player's army, or at the defence point. Its Body
/// knows in which place it is. To give it an order, write it into `changedstatus`: the soldier takes it up in its next
/// frame.
///
/// In raids it is a PVPSoldier.
///
/// One class, three files: `black_soldier` (its life, its orders, its role), `soldier_places` (whom it follows, and how
/// it gets there), `soldier_fights`.
class BlackSoldier : public Component, public Mind {
public:
    enum Order {
        LeaveNest = 0,
        IdleAtNest = 1,
        Defend = 2,  ///< walks about around the player or, as a defender, around the defence point
        Attack = 3,  ///< the enemy passed to GetTarget
        IntoRedNest = 4,
        OutOfRedNest = 5,
        HuntRival = 6,  ///< not ordered: it has seen a rival by itself
        ClimbTree = 7,
        ComeDownTree = 8,
    };
    int changedstatus = LeaveNest;

    void Created() override;
    void Enabled() override;
    void Frame() override;
    void ContactBegin(const Touch& touch) override;
    void ContactStay(const Touch& touch) override;
    void OverlapStay(const Touch& touch) override { ContactStay(touch); }

    // --- Called by others ---
    /// Sends it at this enemy, as when the player's army attacks.
    void GetTarget(Fighter& enemy);
    /// Makes it a free soldier again, which goes home to the nest's entrance.
    void Release();
    /// Ends every fight; its order stays.
    void CancelAllAttacks();
    /// A bee has stung it: it dies, and falls out of the tree.
    void DeadByFall();
    /// Call it when the weather or a bonus has changed.
    void SpeedUpdater();
    float GetSpeed(float base) const;
    /// Into the dungeon, with the player's army, and out again.
    void MoveDungeon();
    void MoveOutDungeon();

    void Stop() override;
    void Fall(Text motive) override;
    void FightBack(Fighter& attacker) override;
    void BoutOver(Fighter* enemy) override;

protected:
    /// The landmark around which free soldiers walk about.
    virtual std::string_view Home() const { return "inanthill"; }
    /// Puts on the colony's colour or costume.
    virtual void Dress();

    Ref<Fighter> fighter;

private:
    // Its orders, one step a frame.
    using Step = void (BlackSoldier::*)();
    static const Step steps[];
    void TakeUpOrder();
    void SetOff();
    void StayHome();
    void StayWithLeader();
    void ShowRole();

    // Places.
    Object* Leader() const;
    Place LeadersPlace() const;
    /// The player has gone through a door without it.
    bool LeftBehind() const;
    bool TravelTo(Place goal);
    bool WalkTo(Vec2 goal);

    // Fights.
    void LookForRivals();
    void Retreat();
    bool ComesBack() const;
    void Chase();
    Fighter* Enemy() const;
    void EndChase();

    Ref<Body> body;
    Ref<Blows> blows;
    Ref<Object> pennant;
    const Kind* role = nullptr;  // the one that its pennant shows
    int status = LeaveNest;
    int previousstatus = LeaveNest;  // before it saw a rival
    double returnsUntil = 0;         // game time until which it ignores rivals, after it was called back
    Ref<Fighter> spared;             // the enemy that it was sent at, and then called back from
    const Portal* door = nullptr;
    bool homeward = true;
    Vec2 beside;  // offset from the middle of its home to where it goes, so that soldiers don't walk in single file
    Path path;
    Detour detour;
    Wander wander;
    Guard guard;

    Sight sight;
    Ref<Fighter> target;
};
