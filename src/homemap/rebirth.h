#pragma once

#include "platform/stage/component.h"
#include "units/fighter.h"

class Body;
class MovePlayer;

/// How the player's ant dies. Closing the message that names its killer lays it into its egg again: see
/// MovePlayer::Reborn.
class Rebirth : public Component, public Mind {
public:
    void Created() override;

    void Stop() override;
    void Fall(int motive) override;

private:
    Routine LieDead(int motive);

    Ref<MovePlayer> player;
    Ref<Body> body;
};
