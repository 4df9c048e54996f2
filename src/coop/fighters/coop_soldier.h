#pragma once

#include "economy/skin_manager.h"
#include "platform/stage/colour.h"
#include "platform/stage/object.h"
#include "units/fighter.h"
#include "units/formation.h"

class Blows;
class Body;

/// A soldier in a room of friends: one of the player's own, or the copy of a friend's. It walks in formation around its
/// player's ant until it is sent at a boss. Only the player's own soldiers hurt the boss; copies just seem to bite.
class CoopSoldier : public Component, public Mind {
public:
    void Created() override;
    void Frame() override;
    void OverlapStay(const Touch& touch) override;
    void OverlapEnd(const Touch& touch) override;

    /// Joins the squad of `ant`. It is `pace` times as fast as an ordinary soldier.
    void Init(Object& ant, int index, const Outfit& outfit, float pace, Colour colour);
    /// Sends it at a boss; null: back to its ant.
    void Obey(Object* boss);
    /// For a copy: the soldier has died in its own player's game.
    void DieOther();
    /// Brings it back to life beside its ant, also while its body still lies there.
    void Revive();
    bool Lives() const { return owner.InScene() && !dead; }
    /// The player has paid for its new life.
    bool Revived() const { return revived; }

    // Called by the Fighter, which only the player's own soldiers have.
    void Stop() override;
    void Fall(Text motive) override;

private:
    void GoFor(const Object& boss);
    void Follow();
    void Leave();
    void LieDown();

    Ref<Body> body;
    Ref<Fighter> fighter;  // null for a copy
    Ref<Blows> blows;      // null for a copy
    Ref<Object> boss;
    Formation formation;
    int index = 0;
    bool there = false;  // a copy touches the boss
    bool dead = false, revived = false;
};
