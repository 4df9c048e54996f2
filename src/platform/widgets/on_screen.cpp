#include "platform/widgets/on_screen.h"

#include <limits>

#include "platform/picture/canvas.h"
#include "platform/stage/object.h"
#include "platform/widgets/walk.h"
#include "platform/widgets/widget.h"

namespace {

/// The place nearest to `middle` where something of this size is fully visible. What is larger than the screen is
/// centred.
Vec2 OnScreen(Vec2 size, Vec2 middle) {
    const Vec2 room = (Canvas::Size() - size) / 2, most{std::max(room.x, 0.0f), std::max(room.y, 0.0f)};
    return {std::clamp(middle.x, -most.x, most.x), std::clamp(middle.y, -most.y, most.y)};
}

void Shift(const Widget& widget, Vec2 way) {
    if (way != Vec2{}) widget.owner.SetLocalPosition(widget.owner.LocalPosition() + way);
}

/// With the widgets on it that reach over its edge.
Area Whole(const Widget& widget) {
    Area whole = widget.Place();
    for (const Object* child : widget.owner.Children()) {
        const auto* part = child->InScene() ? child->Get<Widget>() : nullptr;
        if (!part) continue;
        const Area area = part->Place();
        whole.Include({area.Left(), area.Bottom()});
        whole.Include({area.Right(), area.Top()});
    }
    return whole;
}

/// Where other widgets catch fingers: all, or only those behind it. Those that follow something on the map don't count:
/// they come and go.
std::vector<Area> TakenAround(const Widget& widget, bool behind) {
    std::vector<Area> taken;
    const Walk walk;
    for (auto entry = walk.entries.begin(); entry != walk.entries.end(); ++entry) {
        const Widget& other = *entry->widget;
        if (&other == &widget && behind) break;
        if (&other == &widget || other.OnMap()) {  // goes on behind all that is in it
            entry =
                std::find_if(entry + 1, walk.entries.end(), [&](const auto& each) { return each.widget == &other; });
        } else if (!entry->above && !entry->closing && !entry->clip && other.touchable &&
                   other.Has({}, entry->stand.size)) {
            taken.emplace_back(entry->stand.middle, entry->stand.size * entry->stand.scale);
        }
    }
    return taken;
}

void PutBeside(const std::vector<Area>& taken, const Widget& widget, Vec2 middle) {
    constexpr float gap = 8;    // to what lies beside it
    constexpr float climb = 3;  // a way up or down counts as so much longer: a thumb moves sideways more easily
    const Area now = Whole(widget);
    const Vec2 wanted = OnScreen(now.size, middle + now.middle - widget.Place().middle);

    // The nearest free place is the wanted one, or lies beside, above or below something.
    std::vector<float> across{wanted.x}, up{wanted.y};
    for (const Area& area : taken) {
        const Vec2 away = (area.size + now.size) / 2 + Vec2{gap, gap};
        for (const Vec2 place : {area.middle - away, area.middle + away}) {
            const Vec2 seen = OnScreen(now.size, place);
            across.push_back(seen.x);
            up.push_back(seen.y);
        }
    }
    Vec2 best = wanted;
    float shortest = std::numeric_limits<float>::max();
    for (const float y : up) {
        for (const float x : across) {
            const float way = std::abs(x - wanted.x) + climb * std::abs(y - wanted.y);
            const auto covers = [there = Area{{x, y}, now.size}](const Area& area) { return area.Meets(there); };
            if (way >= shortest || std::ranges::any_of(taken, covers)) continue;
            best = {x, y};
            shortest = way;
        }
    }
    Shift(widget, best - now.middle);
}

}  // namespace

void PutOnScreen(const Widget& widget, Vec2 middle) {
    const Area now = widget.Place();
    Shift(widget, OnScreen(now.size, middle) - now.middle);
}

void PutWhereFree(const Widget& widget, Vec2 middle) { PutBeside(TakenAround(widget, false), widget, middle); }
void PutWithoutCovering(const Widget& widget, Vec2 middle) { PutBeside(TakenAround(widget, true), widget, middle); }
