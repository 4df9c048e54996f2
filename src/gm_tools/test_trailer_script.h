#pragma once

#include "coop/framework/shared_room.h"

/// Eight ants who belong to nobody stand at their cannons before the great frog, and what they do is always the same:
/// for somebody who films it. It needs no account and no world.
class TestTrailerScript : public SharedRoom {
public:
    void Created() override;
    void Started() override;

    Role Plays() const override { return Role::Watches; }
    void End(int /*why*/) override {}

    // --- Its buttons ---
    /// Until the scene ends, whoever has a cannon shoots with it now and then.
    Routine FireNonStop();
    /// What these eight would have missed, into the log: small frogs without a fly of their own, and balls of venom
    /// that somebody has stopped.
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
