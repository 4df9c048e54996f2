#pragma once

#include <cstdint>

#include "platform/stage/component.h"

/// How a hit feels. One call where a blow lands, in any scene:
///
///     Impact::Hit(victim, striker.Position(), Impact::Firm);
///     Impact::Strike(place, Impact::Heavy);    // the ground alone: a stomp, something that fell
///
/// It is only an effect, and only shown where the player looks: the victim's picture turns white and jumps back, and
/// the whole view stops and shakes. The game goes on, nobody really moves, and random numbers aren't affected.
class Impact : public Component {
public:
    enum Strength : uint8_t {
        Light,  ///< ants fighting ants: a few sparks and crumbs
        Firm,   ///< a creature's bite, the player's own blow: the view stops for 40 ms, earth flies
        Heavy,  ///< the most dangerous blows: cracked ground, a sickle of light, and the view shakes
    };
    /// `struck` is the victim or a part of it. Its picture jumps away from `from`.
    static void Hit(Object& struck, Vec2 from, Strength strength);
    static void Strike(Vec2 place, Strength strength);

    void Created() override;

private:
    static Impact* At(Vec2 place);
    void Show(Strength strength, bool sickle);
    Routine Last(Strength strength, bool sickle);
};
