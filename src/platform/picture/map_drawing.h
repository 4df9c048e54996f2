#pragma once

#include "platform/picture/camera.h"

class Drawn;
class Painter;

/// Draws a frame: the map as the camera sees it, then the interface.
class MapDrawing {
public:
    static void DrawFrame() { DrawFrame(true); }
    /// Without showing it: the picture can be read then.
    static void DrawFrame(bool present);
    /// What lies in `view`, sorted. `marks` shows the ground with the marks of the small map instead of who walks
    /// there.
    static void DrawMap(Painter& painter, const Area& view, bool marks);
    /// Begins to load the pictures of what stands there: the camera may jump to it soon.
    static void Prepare(const Area& view);
    /// The one that draws the window; for measurements.
    static Painter& ThePainter();

private:
    friend class Drawn;
    static void Add(Drawn& drawn);
    static void Remove(Drawn& drawn);
};
