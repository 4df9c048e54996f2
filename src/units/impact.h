#pragma once

#include <cstdint>

#include "platform/stage/component.h"

/// How a hit feels. One call where a blow lands, in any scene:
///
///     Impact::Hit(victim, striker.Position(), Impact::Firm);
///     Impact::Strike(place, Impact::Heavy);    // the ground alone: a stomp, something that fell
///
/// All of it is for the eye, and only where the player looks: the struck one's picture turns white and flies back, the
/// picture stops and shakes. The game goes on, nobody moves, and chance stays what it was.
class Impact : public Component {
public:
    enum Strength : uint8_t {
        Light,  ///< ants at each other: a few sparks and crumbs
        Firm,   ///< a creature's bite, the player's own blow: the picture stops for 40 ms, earth flies
        Heavy,  ///< what everybody should fear: cracked ground, a sickle of light, and the picture shakes
    };
    /// `struck` may be any part of whoever is hit; he flies away from `from`.
    static void Hit(Object& struck, Vec2 from, Strength strength);
    static void Strike(Vec2 place, Strength strength);

    void Created() override;

private:
    static Impact* At(Vec2 place);
    void Show(Strength strength, bool sickle);
    Routine Last(Strength strength, bool sickle);
};
