#pragma once

#include <cstdint>
#include <vector>

#include "platform/picture/camera.h"

class Backdrop;
class Drawn;
class Painter;

/// Draws a frame: the map as the camera sees it, then the interface.
///
/// The map is put together from the backdrop, which holds all that never moves; one coarse picture of shade and light;
/// and everything else one by one. So a place is built in a layout from
///
///     <tones picture="tones/grass"/>                                       its ground (assets/art/tones.py)
///     <scatter things="stone/big1 2 1" shadow="9"/>                        low things, painted on the ground (Scatter)
///     <depth picture="tree/depth" gaps="-40 140 -12 270"/>                 what lies far below the ground (Depth)
///     <object picture="anthill/black" painted="yes" shadow="11"/>          a single thing (Sprite, Backdrop)
///     <light size="4 3" tint="#ff8a2c" strength="0.5" shares="night"/>     light on all that, here only at night
///     <scatter things="light/bough1 4 3" order="light" shares="ground"/>   shade that changes with the hour
///     <object picture="source/leaf1" shadow="9 0.5" rim="moonlight" shares="ants"/>   important things, and creatures
///     <scatter things="grass/tall1 3 2" order="above" shadow="18" sways="2" fades="0.9" shares="above"/>   above them
///
/// Shadows are in hundredths of a unit (Shadow). Shared tints change with the hour (homemap/daylight): "ground",
/// "above", "flowers", "ants"; "sun", "night" and "halo" set how strong such a light is, "moonlight" is the colour of
/// rims.
class MapDrawing {
public:
    /// How much snow lies on everything with the shared tint "ground", "above" or "flowers": 0 to 1.
    static float snow;

    static void DrawFrame() { DrawFrame(true); }
    /// Unless `present`, the frame isn't shown, so that its pixels can be read.
    static void DrawFrame(bool present);
    /// Draws the ground in `view` with the marks of the small map, but no creatures.
    static void DrawSmallMap(Painter& painter, const Area& view);
    /// Loads the pictures of everything in `view`, since the camera may jump there soon. Expect also has the backdrop
    /// painted.
    static void Prepare(const Area& view);
    static void Expect(const Area& view);
    /// Whether a creature (DrawLayer::Units) was drawn within `reach` of a place in the last frame.
    static bool SomebodyAt(Vec2 place, float reach);
    /// How many creatures were drawn in the last frame.
    static int Walkers();
    /// The one that draws the window; for measurements.
    static Painter& ThePainter();

private:
    friend class Drawn;
    friend class Backdrop;
    enum class Part { Painted, Moving, SmallMap };
    struct Turn {
        uint64_t key;  // layer, order, pass, age
        const Drawn* drawn;
        int pass;
    };
    static void Add(Drawn& drawn);
    static void Remove(Drawn& drawn);
    /// Everything on the stage that can be drawn, hidden or not.
    static std::vector<Drawn*>& All();
    static bool Shown(const Drawn& drawn);
    static float SnowOn(const Colour* shared);
    static std::vector<Turn> Sorted(const Area& view, Part part);
    static void DrawMap(Painter& painter, const Camera& camera, Vec2 window);
    static int PaintLight(Painter& painter, const Area& view, Vec2 window, const std::vector<Turn>& turns);
    static Backdrop& TheBackdrop();
};
