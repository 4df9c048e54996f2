#pragma once

#include <cstdint>
#include <optional>

#include "platform/picture/camera.h"
#include "platform/picture/pictures.h"
#include "platform/stage/colour.h"

/// Draws pictures as quads, as many as possible in one batch: quads that follow each other and show the same page of
/// the atlas, in the same copy of it, go to the graphics card together.
class Painter {
public:
    struct Corner {
        Vec2 place;
        Vec2 onPage;
        uint32_t colour;
        float soft = 0;  ///< for bare shapes: 1 more halves the sharpness; for whole pictures: how much snow lies
    };
    static uint32_t Packed(const Colour& colour);

    /// Begins a frame, filled with one colour: in the window, or on the page that Textures::PaintOn has chosen.
    void Begin(Vec2 pixels, const Colour& background);
    /// Sets the coordinates for everything that follows: `view` fills `window` (in pixels from the lower left).
    void Look(const Area& view, const Area& window);
    /// Nothing is drawn outside of `window`, in pixels; `nullopt` removes the limit.
    void Clip(const std::optional<Area>& window);
    void End();

    /// From now on whole pictures are lit by this page, which covers the whole frame; -1 is none. The light is mixed in
    /// while they are drawn, which saves painting over the whole frame once more.
    void LightWith(int page);

    /// From now on snow lies on whole pictures, 0 to 1. It covers their bright parts, which seem to face upwards.
    void SnowOn(float much) { snow = much; }

    /// Until EndAsking nothing is drawn: the pages that would be needed are only loaded, in the background.
    void BeginAsking();
    /// Whether all those pages can be drawn without waiting.
    bool EndAsking();

    const Area& View() const { return view; }

    /// Adds a quad. Answers its four corners, to be filled in, in order around it.
    Corner* Quad(int page) { return Quad(page, Covered()); }
    /// A whole picture: `right` and `up` run along its full width and height.
    /// Answers its corners, whose colours may still be changed.
    Corner* Draw(const Picture& picture, Vec2 lowerLeft, Vec2 right, Vec2 up, uint32_t colour);
    /// Only its shape, in one colour: shadows, a rim of light. `blur` is in pixels of the picture.
    void DrawShape(const Picture& picture, Vec2 lowerLeft, Vec2 right, Vec2 up, uint32_t colour, float blur = 0);
    /// A whole picture, stretched to `size` units while its borders keep their width. Only this share of it is drawn,
    /// from the left.
    void DrawStretched(const Picture& picture, Vec2 lowerLeft, Vec2 right, Vec2 up, Vec2 size, uint32_t colour,
                       float share = 1);

    /// The window was closed: shaders and buffers are made anew for the next one.
    void Forget() { programs[Whole].name = 0; }

    // --- For measurements ---
    /// Draw calls of the last frame.
    int Batches() const { return lastBatches; }
    /// How often a pixel of the last frame was painted on average; counted only while `counts` is on.
    double Coats() const { return lastCoats; }
    bool counts = false;

private:
    static constexpr int capacity = 4096;
    /// How the colours of a page are used: as they are, lit, both of these with snow, or only their alpha.
    enum Use { Whole, Lit, Snowy, SnowyLit, Shape };
    struct Program {
        unsigned name = 0;
        int view = 0;  // location of the uniform `view`
    };
    Corner* Quad(int page, Use use) {
        if (page != currentPage || use != currentUse || count == capacity) NextBatch(page, use);
        return corners + 4 * count++;
    }
    void Prepare();
    void ShowView() const;
    /// Adds a quad that shows what lies between two corners of a page.
    Corner* Put(int page, Vec2 low, Vec2 high, Vec2 lowerLeft, Vec2 right, Vec2 up, uint32_t colour, Use use);
    void NextBatch(int page, Use use);
    void Flush();
    /// How often the page must be halved to be about as large, and as soft, as the quad is drawn.
    int HalvingsOf(const Corner* quad) const;

    Corner corners[4 * capacity];
    int count = 0;
    int currentPage = -1;
    bool asking = false, atHand = true;
    Use currentUse = Whole, whole = Whole;
    float snow = 0;
    Use Covered() const { return snow > 0 ? static_cast<Use>(whole + Snowy) : whole; }
    Area view;
    Vec2 window;
    int batches = 0, lastBatches = 0;
    double coats = 0, lastCoats = 0;
    void CountCoats();
    float scaleAndShift[4] = {};  // from places to OpenGL's coordinates
    Program programs[5];
    unsigned buffers[2] = {};
};
