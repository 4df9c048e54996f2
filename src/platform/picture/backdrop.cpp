#include "platform/picture/backdrop.h"

#include "platform/picture/drawn.h"
#include "platform/picture/map_drawing.h"
#include "platform/picture/painter.h"
#include "platform/picture/textures.h"
#include "platform/stage/clock.h"
#include "platform/stage/object.h"

namespace {

constexpr int side = 512;
constexpr float useful = side - 2;      // neighbours share a rim, so that no seam shows between them
constexpr double steadySeconds = 0.25;  // sharp pieces are painted once the zoom has rested so long
constexpr uint64_t framesPerPiece = 6;
constexpr size_t sparePieces = 4;
constexpr Vec2 pixels{side, side};

Area WithRim(const Area& piece) { return {piece.middle, piece.size * (side / useful)}; }

Area Shared(const Area& a, const Area& b) {
    const Vec2 low{std::max(a.Left(), b.Left()), std::max(a.Bottom(), b.Bottom())};
    const Vec2 high{std::min(a.Right(), b.Right()), std::min(a.Top(), b.Top())};
    return {(low + high) / 2, high - low};
}

}  // namespace

Area Backdrop::Sheet::AreaOf(const Cell& cell) const {
    const float size = useful / density;
    return {Vec2{static_cast<float>(cell.first) + 0.5f, static_cast<float>(cell.second) + 0.5f} * size, {size, size}};
}

std::vector<Backdrop::Cell> Backdrop::Sheet::CellsIn(const Area& view) const {
    const auto cell = [size = useful / density](float place) { return static_cast<int>(std::floor(place / size)); };
    std::vector<Cell> cells;
    for (int y = cell(view.Bottom()); y <= cell(view.Top()); ++y) {
        for (int x = cell(view.Left()); x <= cell(view.Right()); ++x) cells.emplace_back(x, y);
    }
    return cells;
}

bool Backdrop::Sheet::Covers(const Area& area) const {
    const auto painted = [&](const Cell& cell) {
        const auto found = pieces.find(cell);
        if (found == pieces.end()) return false;
        const Piece& piece = found->second;
        return piece.page < 0 ? piece.fresh : Textures::Holds(piece.page);
    };
    return !pieces.empty() && std::ranges::all_of(CellsIn(area), painted);
}

void Backdrop::Spoil(const Area& area) {
    for (auto& [cell, piece] : sharp.pieces) {
        if (piece.fresh && sharp.AreaOf(cell).Meets(area)) piece.fresh = false;
    }
}

/// Finds things that no longer look as they were painted, and marks their pieces as outdated.
void Backdrop::Notice(const std::vector<Drawn*>& things) {
    for (Drawn* thing : things) {
        if (!thing->painted && !thing->paintedLooks) continue;
        const size_t looks = thing->painted && MapDrawing::Shown(*thing) ? thing->Looks() : 0;
        if (looks == thing->paintedLooks) continue;
        if (thing->paintedLooks) Spoil(thing->paintedBounds);
        thing->paintedLooks = looks;
        thing->paintedBounds = thing->Bounds();
        if (looks) Spoil(thing->paintedBounds);
    }
}

/// Keeps a piece's page for the next piece; only a few such pages keep their memory until then.
void Backdrop::Spare(int page) {
    if (page < 0) return;
    if (spare.size() >= sparePieces) Textures::Clear(page);
    spare.push_back(page);
}

void Backdrop::Clear(Sheet& sheet) {
    for (const auto& [cell, piece] : sheet.pieces) Spare(piece.page);
    sheet.pieces.clear();
}

/// After a change of zoom the old pieces are shown stretched, until the zoom rests and sharp ones are ready.
void Backdrop::Focus(float wanted) {
    if (wanted != lastWanted) steadySince = Clock::Real();
    lastWanted = wanted;
    const bool steady = Clock::Real() - steadySince >= steadySeconds;
    if (sharp.density == wanted || !(steady || sharp.pieces.empty())) return;
    if (stretched.pieces.empty()) std::swap(stretched, sharp);
    Clear(sharp);
    sharp.density = wanted;
}

void Backdrop::Paint(Painter& painter, const Area& view, Vec2 window) {
    Notice(MapDrawing::All());
    Focus(window.y / view.size.y);
    if (!PaintSeen(painter, view) && sharp.density == lastWanted) PaintSoon(painter, view);
    DropFar(view);
    expected.clear();
    Textures::PaintOnWindow();
}

/// Paints one piece of what is seen, and more only where there would be a hole: the others can wait for the next frame.
/// Answers whether there was anything to paint.
bool Backdrop::PaintSeen(Painter& painter, const Area& view) {
    bool busy = false;
    for (const Cell& cell : sharp.CellsIn(view)) {
        Piece& piece = sharp.pieces[cell];
        if (piece.page >= 0 && !Textures::Holds(piece.page)) piece = {};
        if (piece.fresh) continue;
        const bool hole = piece.page < 0 && !stretched.Covers(Shared(sharp.AreaOf(cell), view));
        if (busy && !hole) continue;
        PaintPiece(painter, cell, piece);
        busy = true;
    }
    if (busy) {
        DropStretched(view);
    } else {
        Clear(stretched);
    }
    return busy;
}

