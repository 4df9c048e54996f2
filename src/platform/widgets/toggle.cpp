#include "platform/widgets/toggle.h"

#include "platform/picture/canvas.h"
#include "platform/widgets/press_sound.h"

namespace {
const Picture& Look(bool on) { return Pictures::Get(on ? "ui/toggle_on" : "ui/toggle_off"); }
}  // namespace

void Toggle::Set(bool now) {
    if (on == now) return;
    on = now;
    if (changed) changed(on);
}

Vec2 Toggle::OwnSize() const { return Look(on).Size(); }

void Toggle::Draw(Canvas& canvas, const Stand& stand) const {
    canvas.Draw(Look(on), stand.Box(), Colour().Alpha(pressable ? 1 : 0.5f));
}

bool Toggle::Has(Vec2 inside, Vec2 full) const {
    return shown && Area{{}, {std::max(full.x, 44.0f), std::max(full.y, 44.0f)}}.Has(inside);
}

void Toggle::TouchEnded(Vec2 place) {
    if (!std::exchange(touched, false) || !Has(place, FullSize())) return;
    const PressSound sound;
    Set(!on);
}
