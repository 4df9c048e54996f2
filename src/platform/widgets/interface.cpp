#include "platform/widgets/interface.h"

#include "platform/input/keyboard.h"
#include "platform/input/touch.h"
#include "platform/input/window_events.h"
#include "platform/picture/canvas.h"
#include "platform/picture/window.h"
#include "platform/stage/stage.h"
#include "platform/widgets/button.h"
#include "platform/widgets/drag.h"
#include "platform/widgets/list.h"
#include "platform/widgets/panel.h"
#include "platform/widgets/tap_guard.h"
#include "platform/widgets/walk.h"

namespace {

// --- Drawing ---

void DrawEntry(Canvas& canvas, const Walk::Entry& entry) {
    const auto& stand = entry.stand;
    if (entry.alpha < 1) canvas.BeginAlpha(entry.alpha);
    if (stand.scale != 1) canvas.BeginScale(stand.middle, stand.scale);
    entry.above ? entry.widget->DrawAbove(canvas, stand) : entry.widget->Draw(canvas, stand);
    if (stand.scale != 1) canvas.EndScale();
    if (entry.alpha < 1) canvas.EndAlpha();
}

void Draw(Canvas& canvas, std::span<const Walk::Entry> entries) {
    std::optional<Area> clip;
    const auto same = [](const std::optional<Area>& a, const std::optional<Area>& b) {
        return a.has_value() == b.has_value() && (!a || (a->middle == b->middle && a->size == b->size));
    };
    for (const auto& entry : entries) {
        if (!entry.widget->shown) continue;
        if (!same(clip, entry.clip)) {
            if (clip) canvas.EndClip();
            clip = entry.clip;
            if (clip) canvas.BeginClip(*clip);
        }
        DrawEntry(canvas, entry);
    }
    if (clip) canvas.EndClip();
}

/// A panel that opens is left out until all its pictures are loaded: loading them here would hold up the frame.
void LeaveOutAwaited(Canvas& canvas, std::vector<Walk::Entry>& entries) {
    for (size_t i = 0; i < entries.size(); ++i) {
        auto* panel = dynamic_cast<Panel*>(entries[i].widget);
        if (!panel || !panel->awaited) continue;
        const auto begin = entries.begin() + static_cast<ptrdiff_t>(i);
        const auto end =
            std::find_if(begin + 1, entries.end(), [panel](const auto& each) { return each.widget == panel; });
        panel->awaited = !canvas.AtHand([&] { Draw(canvas, {begin, end}); });
        if (!panel->awaited) continue;
        panel->StaysUnseen();
        entries.erase(begin, end);
    }
}

void DrawAll(Canvas& canvas) {
    Walk walk;
    LeaveOutAwaited(canvas, walk.entries);
    Draw(canvas, walk.entries);
}

// --- Fingers ---

/// A finger that came down on the interface, and the widget that gets its touches.
struct Hold {
    int finger;
    Ref<Widget> widget;
    Ref<Widget> list;  // around the widget: takes over a finger that pulls up or down
    Ref<Drag> drag;    // around the widget, too: takes over a finger that pulls in any direction
    Vec2 began;        // on the canvas; while it drags, where it was last
    TapGuard::Target target = TapGuard::TargetOf(widget.Get());
    bool drags = false;
};
std::vector<Hold> holds;

constexpr float pullLength = 12, dragLength = 10;  // points

template <class T>
Widget* Above(Object* object, T&& fits) {
    for (; object; object = object->Parent()) {
        auto* widget = object->Get<Widget>();
        if (widget && fits(*widget)) return widget;
    }
    return nullptr;
}

Widget* ListAround(Widget* widget) {
    return Above(widget->owner.Parent(), [](const Widget& each) { return each.Scrolls(); });
}

void Tell(const Ref<Widget>& widget, void (Widget::*what)(Vec2), Vec2 canvas) {
    if (!widget || !widget->owner.InScene()) return;
    Stage::Guard(*widget, "a finger", [&] { (widget.Get()->*what)(Widget::StandOf(widget->owner).ToInside(canvas)); });
}

/// Whether another finger pulls it already. A second one would move a list, slider or joystick to and fro. Buttons can
/// be hammered with both hands.
bool IsPulled(const Widget* widget) {
    return !dynamic_cast<const Button*>(widget) &&
           std::ranges::any_of(holds, [&](const Hold& hold) { return hold.widget == widget; });
}

/// What a finger would press at a place; null for the map.
Widget* Under(Widget* front) {
    Widget* widget = Interface::TouchedWith(front);
    return widget ? widget : front;
}

void Begin(const Finger& finger) {
    const Vec2 place = Canvas::FromScreen(finger.place);
    Widget* front = Interface::At(finger.place);
    Widget* widget = Interface::TouchedWith(front);
    Widget* list = widget ? ListAround(widget) : nullptr;
    Drag* drag = front ? Drag::Around(&front->owner) : nullptr;
    if (!TapGuard::Press(Under(front), place)) {
        Touches::Keep(finger.id);
        drag = nullptr;
        if (widget && !widget->Scrolls()) widget = nullptr;  // but the list around it can be scrolled
    }
    if (auto* gliding = dynamic_cast<List*>(list); gliding && gliding->Halt()) {
        widget = nullptr;  // nobody can aim at what passes by
        drag = nullptr;
    }
    if (widget && (!widget->Pressable() || IsPulled(widget))) widget = nullptr;
    if (!widget && !list && !drag) return;
    holds.push_back({finger.id, widget, list, drag, place});
    if (widget) Tell(widget, &Widget::TouchBegan, place);
}

/// A steep pull in a list that has more to show.
bool PullsList(const Hold& hold, Vec2 way) {
    const auto* list = dynamic_cast<const List*>(hold.list.Get());
    return list && list->TooLong() && std::abs(way.y) > 2 * std::abs(way.x);
}

/// Whether what the finger came down on stands for something else by now.
bool HasChanged(const Hold& hold) { return hold.widget && TapGuard::TargetOf(hold.widget.Get()) != hold.target; }

/// True once the finger has dragged something along.
bool GiveToDrag(Hold& hold, Vec2 place) {
    if (!hold.drags) {
        const Vec2 way = place - hold.began;
        if (!hold.drag || way.Length() < dragLength || PullsList(hold, way)) return false;
        if (!hold.drag->Possible() || HasChanged(hold)) return false;
        if (hold.widget) hold.widget->TouchLost();
        hold.widget = hold.list = nullptr;
        hold.drags = true;
    } else if (!hold.drag || !hold.drag->UnderWay()) {
        return true;  // it has left the scene under the finger
    }
    hold.drag->Move(place - std::exchange(hold.began, place));
    return true;
}

void Drop(const Hold& hold) {
    if (hold.drags && hold.drag) hold.drag->Drop();
}

void GiveToList(Hold& hold, Vec2 place) {
    const Vec2 way = place - hold.began;
    if (!hold.list || std::abs(way.y) < pullLength || std::abs(way.y) < std::abs(way.x)) return;
    if (hold.widget) hold.widget->TouchLost();
    hold.widget = IsPulled(hold.list.Get()) ? nullptr : hold.list.Get();
    hold.list = nullptr;
    hold.target = TapGuard::TargetOf(hold.widget.Get());
    hold.drag = nullptr;
    Tell(hold.widget, &Widget::TouchBegan, place);
}

void Lift(const Hold& hold, Vec2 place) {
    TapGuard::Lift(place);
    const Component* touched = hold.drags ? static_cast<Component*>(hold.drag.Get()) : hold.widget.Get();
    if (!touched) return;
    const TapGuard::Handling handling(touched->owner);
    Drop(hold);
    if (!hold.widget) return;
    if (HasChanged(hold)) return hold.widget.Get()->TouchLost();
    hold.widget->Pressable() ? Tell(hold.widget, &Widget::TouchEnded, place) : hold.widget.Get()->TouchLost();
}

void Continue(Hold& hold, const Finger& finger) {
    const Vec2 place = Canvas::FromScreen(finger.place);
    if (finger.moved != Vec2{}) {
        if (!GiveToDrag(hold, place)) GiveToList(hold, place);
        if (hold.widget && hold.widget->Pressable()) Tell(hold.widget, &Widget::TouchMoved, place);
    }
    if (!finger.lifted) return;
    const Hold last = hold;
    std::erase_if(holds, [&](const Hold& each) { return each.finger == finger.id; });
    Lift(last, place);
}

void GiveFingers() {
    const std::vector<Finger> fingers = Touches::All();
    // The window may lose fingers, and then report new ones of the same number.
    std::erase_if(holds, [&](const Hold& hold) {
        const auto finger = std::ranges::find(fingers, hold.finger, &Finger::id);
        const bool lost = finger == fingers.end() || finger->pressed;
        if (lost && hold.widget) hold.widget->TouchLost();
        if (lost) Drop(hold);
        return lost;
    });
    for (const Finger& finger : fingers) {
        if (finger.pressed) Begin(finger);
        const auto hold = std::ranges::find(holds, finger.id, &Hold::finger);
        if (hold != holds.end()) Continue(*hold, finger);
    }
}

void GiveWheel() {
    constexpr float pointsPerTurn = 60;
    Widget* front = Interface::At(Touches::Place());
    Widget* list = front ? Above(&front->owner, [](const Widget& each) { return each.Scrolls(); }) : nullptr;
    if (list) list->Scroll(-pointsPerTurn * Touches::TakeWheel());
    if (front) Touches::TakeWheel();
}

void ReadInput() {
    TapGuard::Advance();
    WindowEvents::Read();
    if (Touches::HasWheel()) GiveWheel();  // before Touches turns the rest into a pinch
    Touches::Advance();
    Keyboard::Advance();
    GiveFingers();
}

}  // namespace

