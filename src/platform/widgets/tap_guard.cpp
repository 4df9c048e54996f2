#include "platform/widgets/tap_guard.h"

#include <algorithm>
#include <vector>

#include "platform/stage/clock.h"
#include "platform/stage/object.h"
#include "platform/widgets/panel.h"

namespace {

constexpr double unread = 0.5, doubleClick = 0.4;  // seconds
constexpr float fingertip = 22;                    // points, from its middle

/// Seconds in which the player could look. However long a frame takes, it shows only one picture.
double seen = 1;
constexpr float longestFrame = 0.1f;

uint64_t changes = 0;
int handlers = 0;  // that are running
/// The frame of the last press: some windows fill their lists a little later than they open, but in the same frame.
constexpr uint64_t never = ~uint64_t{0};
uint64_t pressedFrame = never;

bool CausedByPress() { return handlers > 0 || pressedFrame == Clock::Count(); }

struct Meaning {
    TapGuard::Change latest;
    bool quick = false;
};

Meaning MeaningOf(const Object* object) {
    Meaning meaning;
    for (; object; object = object->Parent()) {
        const auto* around = object->Get<Widget>();
        if (!around) continue;
        if (around->quick) return {{}, true};
        const TapGuard::Change change = around->LastChange();
        meaning.latest.number = std::max(meaning.latest.number, change.number);
        meaning.latest.at = std::max(meaning.latest.at, change.at);
    }
    return meaning;
}

Meaning MeaningOf(const Widget* widget) { return MeaningOf(widget ? &widget->owner : nullptr); }

/// Where a finger came down. Until that time, only the same target can be pressed there.
struct Spot {
    Vec2 place;
    TapGuard::Target target;
    Ref<Widget> widget;
    double until;
    bool quick;
    bool guarded;  // the widget is still there, and isn't quick

    bool Gone() const { return target.widget && !(widget && widget->owner.InScene()); }
};
std::vector<Spot> spots;  // the last one is where the player has pressed last

/// The nearest one: quick fingers on two small buttons side by side leave several.
Spot* SpotAt(Vec2 place) {
    Spot* nearest = nullptr;
    float reach = fingertip;
    for (Spot& spot : spots) {
        const float away = Distance(spot.place, place);
        if (spot.until <= seen || away >= reach) continue;
        nearest = &spot;
        reach = away;
    }
    return nearest;
}

/// The last window that has closed. If it did so by itself, nobody can press for a moment what it covered: the finger
/// may have been on its way to the window.
struct {
    uint64_t change = 0;
    double until = 0;

    bool Covered(const Meaning& meaning) const { return seen < until && meaning.latest.number < change; }
} closed;

void NoticeClosed() {
    const bool answers = !spots.empty() && seen < spots.back().until;  // a press, and the player goes on at once
    for (const Panel* panel : Panel::Closing()) {
        const TapGuard::Change change = panel->LastChange();
        if (!panel->dims || change.number <= closed.change) continue;
        closed = {change.number, change.byPress || answers ? 0 : seen + unread};
    }
}

}  // namespace

TapGuard::Change TapGuard::Change::Now() {
    const bool byPress = CausedByPress();
    return {++changes, byPress, byPress ? 0 : seen};
}

/// What a press has opened can be pressed as soon as it is seen, so this only counts for the next frame.
void TapGuard::Change::StaysUnseen() { at = byPress ? seen - unread + longestFrame : seen; }

TapGuard::Target TapGuard::TargetOf(const Widget* widget) { return {widget, MeaningOf(widget).latest.number}; }

void TapGuard::Advance() {
    seen += std::min(Clock::RealFrame(), longestFrame);
    NoticeClosed();
    if (spots.empty()) return;
    Spot& last = spots.back();
    if (last.guarded && last.Gone()) {
        last.guarded = false;
        // If a question has closed after its answer, what it covered has come to lie under the finger by itself.
        if (last.widget && last.widget->LastChange().at > 0) last.until = seen + unread;
    }
    const auto over = [](const Spot& spot) { return spot.until <= seen; };
    spots.erase(std::remove_if(spots.begin(), spots.end() - 1, over), spots.end() - 1);
}

bool TapGuard::Hears(const Widget* widget, Vec2 place) {
    const Meaning meaning = MeaningOf(widget);
    const Spot* spot = SpotAt(place);
    if (meaning.quick) return !spot || !spot->quick || spot->target.widget == widget || !spot->Gone();
    if (spot && spot->target != TargetOf(widget))
        return !widget && spot->Gone() && spot->widget && spot->widget->yields;
    if (widget && closed.Covered(meaning)) return false;
    return seen - meaning.latest.at >= unread;
}

bool TapGuard::Press(Widget* widget, Vec2 place) {
    const bool heard = Hears(widget, place);
    const bool quick = MeaningOf(widget).quick;
    Spot spot{place, TargetOf(widget), widget, 0, quick, widget && !quick};
    if (const Spot* before = SpotAt(place)) {
        if (!heard || !quick) spot = *before;
        spots.erase(spots.begin() + (before - spots.data()));
    }
    spot.until = seen + doubleClick;
    spots.push_back(spot);
    return heard;
}

void TapGuard::Lift(Vec2 place) {
    if (spots.empty() || Distance(spots.back().place, place) >= fingertip) return;
    spots.back().until = std::max(spots.back().until, seen + doubleClick);
}

void TapGuard::Forget() {
    spots.clear();
    handlers = 0;
    pressedFrame = never;
}

TapGuard::Handling::Handling(const Object& touched) : quick(MeaningOf(&touched).quick) { ++handlers; }

TapGuard::Handling::~Handling() {
    --handlers;
    if (!quick) pressedFrame = Clock::Count();
}
