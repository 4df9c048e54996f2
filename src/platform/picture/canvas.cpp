#include "platform/picture/canvas.h"

#include "platform/picture/font.h"
#include "platform/picture/letters.h"
#include "platform/picture/map_drawing.h"
#include "platform/picture/painter.h"
#include "platform/picture/window.h"

std::function<void(Canvas&)> Canvas::drawInterface;

Vec2 Canvas::Size() {
    const Vec2 window = Window::Size();
    const float ratio = window.x / window.y;
    return ratio <= 1.75f ? Vec2{1280, 1280 / ratio} : Vec2{720 * ratio, 720};
}

float Canvas::PixelsPerPoint() { return Window::Size().y / Size().y; }
Vec2 Canvas::ToScreen(Vec2 point) { return (point + Size() / 2) * PixelsPerPoint(); }
Vec2 Canvas::FromScreen(Vec2 screen) { return screen / PixelsPerPoint() - Size() / 2; }

Vec2 Canvas::FromMap(Vec2 map) {
    const Camera* camera = Camera::The();
    return camera ? FromScreen(camera->ToScreen(map)) : map;
}

Area Canvas::Placed(const Area& area) const {
    const Zoom& zoom = zooms.back();
    return {area.middle * zoom.scale + zoom.shift, area.size * zoom.scale};
}

uint32_t Canvas::Packed(const Colour& tint) const { return Painter::Packed(tint.Alpha(tint.a * alphas.back())); }

void Canvas::Draw(const Picture& picture, Area area, const Look& look) {
    if (area.size == Vec2{}) area.size = picture.Size();
    if (look.clockwise && look.fill < 1) return DrawClock(picture, Placed(area), look);
    const Area placed = Placed(area);
    const Vec2 right = Turned({look.flip ? -placed.size.x : placed.size.x, 0}, look.turn);
    const Vec2 up = Turned({0, placed.size.y}, look.turn);
    // Borders are measured before the zoom, so that a panel that pops open grows as one piece.
    painter.DrawStretched(picture, placed.middle - right / 2 - up / 2, right, up, area.size, Packed(look.tint),
                          std::clamp(look.fill, 0.0f, 1.0f));
}

void Canvas::DrawClock(const Picture& picture, const Area& area, const Look& look) {
    const uint32_t colour = Packed(look.tint);
    const auto corner = [&](Vec2 share) {
        return Painter::Corner{area.At(share), picture.low + (picture.high - picture.low) * share, colour};
    };
    // Where the hand of the clock meets the edge of the square.
    const auto onEdge = [](float turns) {
        const Vec2 hand = Turned({0, 1}, -360 * turns);
        return Vec2{0.5f, 0.5f} + hand * (0.5f / std::max(std::abs(hand.x), std::abs(hand.y)));
    };
    for (float from = 0; from < look.fill;) {
        const float to = std::min(look.fill, std::floor(from * 8 + 1.001f) / 8);
        Painter::Corner* corners = painter.Quad(picture.page);
        corners[0] = corners[3] = corner({0.5f, 0.5f});
        corners[1] = corner(onEdge(from));
        corners[2] = corner(onEdge(to));
        from = to;
    }
}

void Canvas::Draw(const TextBlock& text, Vec2 middle, Colour tint, float scale) {
    if (text.style.outline > 0) DrawLetters(text, middle, scale, text.style.outline, tint);
    DrawLetters(text, middle, scale, 0, tint);
}

void Canvas::DrawLetters(const TextBlock& text, Vec2 middle, float scale, float outline, const Colour& tint) {
    const Zoom& zoom = zooms.back();
    const float pixelsPerPoint = PixelsPerPoint() * scale;
    const bool still = zoom.scale == 1;
    for (const TextBlock::Glyph& glyph : text.glyphs) {
        const Vec2 place = middle + glyph.place * scale;
        const Colour colour = (outline > 0 ? text.style.outlineColour : glyph.colour) * tint;
        if (glyph.picture) {
            const Vec2 size = Vec2{glyph.advance, glyph.size} * scale;
            if (outline == 0) Draw(*glyph.picture, {place + Vec2{size.x / 2, size.y * 0.35f}, size}, colour);
            continue;
        }
        if (glyph.Blank()) continue;
        const int wanted = std::max(1, Round(glyph.size * pixelsPerPoint)), pixels = std::min(wanted, Letters::largest);
        const float stretched = zoom.scale * static_cast<float>(wanted) / static_cast<float>(pixels);
        const auto& letter = Letters::Get(glyph.font, pixels, glyph.letter,
                                          std::min(Round(outline * pixelsPerPoint), Letters::largest / 10));
        // Unless they are being zoomed, letters are placed on whole pixels, which keeps them sharp.
        Vec2 corner = ToScreen(place * zoom.scale + zoom.shift);
        if (still) corner = {std::round(corner.x), std::round(corner.y)};
        const Vec2 size = letter.picture.pixels * stretched / PixelsPerPoint();
        painter.DrawShape(letter.picture, FromScreen(corner + letter.shift * stretched), {size.x, 0}, {0, size.y},
                          Packed(colour));
    }
}

void Canvas::Fill(Area area, Colour colour, float radius) {
    if (radius <= 0) return Draw(Pictures::White(), area, colour);
    Picture disc = Pictures::Disc();
    disc.pixelsPerUnit = disc.border.left / radius;
    Draw(disc, area, colour);
}

void Canvas::DrawMap(Area area, Vec2 middle, float halfHeight) {
    const Area placed = Placed(area);
    const Area window{ToScreen(placed.middle), placed.size * PixelsPerPoint()};
    BeginClip(area);
    const Area view{middle, {2 * halfHeight * area.size.x / area.size.y, 2 * halfHeight}};
    painter.Look(view, window);
    MapDrawing::DrawSmallMap(painter, view);
    painter.Look({{}, Size()}, {Window::Size() / 2, Window::Size()});
    EndClip();
}

bool Canvas::AtHand(const std::function<void()>& draw) {
    painter.BeginAsking();
    draw();
    return painter.EndAsking();
}

void Canvas::BeginClip(Area area) {
    Area placed = Placed(area);
    placed = {ToScreen(placed.middle), placed.size * PixelsPerPoint()};
    if (!clips.empty()) {
        const Area& outer = clips.back();
        const Vec2 low{std::max(placed.Left(), outer.Left()), std::max(placed.Bottom(), outer.Bottom())};
        const Vec2 high{std::max(low.x, std::min(placed.Right(), outer.Right())),
                        std::max(low.y, std::min(placed.Top(), outer.Top()))};
        placed = {(low + high) / 2, high - low};
    }
    clips.push_back(placed);
    painter.Clip(placed);
}

void Canvas::EndClip() {
    clips.pop_back();
    painter.Clip(clips.empty() ? std::nullopt : std::optional(clips.back()));
}

void Canvas::BeginAlpha(float alpha) { alphas.push_back(alphas.back() * alpha); }
void Canvas::EndAlpha() { alphas.pop_back(); }

void Canvas::BeginScale(Vec2 middle, float scale) {
    const Zoom outer = zooms.back();
    zooms.push_back({outer.shift + middle * (outer.scale * (1 - scale)), outer.scale * scale});
}
void Canvas::EndScale() { zooms.pop_back(); }