void Interface::Open() {
    TapGuard::Forget();
    WindowEvents::toScreen = &Window::FromPointer;
    Touches::isInterfaceAt = [](Vec2 screen) { return At(screen) != nullptr; };
    Stage::hooks.input = ReadInput;
    Canvas::drawInterface = DrawAll;
}

Widget* Interface::At(Vec2 screen) {
    const Vec2 place = Canvas::FromScreen(screen);
    const Walk walk;
    for (auto entry = walk.entries.rbegin(); entry != walk.entries.rend(); ++entry) {
        const bool reached = !entry->above && !entry->closing && entry->widget->touchable;
        if (!reached || (entry->clip && !entry->clip->Has(place))) continue;
        if (entry->widget->Has(entry->stand.ToInside(place), entry->stand.size)) return entry->widget;
    }
    return nullptr;
}

Widget* Interface::TouchedWith(Widget* front) {
    return front ? Above(&front->owner, [](const Widget& widget) { return widget.TakesTouch(); }) : nullptr;
}

bool Interface::Hears(Vec2 screen) { return TapGuard::Hears(Under(At(screen)), Canvas::FromScreen(screen)); }

bool Interface::TouchedOutside(const Object& object) {
    return std::ranges::any_of(Touches::All(), [&](const Finger& finger) {
        if (!finger.pressed) return false;
        const Widget* front = At(finger.place);
        for (const Object* each = front ? &front->owner : nullptr; each; each = each->Parent()) {
            if (each == &object) return false;
        }
        return true;
    });
}

