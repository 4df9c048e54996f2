#pragma once

#include "economy/skin_manager.h"
#include "platform/stage/colour.h"
#include "platform/stage/object.h"
#include "units/fighter.h"
#include "units/guard.h"

class Body;

/// A soldier in a room of friends: the player's own, or on the other screens its copy. It keeps close to its player's
/// ant until it is sent at a boss.
class CoopSoldier : public Component, public Mind {
public:
    void Created() override;
    void Frame() override;

    /// Into a squad: beside `ant`, as its soldiers look and so many percent faster.
    void Init(Object& ant, int index, const Outfit& outfit, int faster, Colour colour);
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
    void Stop() override {}
    void Fall(int motive) override;

private:
    void LieDown();

    Ref<Body> body;
    Ref<Object> boss;
    Guard guard;
    int index = 0;
    bool dead = false, revived = false;
};
