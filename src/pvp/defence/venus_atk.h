#pragma once

#include "platform/stage/component.h"

class Fighter;

/// The defender's flytrap hunts: it notices a creature of the raider's in reach, waits, lunges, bites, carries it back
/// and swallows it, and digests for a while. Ants, crabs and frogs are safe from it. It sits on the head; VenusDef is
/// its body.
class VenusAtk : public Component {
public:
    void Started() override;
    /// For good. What it has in its mouth drops where it is, and lives on unless it was bitten.
    void Die();

private:
    Ref<Fighter> closest;  // its prey
};
