#pragma once

#include <cstdint>
#include <optional>

#include "platform/picture/camera.h"
#include "platform/picture/pictures.h"
#include "platform/stage/colour.h"

/// Draws four-cornered pieces of pictures, as many as possible at once: those that follow each other and lie on the
/// same page of the atlas go to the graphics card together.
class Painter {
public:
    struct Corner {
        Vec2 place;
        Vec2 onPage;
        uint32_t colour;
    };
    static uint32_t Packed(const Colour& colour);

    /// A new picture, in one colour.
    void Begin(Vec2 pixels, const Colour& background);
    /// What all further places mean: `view` fills `window` (in pixels from the lower left).
    void Look(const Area& view, const Area& window);
    /// Nothing shows outside of it, in pixels; none is everywhere.
    void Clip(const std::optional<Area>& window);
    void End();

    const Area& View() const { return view; }
    float PixelsPerUnit() const { return pixelsPerUnit; }

    /// Room for four corners in order around the piece.
    Corner* Quad(int page) {
        if (page != currentPage || count == capacity) NextBatch(page);
        return corners + 4 * count++;
    }
    /// A whole picture: `right` and `up` are the ways along its full width and height.
    void Draw(const Picture& picture, Vec2 lowerLeft, Vec2 right, Vec2 up, uint32_t colour);
    /// The same `size` units large, with borders that keep theirs. Only what lies in `shown` is drawn: 0 to 1 of it.
    void DrawStretched(const Picture& picture, Vec2 lowerLeft, Vec2 right, Vec2 up, Vec2 size, uint32_t colour,
                       const Area& shown = {{0.5f, 0.5f}, {1, 1}});

    /// The window is gone; the next one gets everything anew.
    void Forget() { program = 0; }

    /// Draw calls of the last frame, for measurements.
    int Batches() const { return lastBatches; }

private:
    static constexpr int capacity = 4096;
    void Prepare();
    /// What lies between two corners of a page.
    void Put(int page, Vec2 low, Vec2 high, Vec2 lowerLeft, Vec2 right, Vec2 up, uint32_t colour);
    void NextBatch(int page);
    void Flush();

    Corner corners[4 * capacity];
    int count = 0;
    int currentPage = -1;
    Area view;
    Vec2 window;
    float pixelsPerUnit = 1;
    int batches = 0, lastBatches = 0;
    unsigned program = 0, buffers[2] = {};
    int viewUniform = 0;
};
