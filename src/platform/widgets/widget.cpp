#include "platform/widgets/widget.h"

#include "platform/picture/canvas.h"
#include "platform/stage/object.h"

namespace {
std::vector<Widget*> inScene;
}

const std::vector<Widget*>& Widget::InScene() { return inScene; }

void Widget::Enabled() {
    place = inScene.size();
    inScene.push_back(this);
    change = TapGuard::Change::Now();
    settled.reset();
}

void Widget::Disabled() {
    change = TapGuard::Change::Now();
    if (place >= inScene.size() || inScene[place] != this) return;
    inScene.back()->place = place;
    inScene[place] = inScene.back();
    inScene.pop_back();
}

void Widget::StandFor(std::string_view what) {
    if (standsFor == what) return;
    standsFor = what;
    change = TapGuard::Change::Now();
}

std::string Widget::Subject() const {
    std::string subject;
    for (const Object* object = &owner; object; object = object->Parent()) {
        if (const auto* around = object->Get<Widget>()) subject += around->standsFor + '\n';
    }
    return subject;
}

void Widget::MovedByItself(float points) {
    constexpr float row = 20;  // less is no other place for a finger
    if (std::abs(points) > row) change.at = std::max(change.at, TapGuard::Change::Now().at);
}

void Widget::SettleAt(Vec2 place) {
    if (settled) MovedByItself(Distance(*settled, place));
    settled = place;
    owner.SetLocalPosition(place);
}

Tween Widget::Fade(float to, float seconds) {
    return Tweens::Value(*this, "alpha", alpha, to, seconds, [this](float value) { alpha = value; }).RealTime();
}

Vec2 Widget::FullSize() const {
    if (size.x > 0 && size.y > 0) return size;
    const Vec2 own = OwnSize();
    return {size.x > 0 ? size.x : own.x, size.y > 0 ? size.y : own.y};
}

Widget::Stand Widget::StandIn(const Stand& outer) const {
    const Vec2 full = covers ? outer.size : FullSize();
    const Vec2 inside = owner.LocalPosition() + anchor * (outer.size - full) / 2;
    return {outer.ToCanvas(inside), full, outer.scale * owner.LocalScale().x, outer.turn + owner.LocalTurn()};
}

Widget::Stand Widget::StandOf(const Object& object, const Widget* widget, const Stand& outer) {
    if (widget) return widget->StandIn(outer);
    return {outer.ToCanvas(object.LocalPosition()), outer.size, outer.scale * object.LocalScale().x,
            outer.turn + object.LocalTurn()};
}

Widget::Stand Widget::StandOf(const Object& object) {
    Stand outer{{}, Canvas::Size()};
    if (const Object* parent = object.Parent()) {
        outer = StandOf(*parent);
        if (const auto* widget = parent->Get<Widget>()) outer = widget->Inside(outer);
    }
    return StandOf(object, object.Get<Widget>(), outer);
}

Area Widget::Place() const {
    const Stand stand = StandOf(owner);
    return {stand.middle, stand.size * stand.scale};
}
