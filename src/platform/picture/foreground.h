#pragma once

#include <vector>

#include "platform/picture/drawn.h"
#include "platform/picture/pictures.h"

/// A few blurred leaves in the corners of the screen, as if one looked through them. They stay when the view moves.
///
///     <foreground tint="#7fa090" things="foreground/grass1 1 -1 60 -80, foreground/leaves -1 1 0 0 1.5 40"/>
///
/// Each thing is `picture cornerX cornerY x y [scale [turn]]`: the corner, from -1 (left, bottom) to 1, and how far
/// inwards from it, in pixels of a screen 720 high.
class Foreground : public Drawn {
public:
    struct Thing {
        const Picture* picture;
        Vec2 corner, inwards;
        float scale = 1, turn = 0;
    };
    std::vector<Thing> things;

    Area Bounds() const override;
    void Prepare(const Area& near) const override;
    void Draw(Painter& painter, int pass) const override;
};

/// The shade towards the edges of the screen: `<edges tint="#001f27" strength="0.6"/>`. It darkens the ground and the
/// things that hang above it, but not the creatures that walk there.
class EdgeShade : public Drawn {
public:
    /// How dark the corners are.
    float strength = 0.6f;

    /// How much light is left at a place of the map, as a tint for things that hang above it.
    static Colour LightAt(Vec2 place);

    void LateFrame() override;
    Area Bounds() const override;
    void Draw(Painter& painter, int pass) const override;
};
