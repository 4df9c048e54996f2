/*
 * Converts the middle of a control between canvas coordinates and a share of the screen, and saves
 * that share in the settings.
 */
#include "units/chosen_place.h"

#include "platform/picture/canvas.h"
#include "platform/services/device.h"
#include "platform/stage/object.h"
#include "platform/widgets/widget.h"

namespace {
Area Screen() { return {{}, Canvas::Size()}; }
}  // namespace

bool ChosenPlace::Known() const { return share != Vec2{} && Area{{0.5f, 0.5f}, {1, 1}}.Has(share); }

Vec2 ChosenPlace::MiddleOf(const Widget& control, Vec2 start) const {
    return Known() ? Screen().At(share) : control.Place().middle + start - control.owner.LocalPosition();
}

void ChosenPlace::Choose(Vec2 middle) const {
    share = Screen().ShareOf(middle);
    // A middle beyond the edge is kept at it: a share of 1.2 is stored as 1.
    share = {std::clamp(share.x, 0.0f, 1.0f), std::clamp(share.y, 0.0f, 1.0f)};
    Settings::Set(x, share.x);
    Settings::Set(y, share.y);
}
