#include "platform/widgets/panel.h"

#include "platform/picture/canvas.h"
#include "platform/stage/clock.h"
#include "platform/stage/object.h"

namespace {

constexpr float openSeconds = 0.22f, closeSeconds = 0.09f;
constexpr float smallest = 0.8f;  // of its size, when it begins to open and when it has closed
constexpr Colour shade = Colour::Hex(0x1d120a, 0.55f);

std::vector<Panel*> closing;

/// Of several panels on top of each other, only the lowest two darken the screen: behind more it would be black.
bool Dims(const Panel& panel) {
    static std::vector<const Panel*> open;  // in the order in which this frame draws them
    static uint64_t frame = 0;
    if (std::exchange(frame, Clock::Count()) != Clock::Count()) open.clear();
    if (std::ranges::find(open, &panel) == open.end()) open.push_back(&panel);
    return std::ranges::find(open, &panel) - open.begin() < 2;
}

}  // namespace

const std::vector<Panel*>& Panel::Closing() { return closing; }

bool Panel::IsClosing(const Object& object) {
    return std::ranges::any_of(closing, [&](const Panel* panel) { return &panel->owner == &object; });
}

Panel::Panel() : madeIn(Clock::Count()) {}
Panel::Panel(const Panel& other)
    : Widget(other),
      picture(other.picture),
      colour(other.colour),
      dims(other.dims),
      pops(other.pops),
      madeIn(Clock::Count()) {}
Panel::~Panel() { std::erase(closing, this); }

void Panel::Enabled() {
    Widget::Enabled();
    const bool stillThere = std::erase(closing, this) > 0;
    // A panel that is open from the start of its scene does not pop open.
    if (!pops || madeIn == Clock::Count()) {
        open = 1;
    } else {
        awaited = !stillThere;
        const float from = stillThere ? open : smallest;
        open = from;
        Tweens::Value(*this, "open", from, 1, openSeconds, [this](float now) { open = now; })
            .Curve(Ease::Back)
            .RealTime();
    }
}

void Panel::Disabled() {
    Widget::Disabled();
    const bool bySelf = !owner.Active() && !owner.Destroyed() && (!owner.Parent() || owner.Parent()->InScene());
    if (!pops || !bySelf) return;
    closing.push_back(this);
    Tweens::Value(*this, "open", open, smallest, closeSeconds, [this](float now) { open = now; })
        .RealTime()
        .Then([this] { std::erase(closing, this); });
}

Vec2 Panel::OwnSize() const { return picture ? picture->Size() : Vec2{}; }

Widget::Stand Panel::StandIn(const Stand& outer) const {
    Stand stand = Widget::StandIn(outer);
    stand.scale *= open;
    return stand;
}

float Panel::Opacity() const { return alpha * std::clamp((open - smallest) / (1 - smallest) * 1.5f, 0.0f, 1.0f); }

bool Panel::Has(Vec2 inside, Vec2 full) const {
    return dims || ((picture || colour.a > 0) && Widget::Has(inside, full));
}

void Panel::Draw(Canvas& canvas, const Stand& stand) const {
    if (dims && Dims(*this)) canvas.Fill({stand.middle, Canvas::Size() * 3}, shade);
    if (colour.a > 0) canvas.Fill(stand.Box(), colour);
    if (picture) canvas.Draw(*picture, stand.Box());
}
