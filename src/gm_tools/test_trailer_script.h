#pragma once

#include "coop/framework/shared_room.h"

/// A scene for filming a trailer: eight ants without players stand at their cannons before the great frog, and always
/// do the same. It needs neither an account nor a server.
class TestTrailerScript : public SharedRoom {
public:
    void Created() override;
    void Started() override;

    Role Plays() const override { return Role::Watches; }
    void End(int /*why*/) override {}

    // --- Its buttons ---
    /// All cannons fire now and then until the scene ends.
    Routine FireNonStop();
    /// Log how the eight would have done: how many small frogs got no fly of their own, and how many balls of venom
    /// were stopped.
    void CheckIfMecha2IsSuccess() const;
    void CheckIfMecha3IsSuccess() const;

private:
    void AddPlayersFree(int number);
    void LookAtFrog() const;
    Routine Cinematic();
    Routine Laugh();
    void Uncover(const char* canvas) const;

    RoutineHandle shooting;
};
