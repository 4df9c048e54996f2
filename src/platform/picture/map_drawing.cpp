/*
 * Draws a frame from the Drawn objects that register themselves through Add and Remove. Sorted
 * picks those that matter for a view and puts them in order by one packed number. DrawMap first
 * has the backdrop and the page of light painted, then draws to the window what lies beneath the
 * backdrop, the backdrop, and what lies above it; DrawFrame adds the interface. The places of the
 * creatures are kept until the next map is drawn, for SomebodyAt and Walkers.
 */
#include "platform/picture/map_drawing.h"

#include "platform/picture/backdrop.h"
#include "platform/picture/canvas.h"
#include "platform/picture/drawn.h"
#include "platform/picture/jolt.h"
#include "platform/picture/letters.h"
#include "platform/picture/painter.h"
#include "platform/picture/textures.h"
#include "platform/picture/window.h"
#include "platform/stage/object.h"

namespace {

constexpr float lightPixel = 4;  // as wide and high as so many of the window's pixels: light is soft

std::vector<Vec2> walkers;  // places of the creatures drawn in the last frame

uint64_t KeyOf(const Drawn& drawn, int pass) {
    // Marks of the small map with a negative order are sorted in with the ground, so that they lie
    // beneath the other things.
    const bool below = drawn.layer == DrawLayer::Map && drawn.order < 0;
    const auto layer = static_cast<uint64_t>(below ? DrawLayer::Ground : drawn.layer);
    // Shifted so that negative orders sort first: -1 becomes 0x7fff and 0 becomes 0x8000. Layer,
    // order, pass and age follow each other from the highest bits down, so within one layer and
    // order all first passes come before any second pass. A pass has four bits and must stay below
    // 16.
    const auto order = static_cast<uint64_t>(std::clamp(drawn.order, -0x8000, 0x7fff) + 0x8000);
    return layer << 60 | order << 44 | static_cast<uint64_t>(pass) << 40 | (drawn.owner.Born() & 0xffffffffff);
}

/// Moves the view to whole pixels, so that the backdrop stays as sharp as it was painted.
Area OnWholePixels(const Area& view, Vec2 window) {
    // With 720 pixels for 12 units there are 60 per unit: a left edge at 1.234 is pixel 74.04, and
    // moves to 74.
    const float perUnit = window.y / view.size.y;
    const Vec2 corner{std::round(view.Left() * perUnit), std::round(view.Bottom() * perUnit)};
    return {corner / perUnit + view.size / 2, view.size};
}

}  // namespace

float MapDrawing::snow = 0;

float MapDrawing::SnowOn(const Colour* shared) {
    // Flowers keep most of their colours: players find their way by them.
    static const std::pair<const Colour*, float> outdoors[] = {
        {&Tint::Named("ground"), 0.85f}, {&Tint::Named("above"), 0.85f}, {&Tint::Named("flowers"), 0.3f}};
    if (snow <= 0) return 0;
    // Compares addresses, not colours: only things that share one of these very tints get snow.
    // With snow at 0.5, flowers get 0.15.
    const auto found = std::ranges::find(outdoors, shared, [](const auto& entry) { return entry.first; });
    return found == std::end(outdoors) ? 0 : snow * found->second;
}

std::vector<Drawn*>& MapDrawing::All() {
    static std::vector<Drawn*> all;
    return all;
}

bool MapDrawing::Shown(const Drawn& drawn) { return drawn.visible && drawn.alpha > 0 && drawn.owner.InScene(); }

void MapDrawing::Add(Drawn& drawn) {
    drawn.place = All().size();
    All().push_back(&drawn);
}

void MapDrawing::Remove(Drawn& drawn) {
    if (drawn.paintedLooks) TheBackdrop().Spoil(drawn.paintedBounds);
    // The last one takes the free place, so nothing has to move up; its `place` must follow. The
    // order of the list may change, since Sorted goes by the keys.
    Drawn* last = All().back();
    All()[drawn.place] = last;
    last->place = drawn.place;
    All().pop_back();
}

Painter& MapDrawing::ThePainter() {
    static Painter painter;
    return painter;
}

Backdrop& MapDrawing::TheBackdrop() {
    static Backdrop backdrop;
    return backdrop;
}

std::vector<MapDrawing::Turn> MapDrawing::Sorted(const Area& view, Part part) {
    std::vector<Turn> turns;
    // Twice as wide and high as the view, so half a view more on each side. What is there gets
    // prepared before it comes into sight.
    const Area near{view.middle, view.size * 2};
    for (const Drawn* drawn : All()) {
        if (part == Part::SmallMap) {
            if (drawn->layer != DrawLayer::Map && !drawn->OnSmallMap()) continue;
        } else if (drawn->layer == DrawLayer::Map || drawn->painted != (part == Part::Painted)) {
            continue;
        }
        if (!Shown(*drawn)) continue;
        const Area bounds = drawn->Bounds();
        if (!bounds.Meets(near)) continue;
        if (part == Part::Moving) drawn->Prepare(near);
        if (!bounds.Meets(view)) continue;
        // Asked only after Prepare, so that a light which is dark now is ready when it begins to
        // shine.
        if (part == Part::Moving && drawn->FullTint().a <= 0) continue;  // such as a light that only shines at night
        for (int pass = 0; pass < drawn->Passes(); ++pass) turns.push_back({KeyOf(*drawn, pass), drawn, pass});
    }
    std::sort(turns.begin(), turns.end(), [](const Turn& a, const Turn& b) { return a.key < b.key; });
    return turns;
}

