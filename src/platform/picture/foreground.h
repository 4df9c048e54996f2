#pragma once

#include <vector>

#include "platform/picture/drawn.h"
#include "platform/picture/pictures.h"

/// A few blurred leaves in the corners of the screen, as if one looked through them. They stay when the view moves.
///
///     <foreground tint="#7fa090" things="foreground/grass1 1 -1 60 -80, foreground/leaves -1 1 0 0 1.5 40"/>
///
/// Each thing is `picture cornerX cornerY x y [scale [turn]]`: the corner from -1 (left, low) to 1, and how far from it
/// inwards, in pixels of a screen 720 high.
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

/// The shade towards the edges of the screen: `<edges tint="#001f27" strength="0.6"/>`. It lies on the ground, and what
/// hangs above is darker there, too; who walks there stays as bright as everywhere.
class EdgeShade : public Drawn {
public:
    /// How dark the corners are.
    float strength = 0.6f;

    /// What is left of the light at a place of the map, for what hangs above.
    static Colour LightAt(Vec2 place);

    void LateFrame() override;
    Area Bounds() const override;
    void Draw(Painter& painter, int pass) const override;
};
