#include "platform/widgets/joystick.h"

#include "platform/picture/canvas.h"
#include "platform/stage/object.h"

namespace {
constexpr float dead = 0.12f;  // a thumb that only rests steers nowhere
// How far the knob can be pulled, as a share of the ring's size.
constexpr float reach = 0.33f;
}  // namespace

Vec2 Joystick::OwnSize() const { return Pictures::Get("ui/joystick").Size(); }

void Joystick::Draw(Canvas& canvas, const Stand& stand) const {
    canvas.Draw(Pictures::Get("ui/joystick"), stand.Box());
    canvas.Draw(Pictures::Get("ui/joystick_knob"), {stand.middle + direction * reach * stand.size.x, {}});
}

void Joystick::TouchBegan(Vec2 place) {
    held = true;
    TouchMoved(place);
}

void Joystick::TouchMoved(Vec2 place) {
    const Vec2 pull = place / (reach * FullSize().x);
    const float length = pull.Length();
    direction = length < dead ? Vec2{} : pull / std::max(1.0f, length);
}

void Joystick::TouchLost() {
    held = false;
    direction = {};
}

void Joystick::Disabled() {
    Widget::Disabled();
    TouchLost();
}