/// Drops stretched pieces that are hidden by sharp ones: just after a change of zoom there are many of both.
void Backdrop::DropStretched(const Area& view) {
    std::erase_if(stretched.pieces, [&](const auto& entry) {
        const Area area = stretched.AreaOf(entry.first);
        if (!area.Meets(view)) return false;
        const auto hidden = [&](const Cell& cell) {
            const auto found = sharp.pieces.find(cell);
            return found != sharp.pieces.end() && found->second.fresh;
        };
        if (!std::ranges::all_of(sharp.CellsIn(Shared(area, view)), hidden)) return false;
        Spare(entry.second.page);
        return true;
    });
}

void Backdrop::PaintSoon(Painter& painter, const Area& view) {
    const float size = useful / sharp.density;
    std::vector<Cell> cells = sharp.CellsIn({view.middle, view.size + Vec2{size, size}});
    for (const Area& area : expected) {
        for (const Cell& cell : sharp.CellsIn(area)) cells.push_back(cell);
    }
    for (const Cell& cell : cells) {
        Piece& piece = sharp.pieces[cell];
        if (piece.fresh) continue;
        // AtHand is called in every frame, since each call puts at most one page on the graphics card.
        if (AtHand(painter, cell) && Clock::Count() % framesPerPiece == 0) PaintPiece(painter, cell, piece);
        return;
    }
}

/// Whether all pictures on a piece are loaded. If not, they begin to load.
bool Backdrop::AtHand(Painter& painter, const Cell& cell) const {
    const Area area = WithRim(sharp.AreaOf(cell));
    painter.BeginAsking();
    painter.Look(area, {pixels / 2, pixels});
    for (const auto& turn : MapDrawing::Sorted(area, MapDrawing::Part::Painted)) turn.drawn->Draw(painter, turn.pass);
    return painter.EndAsking();
}

void Backdrop::PaintPiece(Painter& painter, const Cell& cell, Piece& piece) {
    const Area area = WithRim(sharp.AreaOf(cell));
    piece.fresh = true;
    const auto turns = MapDrawing::Sorted(area, MapDrawing::Part::Painted);
    if (turns.empty()) return Spare(std::exchange(piece.page, -1));
    if (piece.page < 0) {
        piece.page = spare.empty() ? Textures::AddPainted() : spare.back();
        if (!spare.empty()) spare.pop_back();
    }
    piece.light = turns.front().drawn->shared;
    Textures::PaintOn(piece.page, side, side);
    painter.Begin(pixels, {0, 0, 0, 0});
    painter.Look(area, {pixels / 2, pixels});
    for (const auto& turn : turns) turn.drawn->Draw(painter, turn.pass);
    painter.End();
}

void Backdrop::DropFar(const Area& view) {
    const float size = useful / sharp.density;
    std::vector<Area> kept = {{view.middle, view.size + Vec2{size, size} * 2}};
    kept.insert(kept.end(), expected.begin(), expected.end());
    std::erase_if(sharp.pieces, [&](const auto& entry) {
        const Area area = sharp.AreaOf(entry.first);
        if (std::ranges::any_of(kept, [&](const Area& near) { return near.Meets(area); })) return false;
        Spare(entry.second.page);
        return true;
    });
}

void Backdrop::Draw(Painter& painter, const Area& view) const {
    DrawSheet(painter, stretched, view);
    DrawSheet(painter, sharp, view);
}

void Backdrop::DrawSheet(Painter& painter, const Sheet& sheet, const Area& view) const {
    constexpr float from = 1.0f / side, to = 1 - from;
    const bool pixelOnPixel = sheet.density == lastWanted;
    for (const auto& [cell, piece] : sheet.pieces) {
        const Area area = sheet.AreaOf(cell);
        if (piece.page < 0 || !Textures::Holds(piece.page) || !area.Meets(view)) continue;
        const uint32_t light = piece.light ? Painter::Packed(*piece.light) : ~0u;
        const float snow = MapDrawing::SnowOn(piece.light);
        painter.SnowOn(snow);
        Textures::Smooth(piece.page, !pixelOnPixel);
        Painter::Corner* corner = painter.Quad(piece.page);
        corner[0] = {{area.Left(), area.Bottom()}, {from, from}, light, snow};
        corner[1] = {{area.Right(), area.Bottom()}, {to, from}, light, snow};
        corner[2] = {{area.Right(), area.Top()}, {to, to}, light, snow};
        corner[3] = {{area.Left(), area.Top()}, {from, to}, light, snow};
    }
}
