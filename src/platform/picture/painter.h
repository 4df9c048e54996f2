#pragma once

#include <cstdint>
#include <optional>

#include "platform/picture/camera.h"
#include "platform/picture/pictures.h"
#include "platform/stage/colour.h"

/// Draws four-cornered pieces of pictures, as many as possible at once: those that follow each other and lie on the
/// same page of the atlas, in the same copy of it, go to the graphics card together.
class Painter {
public:
    struct Corner {
        Vec2 place;
        Vec2 onPage;
        uint32_t colour;
        float soft = 0;  ///< of bare shapes: one more halves how sharp they are. Of whole pictures: how much snow
    };
    static uint32_t Packed(const Colour& colour);

    /// A new picture, in one colour. It lands in the window, or on the page that Textures::PaintOn has named.
    void Begin(Vec2 pixels, const Colour& background);
    /// What all further places mean: `view` fills `window` (in pixels from the lower left).
    void Look(const Area& view, const Area& window);
    /// Nothing shows outside of it, in pixels; none is everywhere.
    void Clip(const std::optional<Area>& window);
    void End();

    /// Whole pictures lie in this light from now on: a page as large as what is being painted, laid over them as they
    /// are drawn. That spares a coat on everything. -1 is none.
    void LightWith(int page);

    /// Whole pictures carry snow from now on, so much of 0 to 1: wherever they are bright, since there they look up.
    void SnowOn(float much) { snow = much; }

    /// Until the next call, nothing is drawn: pages are only asked for, and loaded beside the game.
    void BeginAsking();
    /// Whether all of them can be drawn without waiting.
    bool EndAsking();

    const Area& View() const { return view; }

    /// Room for four corners in order around the piece.
    Corner* Quad(int page) { return Quad(page, Covered()); }
    /// A whole picture: `right` and `up` are the ways along its full width and height.
    /// Answers its corners, whose colours may still be changed.
    Corner* Draw(const Picture& picture, Vec2 lowerLeft, Vec2 right, Vec2 up, uint32_t colour);
    /// Only its shape, in one colour: shadows, a rim of light. `blur` is in pixels of the picture.
    void DrawShape(const Picture& picture, Vec2 lowerLeft, Vec2 right, Vec2 up, uint32_t colour, float blur = 0);
    /// The same `size` units large, with borders that keep theirs. Only what lies in `shown` is drawn: 0 to 1 of it.
    void DrawStretched(const Picture& picture, Vec2 lowerLeft, Vec2 right, Vec2 up, Vec2 size, uint32_t colour,
                       const Area& shown = {{0.5f, 0.5f}, {1, 1}});

    /// The window is gone; the next one gets everything anew.
    void Forget() { programs[Whole].name = 0; }

    // --- For measurements ---
    /// Draw calls of the last picture.
    int Batches() const { return lastBatches; }
    /// How often a pixel of the last picture was painted on average; counted only while `counts` is on.
    double Coats() const { return lastCoats; }
    bool counts = false;

private:
    static constexpr int capacity = 4096;
    /// How the colours of a page are used: as they are, below the light, both with snow, or only how much they cover.
    enum Use { Whole, Lit, Snowy, SnowyLit, Shape };
    struct Program {
        unsigned name = 0;
        int view = 0;  // where its uniform is
    };
    Corner* Quad(int page, Use use) {
        if (page != currentPage || use != currentUse || count == capacity) NextBatch(page, use);
        return corners + 4 * count++;
    }
    void Prepare();
    void ShowView() const;
    /// What lies between two corners of a page.
    Corner* Put(int page, Vec2 low, Vec2 high, Vec2 lowerLeft, Vec2 right, Vec2 up, uint32_t colour, Use use);
    void NextBatch(int page, Use use);
    void Flush();
    /// How often a piece of the page is halved until it is about as large as it is drawn, or as soft.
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
    float scaleAndShift[4] = {};  // from places to the card's own
    Program programs[5];
    unsigned buffers[2] = {};
};
