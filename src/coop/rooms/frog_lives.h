#pragma once

#include "coop/framework/room_part.h"

/// The lives that each ant has against the great frog. Whoever has none left lies where it died, and its player looks
/// on until gems bring it back.
class FrogLives : public OnlyPart<FrogLives> {
public:
    void Entered() override;
    void Frame() override;
    void Began() override;

    /// In somebody's row of the list; below 0 he is out.
    static void ShowLives(const Object& row, int lives);

    bool CanRevive() const;
    /// For one more life.
    void ReviveRoom3();

private:
    void Dies();

    double outSince = 0;  // on the real clock
};
