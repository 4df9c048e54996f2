#include "platform/widgets/follow.h"

#include "platform/picture/canvas.h"
#include "platform/stage/object.h"

void Follow::SetTarget(Object& unit) {
    target = unit;
    chosen = true;
}

Object* Follow::Target() const { return chosen ? target.Get() : owner.Parent(); }

Widget::Stand Follow::StandIn(const Stand&) const {
    const Object* unit = Target();
    const Camera* camera = Camera::The();
    const Vec2 place = unit ? unit->Position() : owner.Position();
    const float zoom = zooms && camera ? 5 / camera->size : 1;
    return {Canvas::FromMap(place + Vec2{0, above}), FullSize(), zoom * owner.LocalScale().x, 0};
}

float Follow::Opacity() const { return Target() && Target()->InScene() ? alpha : 0; }
