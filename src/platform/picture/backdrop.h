#pragma once

#include <map>
#include <vector>

#include "platform/picture/camera.h"

class Drawn;
class Painter;

/// What never moves, painted once and kept: pieces of 512 by 512 pixels that lie below everything else.
///
/// Whatever carries `painted="yes"` in a layout (`Drawn::painted`) is on it; ground, trails and scattered things are
/// without being asked, unless they say `painted="no"`. Such a thing may still be switched, moved or changed: its
/// pieces are painted anew then, and the old ones stay until that is done. Day, night and season tint the pieces when
/// they are shown, by the shared tint of the lowest thing on each.
class Backdrop {
public:
    /// Paints what is missing: at once what is seen, and a few pieces a second of what will be seen soon.
    void Paint(Painter& painter, const Area& view, Vec2 window);
    void Draw(Painter& painter, const Area& view) const;
    /// The camera may jump there within seconds, as through a door.
    void Expect(const Area& view) { expected.push_back(view); }
    /// Nothing there looks as it did.
    void Spoil(const Area& area);

private:
    struct Piece {
        int page = -1;  // none: nothing lies there
        const Colour* light = nullptr;
        bool fresh = false;  // as things are now
    };
    using Cell = std::pair<int, int>;
    /// All pieces for one zoom.
    struct Sheet {
        float density = 0;  // pixels a map unit
        std::map<Cell, Piece> pieces;
        Area AreaOf(const Cell& cell) const;
        std::vector<Cell> CellsIn(const Area& view) const;
        /// Whether all of it was painted.
        bool Covers(const Area& area) const;
    };
    void Notice(const std::vector<Drawn*>& things);
    void Focus(float wanted);
    bool PaintSeen(Painter& painter, const Area& view);
    void PaintSoon(Painter& painter, const Area& view);
    bool AtHand(Painter& painter, const Cell& cell) const;
    void PaintPiece(Painter& painter, const Cell& cell, Piece& piece);
    void Clear(Sheet& sheet);
    void Spare(int page);
    void DropStretched(const Area& view);
    void DropFar(const Area& view);
    void DrawSheet(Painter& painter, const Sheet& sheet, const Area& view) const;

    Sheet sharp, stretched;  // the second one only until the first is complete
    float lastWanted = 0;
    double steadySince = 0;
    std::vector<int> spare;
    std::vector<Area> expected;
};
