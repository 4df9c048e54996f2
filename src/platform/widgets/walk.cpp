#include "platform/widgets/walk.h"

#include "platform/picture/canvas.h"
#include "platform/stage/object.h"
#include "platform/widgets/drag.h"
#include "platform/widgets/panel.h"

namespace {

Object* TopOf(Object& object) {
    Object* top = &object;
    while (top->Parent()) top = top->Parent();
    return top;
}

/// Everything at top level that holds widgets, from the back to the front.
std::vector<Object*> Tops() {
    std::vector<Object*> found;
    for (const Widget* widget : Widget::InScene()) found.push_back(TopOf(widget->owner));
    for (const Panel* panel : Panel::Closing()) found.push_back(TopOf(panel->owner));
    std::ranges::sort(found);
    found.erase(std::unique(found.begin(), found.end()), found.end());

    std::vector<std::tuple<int, uint64_t, Object*>> ranked;
    for (Object* top : found) {
        const auto* widget = top->Get<Widget>();
        ranked.emplace_back(widget ? widget->order : 0, top->Born(), top);
    }
    std::ranges::sort(ranked);
    for (size_t i = 0; i < found.size(); ++i) found[i] = std::get<Object*>(ranked[i]);
    return found;
}

/// Something in a list may reach a little beyond its own edge, such as a badge.
constexpr float overhang = 24;

bool OutOfSight(const Widget::Stand& stand, const Area& clip) {
    const Vec2 way = stand.middle - clip.middle, reach = (stand.size * stand.scale + clip.size) / 2;
    return std::abs(way.x) > reach.x + overhang || std::abs(way.y) > reach.y + overhang;
}

bool OnTop(const Object& object, const Widget& widget) {
    if (widget.OnTop()) return true;
    const auto* drag = Drag::AnyUnderWay() ? object.Get<Drag>() : nullptr;
    return drag && drag->UnderWay();
}

Area Common(const std::optional<Area>& a, const Area& b) {
    if (!a) return b;
    const Vec2 low{std::max(a->Left(), b.Left()), std::max(a->Bottom(), b.Bottom())};
    const Vec2 high{std::max(low.x, std::min(a->Right(), b.Right())), std::max(low.y, std::min(a->Top(), b.Top()))};
    return {(low + high) / 2, high - low};
}

}  // namespace

Walk::Walk() {
    const Surroundings canvas{.stand = {{}, Canvas::Size()}};
    // Widgets that follow units on the map lie below everything else.
    for (Widget* widget : Widget::InScene()) {
        if (widget->OnMap()) Visit(widget->owner, widget, canvas);
    }
    for (Object* top : Tops()) VisitIfSeen(*top, canvas);
    for (size_t i = 0; i < onTop.size(); ++i) {
        const auto [object, surroundings] = onTop[i];
        Visit(*object, object->Get<Widget>(), surroundings);
    }
}

void Walk::VisitIfSeen(Object& object, const Surroundings& outer) {
    if (!object.Active() && !Panel::IsClosing(object)) return;
    auto* widget = object.Get<Widget>();
    if (widget && widget->OnMap()) return;
    Surroundings around = outer;
    around.closing |= !object.Active();
    if (widget && OnTop(object, *widget)) {
        around.clip = {};
        around.scrolled = false;
        onTop.emplace_back(&object, around);
    } else {
        Visit(object, widget, around);
    }
}

void Walk::Visit(Object& object, Widget* widget, const Surroundings& outer) {
    Surroundings own = outer;
    own.stand = Widget::StandOf(object, widget, outer.stand);
    if (outer.scrolled && widget && OutOfSight(own.stand, *outer.clip)) return;
    Surroundings inner = own;
    if (widget) {
        widget->Arrange(own.stand.size);
        own.alpha = inner.alpha = outer.alpha * widget->Opacity();
        Add(*widget, own, false);
        inner.stand = widget->Inside(own.stand);
        if (widget->Clips()) inner.clip = Common(outer.clip, {own.stand.middle, own.stand.size * own.stand.scale});
    }
    inner.scrolled = widget && widget->Clips();
    for (Object* child : object.Children()) VisitIfSeen(*child, inner);
    if (widget) Add(*widget, own, true);
}

void Walk::Add(Widget& widget, const Surroundings& at, bool above) {
    if (at.alpha > 0.004f) entries.push_back({&widget, at.stand, at.alpha, at.clip, above, at.closing});
}
