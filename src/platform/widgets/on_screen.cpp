#include "platform/widgets/on_screen.h"

#include "platform/picture/canvas.h"
#include "platform/stage/object.h"
#include "platform/widgets/widget.h"

void PutOnScreen(const Widget& widget, Vec2 middle) {
    const Area now = widget.Place();
    // A widget that is larger than the screen is centred.
    const Vec2 room = (Canvas::Size() - now.size) / 2, most{std::max(room.x, 0.0f), std::max(room.y, 0.0f)};
    const Vec2 place{std::clamp(middle.x, -most.x, most.x), std::clamp(middle.y, -most.y, most.y)};
    if (place != now.middle) widget.owner.SetLocalPosition(widget.owner.LocalPosition() + place - now.middle);
}
