/*
 * Lays entries out in rows of equally wide columns and scrolls them when they are higher than the
 * list. Arrange measures the active entries and records content, view and width; the knob, TooLong
 * and all scrolling count with those, so nothing scrolls before the first Arrange. Finger, glide
 * and Reveal move the list through ScrollTo, which keeps scrolled between 0 and content - view. A
 * pull leaves a speed behind, which Frame uses up once the finger is gone.
 */
#include "platform/widgets/list.h"

#include "platform/picture/canvas.h"
#include "platform/stage/clock.h"
#include "platform/stage/object.h"

namespace {
constexpr float barWidth = 12;
constexpr float slowing = 5;  // how quickly a scrolled list comes to rest, per second
}  // namespace

// --- Entries ---

Object* List::Template() {
    // Chosen once, by the first call that finds a child. Entries knows the template by this
    // reference, so this has to run before entries are counted.
    if (!entry && !fixed && !owner.Children().empty()) {
        entry = owner.Children().front();
        entry->SetActive(false);
    }
    return entry.Get();
}

std::vector<Object*> List::Entries() const {
    std::vector<Object*> entries;
    for (Object* child : owner.Children()) {
        if (entry != child && !child->Destroyed()) entries.push_back(child);
    }
    return entries;
}

Object& List::AddEntry() {
    Object* original = Template();
    if (!original) throw std::logic_error("the list \"" + owner.Path() + "\" has no template");
    const std::string number = std::to_string(Entries().size());
    Object& copy = original->CopyInactive();
    copy.SetName(number);
    copy.Attach(&owner, false);
    copy.SetActive(true);
    return copy;
}

void List::Fill(int amount, const std::function<void(Object&, int)>& write) {
    Template();
    const auto entries = Entries();
    for (size_t i = static_cast<size_t>(amount); i < entries.size(); ++i) entries[i]->Destroy();
    for (int i = 0; i < amount; ++i) {
        const bool there = static_cast<size_t>(i) < entries.size();
        Object& each = there ? *entries[static_cast<size_t>(i)] : AddEntry();
        if (write) write(each, i);
    }
}

// --- Places ---

void List::Arrange(Vec2 full) {
    std::vector<std::pair<Widget*, Vec2>> seen;
    Vec2 cell;
    for (Object* each : Entries()) {
        auto* widget = each->Active() ? each->Get<Widget>() : nullptr;
        if (!widget) continue;
        seen.emplace_back(widget, widget->FullSize());
        cell.x = std::max(cell.x, seen.back().second.x);
    }
    const auto across = static_cast<size_t>(std::max(1, columns));
    // Four columns of 120 with a gap of 12 make a row of 4 * 132 - 12 = 516. It begins at -258, or
    // at -264 beside a scroll bar.
    const float row = static_cast<float>(across) * (cell.x + gap.x) - gap.x;
    const float left = -row / 2 - (TooLong() ? barWidth / 2 : 0);

    float top = 0;
    for (size_t first = 0; first < seen.size(); first += across) {
        const size_t end = std::min(first + across, seen.size());
        cell.y = 0;
        for (size_t i = first; i < end; ++i) cell.y = std::max(cell.y, seen[i].second.y);
        // If such a row has only two entries, 2 * 132 = 264 is missing, and half of that moves
        // them to the right.
        const float missing = centred ? static_cast<float>(first + across - end) * (cell.x + gap.x) : 0;
        for (size_t i = first; i < end; ++i) {
            const auto& [widget, size] = seen[i];
            const Vec2 place{left + (missing + cell.x) / 2 + static_cast<float>(i - first) * (cell.x + gap.x),
                             full.y / 2 - top - cell.y / 2};
            widget->SettleAt(place - widget->anchor * (full - size) / 2);
        }
        top += cell.y + gap.y;
    }
    // Takes off the gap counted after the last row; without entries that alone would be negative.
    content = std::max(0.0f, top - gap.y);
    view = full.y;
    width = full.x;
    const float before = scrolled;
    ScrollTo(std::exchange(toEnd, false) ? content : scrolled);
    MovedByItself(scrolled - before);
}

// --- Scrolling ---

void List::ScrollTo(float points) { scrolled = std::clamp(points, 0.0f, std::max(0.0f, content - view)); }

void List::Reveal(const Object& inside) {
    const Stand own = StandOf(owner);
    Arrange(own.size);
    const Stand stand = StandOf(inside);
    const float middle = own.ToInside(stand.middle).y, half = stand.size.y * stand.scale / own.scale / 2;
    if (middle - half < -view / 2) Scroll(-view / 2 - (middle - half));
    if (middle + half > view / 2) Scroll(view / 2 - (middle + half));
}

// Divides by content - view, so it may only be called when TooLong. With view 300 and content 900
// the knob is 100 long; at scrolled 300, halfway, its middle is at 0.
Area List::Knob() const {
    const float length = std::max(30.0f, view * view / content);
    const float top = view / 2 - (view - length) * scrolled / (content - view);
    return {{(width - barWidth) / 2, top - length / 2}, {barWidth, length}};
}

void List::TouchBegan(Vec2 place) {
    held = true;
    onKnob = TooLong() && Knob().Has(place);
    finger = place.y;
    speed = 0;
}

void List::TouchMoved(Vec2 place) {
    const float way = place.y - finger;
    finger = place.y;
    // The knob's way stands for the whole scrolling way: in that list 600 points over 200, so 3
    // for each point of the finger. Pulling down is negative but scrolls on, hence the minus.
    // Returning here leaves speed at 0, so the list does not glide after the knob.
    if (onKnob) return Scroll(-way * (content - view) / (view - Knob().size.y));
    Scroll(way);
    if (Clock::RealFrame() > 0) speed = way / Clock::RealFrame();
    moved = Clock::Real();
}

/// A finger that has rested leaves the list where it is.
void List::TouchEnded(Vec2) {
    constexpr double rest = 0.1;
    held = false;
    if (Clock::Real() - moved > rest) speed = 0;
}

bool List::Halt() {
    constexpr float readable = 60;  // points a second
    // The speed is cleared before anything else is asked, so the glide ends whatever the answer
    // is.
    return std::abs(std::exchange(speed, 0)) > readable && !held && TooLong();
}

void List::Frame() {
    if (held || speed == 0) return;
    const float before = scrolled;
    Scroll(speed * Clock::RealFrame());
    // At 60 frames a second this takes off a twelfth each time. The limit keeps a frame longer
    // than 0.2 seconds from reversing the direction.
    speed *= std::max(0.0f, 1 - slowing * Clock::RealFrame());
    if (std::abs(speed) < 5 || scrolled == before) speed = 0;
}

void List::DrawAbove(Canvas& canvas, const Stand& stand) const {
    if (!TooLong()) return;
    const Area box = stand.Box();
    const Area track{{box.Right() - barWidth / 2, box.middle.y}, {barWidth, box.size.y}};
    canvas.Draw(Pictures::Get("ui/scroll"), track);
    canvas.Draw(Pictures::Get("ui/scroll_knob"), {box.middle + Knob().middle, Knob().size});
}
