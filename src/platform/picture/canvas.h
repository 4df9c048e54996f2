#pragma once

#include <cstdint>
#include <functional>
#include <vector>

#include "platform/picture/camera.h"
#include "platform/picture/pictures.h"
#include "platform/stage/colour.h"

class Painter;
class TextBlock;

/// The surface for the interface, over the map. It is measured in points: 720 high, or 1280 wide if the window is at
/// most 1.75 times as wide as high. The origin is the middle, y up.
class Canvas {
public:
    /// In points.
    static Vec2 Size();
    static float PixelsPerPoint();
    /// Between points of the canvas and screen places (see Window).
    static Vec2 ToScreen(Vec2 point);
    static Vec2 FromScreen(Vec2 screen);
    /// Where on the canvas a place on the map is seen.
    static Vec2 FromMap(Vec2 map);

    /// Draws the whole interface; set by the widgets. Called once a frame after the map.
    static std::function<void(Canvas&)> drawInterface;

    struct Look {
        Colour tint;
        float turn = 0;
        bool flip = false;
        /// How much of the picture is shown, 0 to 1: from the left, or clockwise as the hand of a clock goes.
        float fill = 1;
        bool clockwise = false;
    };
    /// Fills `area`; a picture with borders keeps them. A size of 0 is the picture's own.
    void Draw(const Picture& picture, Area area, const Look& look);
    void Draw(const Picture& picture, Area area, Colour tint = {}) { Draw(picture, area, Look{.tint = tint}); }
    /// The middle of the block stands at `middle`.
    void Draw(const TextBlock& text, Vec2 middle, Colour tint = {}, float scale = 1);
    /// A plain rectangle, with round corners if wanted.
    void Fill(Area area, Colour colour, float radius = 0);
    /// The ground around `middle`, as far as `halfHeight` up and down, with the marks of the small map (DrawLayer::Map)
    /// and without creatures.
    void DrawMap(Area area, Vec2 middle, float halfHeight);

    /// Whether everything that `draw` draws could be shown without waiting. Nothing is shown yet, but missing pictures
    /// begin to load.
    bool AtHand(const std::function<void()>& draw);

    // --- These nest: what Begin changes holds until its End. ---
    /// Nothing shows outside of `area`.
    void BeginClip(Area area);
    void EndClip();
    void BeginAlpha(float alpha);
    void EndAlpha();
    /// Scales everything around `middle`: for panels that pop open.
    void BeginScale(Vec2 middle, float scale);
    void EndScale();

private:
    friend class MapDrawing;
    explicit Canvas(Painter& painter) : painter(painter) {}
    Area Placed(const Area& area) const;
    uint32_t Packed(const Colour& tint) const;
    void DrawClock(const Picture& picture, const Area& area, const Look& look);
    void DrawLetters(const TextBlock& text, Vec2 middle, float scale, float outline, const Colour& tint);

    Painter& painter;
    std::vector<Area> clips;
    std::vector<float> alphas{1};
    struct Zoom {
        Vec2 shift;
        float scale;
    };
    std::vector<Zoom> zooms{{{}, 1}};
};
