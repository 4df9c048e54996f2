#pragma once

#include "coop/framework/room_part.h"

/// The lives that each ant has against the great frog. An ant that has lost them all stays where it died, and its
/// player watches the others until gems bring it back.
class FrogLives : public OnlyPart<FrogLives> {
public:
    void Entered() override;
    void Frame() override;
    void Began() override;

    /// Shows a player's lives in their row of the list; below 0 the player is out.
    static void ShowLives(const Object& row, int lives);

    bool CanRevive() const;
    /// Brings the player's ant back for one more life.
    void ReviveRoom3();

private:
    void Dies();

    double outSince = 0;  // on the real clock
};