// --- For scripts ---

namespace {

bool EndsWith(std::string_view path, std::string_view tail) {
    if (!path.ends_with(tail)) return false;
    return path.size() == tail.size() || path[path.size() - tail.size() - 1] == '/';
}

std::string HiddenBy(const Object& object) {
    for (const Object* each = &object; each; each = each->Parent()) {
        if (!each->Active()) return "it is hidden: \"" + each->Path() + "\" is not active";
    }
    return "it is hidden";
}

}  // namespace

Object* Interface::Find(std::string_view path) {
    const std::string_view name = path.substr(path.rfind('/') + 1);
    Object* hidden = nullptr;
    for (Object* top : Stage::TopLevel()) {
        for (Object* object : top->Everything()) {
            if (object->Name() != name || object->Destroyed() || !EndsWith(object->Path(), path)) continue;
            if (object->InScene()) return object;
            if (!hidden) hidden = object;
        }
    }
    return hidden;
}

Interface::Aim Interface::PressPath(std::string_view path) {
    Object* object = Find(path);
    if (!object) return {nullptr, "there is no \"" + std::string(path) + "\"", {}};
    Widget* widget = object->Get<Widget>();
    if (!widget) return {nullptr, "\"" + object->Path() + "\" is no widget", {}};
    if (!object->InScene()) return {widget, HiddenBy(*object), {}};
    for (Widget* around = ListAround(widget); around; around = ListAround(around)) {
        if (auto* list = dynamic_cast<List*>(around)) list->Reveal(*object);  // long text fields scroll, too
    }

    const Vec2 screen = Canvas::ToScreen(widget->Place().middle);
    Widget* touched = TouchedWith(widget);
    if (!touched) return {widget, "it does nothing when it is pressed", screen};
    if (!touched->pressable) return {widget, "it is not pressable", screen};
    Widget* front = At(screen);
    const bool onScreen = Area{{}, Canvas::Size()}.Has(Canvas::FromScreen(screen));
    if (!front || !onScreen) return {widget, "it lies off the screen or cannot be seen", screen};
    if (TouchedWith(front) != touched) return {widget, "it is covered by \"" + front->owner.Path() + "\"", screen};
    return {widget, "", screen};
}
