#pragma once

#include "coop/framework/room_part.h"

/// Moves the camera from ant to ant, for players who are out of lives and for game masters who only watch. The player's
/// own ant is among them.
class Onlooker : public OnlyPart<Onlooker> {
public:
    void Created() override;
    void Left(RoomMate& mate) override;

    /// The button was pressed: follows the next ant, in the players' order of arrival.
    void ChangeCam();
    void AssignCam(Object& ant);
    /// The camera follows the player's own ant again, or stands still if there is none.
    void Return();
    bool Follows() const { return followcam.Get() != nullptr; }

    /// The part of the remaining way that the camera covers in a frame of 1/60 s.
    float smoothcam = 0.4f;

private:
    Ref<Object> followcam;
    size_t curcamix = 0;
};
