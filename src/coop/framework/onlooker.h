#pragma once

#include "coop/framework/room_part.h"

/// The camera goes from friend to friend: for whoever is out of lives, and for those who only watch. The player's own
/// ant is one of them.
class Onlooker : public OnlyPart<Onlooker> {
public:
    void Created() override;
    void Left(RoomMate& mate) override;

    /// The button: to the next one, in the order in which they came.
    void ChangeCam();
    void AssignCam(Object& ant);
    /// The camera is the player's own again, or stands still.
    void Return();
    bool Follows() const { return followcam.Get() != nullptr; }

    /// Of the way that is left, in a frame of 1/60 s.
    float smoothcam = 0.4f;

private:
    Ref<Object> followcam;
    size_t curcamix = 0;
};
