#pragma once

#include "economy/skin_manager.h"
#include "platform/stage/colour.h"
#include "platform/stage/object.h"
#include "units/fighter.h"
#include "units/formation.h"

class Blows;
class Body;

/// A soldier in a room of friends: the player's own, or on the other screens its copy. It walks in formation around its
/// player's ant until it is sent at a boss. There its own game lets it bite; a copy only seems to.
class CoopSoldier : public Component, public Mind {
public:
    void Created() override;
    void Frame() override;
    void OverlapStay(const Touch& touch) override;
    void OverlapEnd(const Touch& touch) override;

    /// Into a squad: beside `ant`, as its soldiers look, and so many times as fast as others.
    void Init(Object& ant, int index, const Outfit& outfit, float pace, Colour colour);
    /// At a boss; null: back to its ant.
    void Obey(Object* boss);
    /// The copy of one who fell on his player's screen.
    void DieOther();
    /// Beside its ant again, also when it still lies there.
    void Revive();
    bool Lives() const { return owner.InScene() && !dead; }
    /// The player has paid for its new life.
    bool Revived() const { return revived; }

    // Told by the Fighter, whom only the player's own have.
    void Stop() override;
    void Fall(Text motive) override;
    void BoutOver(Fighter*) override {}

private:
    void GoFor(const Object& boss);
    void Follow();
    void Leave();
    void LieDown();

    Ref<Body> body;
    Ref<Fighter> fighter;  // of the player's own,
    Ref<Blows> blows;      // as well
    Ref<Object> boss;
    Formation formation;
    int index = 0;
    bool there = false;  // a copy touches the boss
    bool dead = false, revived = false;
};
