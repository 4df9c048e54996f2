/*
 * Draws a picture, whole or filled in part, over an optional groove that stays visible even when
 * the fill is 0.
 */
#include "platform/widgets/image.h"

Vec2 Image::OwnSize() const {
    const Picture* whole = groove ? groove : picture;
    return whole ? whole->Size() : Vec2{};
}

void Image::Draw(Canvas& canvas, const Stand& stand) const {
    const float share = std::clamp(fill, 0.0f, 1.0f);
    if (groove) canvas.Draw(*groove, stand.Box(), {.turn = stand.turn});
    if (!picture || share == 0) return;

    Canvas::Look look{.tint = tint, .turn = stand.turn, .flip = flip, .fill = share, .clockwise = clockwise};
    Area area = stand.Box();
    if (!picture->Stretches()) {
        const Vec2 shape = picture->Size();
        const float across = area.size.x / shape.x, up = area.size.y / shape.y;
        // A 200 by 100 picture in a 100 by 100 box becomes 100 by 50, or 200 by 100 if it covers.
        area.size = shape * (covers ? std::max(across, up) : std::min(across, up));
    } else if (groove && !clockwise) {
        // A bar keeps its round end: it is drawn shorter, not cut off. Only one shorter than both its ends is cut.
        const float ends = (picture->border.left + picture->border.right) / picture->pixelsPerUnit;
        const float length = std::max(share * area.size.x, ends);
        // With ends of 20 in a bar of 100, a share of 0.5 draws 50 uncut; 0.1 draws 20, cut to
        // half.
        look.fill = std::min(1.0f, share * area.size.x / length);
        area = {{area.Left() + length / 2, area.middle.y}, {length, area.size.y}};
    }
    canvas.Draw(*picture, area, look);
}