void MapDrawing::DrawSmallMap(Painter& painter, const Area& view) {
    for (const Turn& turn : Sorted(view, Part::SmallMap)) turn.drawn->Draw(painter, turn.pass);
}

void MapDrawing::Prepare(const Area& view) {
    for (const Drawn* drawn : All()) {
        const bool seen = drawn->layer != DrawLayer::Map && Shown(*drawn);
        if (seen && drawn->Bounds().Meets(view)) drawn->Prepare(view);
    }
}

void MapDrawing::Expect(const Area& view) {
    Prepare(view);
    TheBackdrop().Expect(view);
}

bool MapDrawing::SomebodyAt(Vec2 place, float reach) {
    return std::ranges::any_of(walkers, [&](Vec2 there) { return SquaredDistance(there, place) < reach * reach; });
}

int MapDrawing::Walkers() { return static_cast<int>(walkers.size()); }

/// Paints the whole layer Light on one small page. Answers the page, or -1 if there is nothing on that layer.
int MapDrawing::PaintLight(Painter& painter, const Area& view, Vec2 window, const std::vector<Turn>& turns) {
    static const int page = Textures::AddPainted();
    const bool any = std::ranges::any_of(
        turns, [](const Turn& t) { return t.drawn->layer == DrawLayer::Light && t.drawn->FullTint().a > 0; });
    if (!any) return -1;
    // A window of 1280 by 720 gets a page of 320 by 180. It shows the same view, so light and map
    // fit together.
    const Vec2 pixels{std::ceil(window.x / lightPixel), std::ceil(window.y / lightPixel)};
    Textures::PaintOn(page, Round(pixels.x), Round(pixels.y));
    painter.Begin(pixels, {0, 0, 0, 0});
    painter.Look(view, {pixels / 2, pixels});
    for (const Turn& turn : turns) {
        if (turn.drawn->layer == DrawLayer::Light) turn.drawn->Draw(painter, turn.pass);
    }
    painter.End();
    // DrawMap goes on to draw to the window, so the target must be set back here.
    Textures::PaintOnWindow();
    return page;
}

void MapDrawing::DrawMap(Painter& painter, const Camera& camera, Vec2 window) {
    Area seen = camera.View();
    // The shift is in points of a screen 720 high: 6 points in a view 12 units high are 0.1 units.
    // It is added before the rounding, so that a shaken view lies on whole pixels too.
    seen.middle += Jolt::Shift() * (seen.size.y / 720);
    const Area view = OnWholePixels(seen, window);
    // Backdrop and light use the same painter, so both must be done before it begins the window.
    TheBackdrop().Paint(painter, view, window);
    const std::vector<Turn> turns = Sorted(view, Part::Moving);
    const int light = PaintLight(painter, view, window, turns);
    painter.Begin(window, camera.background);
    painter.Look(view, {window / 2, window});
    painter.LightWith(light);
    // Turns on the layer Ground with a negative order, such as a Depth, sort to the front. They
    // are drawn before the backdrop, which then covers them.
    const auto ground = std::ranges::find_if(
        turns, [](const Turn& t) { return t.drawn->layer > DrawLayer::Ground || t.drawn->order >= 0; });
    const auto draw = [&](const Turn& turn) {
        painter.SnowOn(SnowOn(turn.drawn->shared));
        turn.drawn->Draw(painter, turn.pass);
    };
    std::for_each(turns.begin(), ground, draw);
    TheBackdrop().Draw(painter, view);
    // Whatever is above Light is also above Ground, so this never lies before `ground`, and the
    // loop below ends. Light itself is left out there, as it is already on its page.
    const auto above = std::ranges::find_if(turns, [](const Turn& t) { return t.drawn->layer > DrawLayer::Light; });
    for (auto turn = ground; turn != above; ++turn) {
        if (turn->drawn->layer < DrawLayer::Light) draw(*turn);
    }
    // From here on things are drawn without the page of light.
    painter.LightWith(-1);
    walkers.clear();
    for (auto turn = above; turn != turns.end(); ++turn) {
        draw(*turn);
        // Only the first pass counts, so that a creature drawn in several passes is listed once.
        if (turn->drawn->layer == DrawLayer::Units && turn->pass == 0) walkers.push_back(turn->drawn->owner.Position());
    }
    // Otherwise the interface, drawn next with the same painter, would keep the snow of the last
    // thing.
    painter.SnowOn(0);
}

void MapDrawing::DrawFrame(bool present) {
    // A frame that is only to be read is drawn even while the picture is held.
    if (present && Jolt::Held()) return;  // the last frame stays on the screen
    Painter& painter = ThePainter();
    const Vec2 window = Window::Size();
    // Must come before anything is drawn, because it may empty pages that letters of this frame
    // would use.
    Letters::TidyUp();
    if (const Camera* camera = Camera::The()) {
        DrawMap(painter, *camera, window);
    } else {
        // Without a camera there is only a plain background. Either way the painter has begun the
        // window by now, and the End below closes it after the interface.
        painter.Begin(window, Colour::Hex(0x2b1d14));
    }
    if (Canvas::drawInterface) {
        painter.Look({{}, Canvas::Size()}, {window / 2, window});
        Canvas canvas(painter);
        Canvas::drawInterface(canvas);
    }
    painter.End();
    Textures::DropUnused();
    if (present) Window::Present();
}
