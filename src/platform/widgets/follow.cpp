/*
 * Places a widget by its unit's position on the map and ignores the stand of whatever it lies in.
 */
#include "platform/widgets/follow.h"

#include "platform/picture/canvas.h"
#include "platform/stage/object.h"

namespace {

/// The nearest place on the screen that the clock and a boss's bars do not cover.
Vec2 OnScreen(const Camera& camera, Vec2 place) {
    constexpr Vec2 farthest{0.94f, 0.82f};
    const Vec2 seen = camera.ToViewport(place);
    return camera.FromViewport({std::clamp(seen.x, 0.0f, farthest.x), std::clamp(seen.y, 0.0f, farthest.y)});
}

}  // namespace

void Follow::SetTarget(Object& unit) {
    target = unit;
    chosen = true;
}

// `chosen` is kept apart from the target, so that a widget whose chosen unit was deleted gets null
// and hides, instead of falling back to its parent.
Object* Follow::Target() const { return chosen ? target.Get() : owner.Parent(); }

Widget::Stand Follow::StandIn(const Stand&) const {
    const Object* unit = Target();
    const Camera* camera = Camera::The();
    const Vec2 above = (unit ? unit->Position() : owner.Position()) + Vec2{0, this->above};
    const Vec2 place = stays && camera ? OnScreen(*camera, above) : above;
    // Camera size 10 gives 0.5: seeing twice as much map halves the widget.
    const float zoom = zooms && camera ? 5 / camera->size : 1;
    return {Canvas::FromMap(place), FullSize(), zoom * owner.LocalScale().x, 0};
}

float Follow::Opacity() const { return Target() && Target()->InScene() ? alpha : 0; }
