#pragma once

#include <map>
#include <vector>

#include "platform/picture/camera.h"

class Drawn;
class Painter;

/// Things that never move, painted once and kept in pieces of 512 by 512 pixels, which lie below everything else.
///
/// The backdrop holds all things with `painted="yes"` in a layout (`Drawn::painted`), and ground, trails and scattered
/// things unless they have `painted="no"`. Such a thing may still be switched on or off, moved or changed: its pieces
/// are painted anew then, and the old ones are shown until that is done. Day, night and season tint the pieces when
/// they are shown, by the shared tint of the lowest thing on each.
class Backdrop {
public:
    /// Paints missing pieces: first those that are seen, then, a few a second, those that may soon be seen.
    void Paint(Painter& painter, const Area& view, Vec2 window);
    void Draw(Painter& painter, const Area& view) const;
    /// The camera may jump there within seconds, as through a door.
    void Expect(const Area& view) { expected.push_back(view); }
    /// Marks all pieces in an area as outdated.
    void Spoil(const Area& area);

private:
    struct Piece {
        int page = -1;  // -1 while nothing is painted
        const Colour* light = nullptr;
        bool fresh = false;  // shows things as they are now
    };
    using Cell = std::pair<int, int>;
    /// All pieces for one zoom.
    struct Sheet {
        float density = 0;  // pixels per map unit
        std::map<Cell, Piece> pieces;
        Area AreaOf(const Cell& cell) const;
        std::vector<Cell> CellsIn(const Area& view) const;
        /// Whether all of an area was painted.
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

    Sheet sharp, stretched;  // `stretched` is kept only until `sharp` is complete
    float lastWanted = 0;
    double steadySince = 0;
    std::vector<int> spare;
    std::vector<Area> expected;
};
