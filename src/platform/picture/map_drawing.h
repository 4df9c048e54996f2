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
///     <depth picture="tree/depth" gaps="-40 140 -12 270"/>                 what moves behind the ground (Depth)
///     <object picture="anthill/black" painted="yes" shadow="11"/>          a single one (Sprite, Backdrop)
///     <light size="4 3" tint="#ff8a2c" strength="0.5" shares="night"/>     light on all that, here only at night
///     <scatter things="light/bough1 4 3" order="light" shares="ground"/>   shade, darker with the hour
///     <object picture="source/leaf1" shadow="9 0.5" rim="moonlight" shares="ants"/>   what matters, and who walks
///     <scatter things="grass/tall1 3 2" order="above" shadow="18" sways="2" fades="0.9" shares="above"/>   over them
///
/// Shadows are in hundredths of a unit (Shadow). Shared tints change with the hour (homemap/daylight): "ground",
/// "above", "flowers", "ants"; "sun", "night" and "halo" are how much there is of a light, "moonlight" is the colour of
/// rims.
class MapDrawing {
public:
    /// How much snow lies on all that shares the tint "ground", "above" or "flowers": 0 to 1.
    static float snow;

    static void DrawFrame() { DrawFrame(true); }
    /// Without showing it: the picture can be read then.
    static void DrawFrame(bool present);
    /// The ground in `view` with the marks of the small map, without who walks there.
    static void DrawSmallMap(Painter& painter, const Area& view);
    /// Gets ready what stands there: the camera may jump to it soon.
    static void Prepare(const Area& view);
    static void Expect(const Area& view);
    /// Whether one of those whom all should see (DrawLayer::Units) stands there.
    static bool SomebodyAt(Vec2 place, float reach);
    /// How many of them are seen.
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
