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

/// A soldier ant of the colony. Its kind is its role: free, in the player's army, at the defence point. Its Body knows
/// the place where it is. What it does is its order: write one into `changedstatus`, and it is taken up in its next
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
        Attack = 3,  ///< what GetTarget named
        IntoRedNest = 4,
        OutOfRedNest = 5,
        HuntRival = 6,  ///< its own idea: it has seen one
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
    /// The player's army attacks somebody.
    void GetTarget(Fighter& enemy);
    /// Free again, it goes home to the nest's entrance.
    void Release();
    /// Ends every fight; its order stays.
    void CancelAllAttacks();
    /// Stung up in the tree, it falls out of it.
    void DeadByFall();
    /// After a change of weather or of a bonus.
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
    /// The landmark around which free ones walk about.
    virtual std::string_view Home() const { return "inanthill"; }
    /// Puts on what the colony wears.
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
    const Kind* role = nullptr;  // that the pennant shows
    int status = LeaveNest;
    int previousstatus = LeaveNest;  // before it saw a rival
    double returnsUntil = 0;         // game seconds: called back from a fight, it is there by then, or held up
    Ref<Fighter> spared;             // whom it was sent at before
    const Portal* door = nullptr;
    bool homeward = true;
    Vec2 beside;  // where it goes at home, from the middle: they don't all walk in one line
    Path path;
    Detour detour;
    Wander wander;
    Guard guard;

    Sight sight;
    Ref<Fighter> target;
};
