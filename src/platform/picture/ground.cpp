/*
 * Draws the ground and the small things on it: a repeated tile, large pages of a whole area, and
 * scattered pictures. Strew and callers add scattered items through Put, which also widens the
 * bounds. From then on LateFrame moves each item's `shown` towards faint or full, and Draw uses it
 * for the thing and its shadow alike. The Prepare methods ask for texture pages near the view.
 * Enabled Clearings stand in one shared list, which Scatter::Draw asks about each item in view if
 * it yields.
 */
#include "platform/picture/ground.h"

#include "platform/picture/decor_chance.h"
#include "platform/picture/foreground.h"
#include "platform/picture/map_drawing.h"
#include "platform/picture/painter.h"
#include "platform/picture/textures.h"
#include "platform/stage/clock.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"

Area Tiles::Bounds() const { return {owner.Position(), size}; }
void Tiles::Prepare(const Area&) const { Textures::Prepare(tile->page); }

// Texture coordinates count tiles here and go beyond 0 to 1, so the page has to repeat. With tiles
// 10 units wide, an area from -95 to 95 runs from -9.5 to 9.5, and a neighbour that begins at 95
// continues at 9.5.
void Tiles::Draw(Painter& painter, int) const {
    const Area area = Bounds();
    const Vec2 one = tile->Size() * scale;
    // The pattern begins at the middle of the map, so that it continues from one area to the next without a seam.
    const Vec2 low{area.Left() / one.x, -area.Bottom() / one.y}, high{area.Right() / one.x, -area.Top() / one.y};
    const uint32_t colour = Packed();
    Painter::Corner* corner = painter.Quad(tile->page);
    corner[0] = {{area.Left(), area.Bottom()}, low, colour};
    corner[1] = {{area.Right(), area.Bottom()}, {high.x, low.y}, colour};
    corner[2] = {{area.Right(), area.Top()}, high, colour};
    corner[3] = {{area.Left(), area.Top()}, {low.x, high.y}, colour};
}

// --- Tones ---

void Tones::Show(std::string_view name) {
    pages.clear();
    for (const Picture* picture : Pictures::Under(std::string(name) + "/")) {
        // Their pivot is the middle of the map.
        const Vec2 size = picture->Size();
        // A page 20 units wide whose pivot.x is -0.5 has its middle at (0.5 + 0.5) * 20 = 20, to
        // the right of the map's middle.
        const Area area{(Vec2{0.5f, 0.5f} - picture->pivot) * size, size};
        if (pages.empty()) bounds = area;
        bounds.Include({area.Left(), area.Bottom()});
        bounds.Include({area.Right(), area.Top()});
        pages.push_back({area, picture});
    }
    if (pages.empty()) Stage::Missing("tones \"" + std::string(name) + "\"");
}

void Tones::Prepare(const Area& near) const {
    for (const Page& page : pages) {
        if (page.area.Meets(near)) Textures::Prepare(page.picture->page);
    }
}

void Tones::Draw(Painter& painter, int) const {
    const uint32_t colour = Packed();
    for (const Page& page : pages) {
        if (!page.area.Meets(painter.View())) continue;
        // Neighbouring pages share their outermost pixels. They meet in the middle of those, and overlap by a hair.
        constexpr float rim = 0.46f;
        // Each page gives up 0.46 of the shared pixel, so 0.08 of it is covered twice and no gap
        // shows. Picture and area shrink by the same share, which keeps the scale.
        const Vec2 half{rim / page.picture->pixels.x, rim / page.picture->pixels.y};
        const Vec2 onPage = page.picture->high - page.picture->low;
        const Vec2 low = page.picture->low + onPage * half, high = page.picture->high - onPage * half;
        const Vec2 inner = page.area.size * (Vec2{1, 1} - half * 2);
        const Area area{page.area.middle, inner};
        Painter::Corner* corner = painter.Quad(page.picture->page);
        corner[0] = {{area.Left(), area.Bottom()}, low, colour};
        corner[1] = {{area.Right(), area.Bottom()}, {high.x, low.y}, colour};
        corner[2] = {{area.Right(), area.Top()}, high, colour};
        corner[3] = {{area.Left(), area.Top()}, {low.x, high.y}, colour};
    }
}

// --- Scatter ---

namespace {

bool Free(const Scatter::Plan& plan, Vec2 place) {
    if (std::abs(place.x) > plan.size.x / 2 || std::abs(place.y) > plan.size.y / 2) return false;
    const Vec2 share{2 * place.x / plan.size.x, 2 * place.y / plan.size.y};
    // In a plan of 100 by 50, the place (40, 20) has the shares (0.8, 0.8). Their squares add up
    // to 1.28, so it lies outside the oval.
    if (plan.round && share.Squared() > 1) return false;
    return std::none_of(plan.keepOff.begin(), plan.keepOff.end(),
                        [&](Vec2 spot) { return Distance(spot, place) < plan.clear; });
}

}  // namespace

void Scatter::Put(const Picture& picture, Vec2 place, float scale, float turn) {
    constexpr float longestShadow = 0.7f;
    const Vec2 pivot = picture.pivot, corner{std::max(pivot.x, 1 - pivot.x), std::max(pivot.y, 1 - pivot.y)};
    // The distance from the pivot to the farthest corner, so it holds for any turn. A picture of 2
    // by 3 with its pivot at (0.5, 0) reaches √(1 + 9) + 0.7, about 3.86.
    const float reach = (corner * picture.Size()).Length() * scale + longestShadow;
    items.push_back({place, turn, scale, &picture, reach});
    // Starts at the first item; otherwise the bounds would take in the object's own place even if
    // nothing lies there.
    if (items.size() == 1) bounds = {place, {}};
    bounds.Include(place - Vec2{reach, reach});
    bounds.Include(place + Vec2{reach, reach});
}

void Scatter::Strew(const Plan& plan) {
    if (plan.amount <= 0 || plan.pictures.empty()) return;
    DecorChance chance(plan.seed);
    // One thing in each cell of a grid, anywhere in it; every other row is shifted by half a cell.
    const float share = plan.round ? 0.785f : 1;
    // For 300 things on 190 by 140, a cell is √(26600 / 300), about 9.42 wide, which gives 15 rows
    // of 20. An oval fills about 0.785 of its rectangle, so its cells are smaller to make up for
    // the corners that Free rejects.
    const float cell = std::sqrt(plan.size.x * plan.size.y * share / static_cast<float>(plan.amount));
    const int rows = std::max(1, Round(plan.size.y / cell)), columns = std::max(1, Round(plan.size.x / cell));
    for (int row = 0; row < rows; ++row) {
        for (int column = 0; column < columns; ++column) {
            const float x =
                (static_cast<float>(column) + chance.Between(0.05f, 0.95f) + (row % 2 ? 0.25f : -0.25f)) * cell;
            const float y = (static_cast<float>(row) + chance.Between(0.05f, 0.95f)) * cell;
            const Vec2 place = Vec2{x, y} - plan.size / 2;
            const float turn = plan.turns ? chance.Between(0, 360) : 0;
            const float scale = chance.Between(plan.smallest, plan.largest);
            const Picture& picture = *plan.pictures[chance.Whole(static_cast<uint32_t>(plan.pictures.size()))];
            // Checked only after all the random numbers of the cell are drawn, so a changed
            // `keepOff` doesn't rearrange the other things. Rejected places aren't replaced, so
            // fewer than `amount` may appear.
            if (Free(plan, place)) Put(picture, place, scale, turn);
        }
    }
    // From the top down, so that lower ones stand in front.
    std::sort(items.begin(), items.end(), [](const Item& a, const Item& b) { return a.place.y > b.place.y; });
}

std::vector<Vec2> Scatter::Places() const {
    std::vector<Vec2> places;
    for (const Item& item : items) places.push_back(item.place);
    return places;
}

Area Scatter::Bounds() const { return {owner.Position() + bounds.middle, bounds.size}; }

void Scatter::Prepare(const Area& near) const {
    const Vec2 origin = owner.Position();
    int prepared = -1;  // neighbours often share a page
    for (const Item& item : items) {
        if (item.picture->page == prepared || !item.Meets(near, origin)) continue;
        prepared = item.picture->page;
        Textures::Prepare(prepared);
    }
}

void Scatter::LateFrame() {
    if (fades <= 0) return;
    constexpr float perSecond = 3;
    const float step = perSecond * Clock::Frame();
    const Camera* camera = Camera::The();
    if (!camera) return;
    const Area view = camera->View();
    for (Item& item : items) {
        const Vec2 place = owner.Position() + item.Middle();
        // Items out of view count as uncovered and return to full alpha. At 3 a second, fading
        // from 1 to 0.4 takes 0.2 seconds.
        const bool below = view.Has(place) && MapDrawing::SomebodyAt(place, fades * item.scale);
        item.shown = below ? std::max(covering, item.shown - step) : std::min(1.0f, item.shown + step);
    }
}

void Scatter::Draw(Painter& painter, int pass) const {
    // With two passes, the first draws all shadows and the second the things, so no shadow falls
    // on a neighbour.
    const bool asShadow = onlyShadows || pass + 1 < Passes();
    const Vec2 origin = owner.Position();
    for (const Item& item : items) {
        if (!item.Meets(painter.View(), origin) || (yields && Clearing::Has(origin + item.place))) continue;
        DrawItem(painter, item, asShadow);
    }
}

void Scatter::DrawItem(Painter& painter, const Item& item, bool asShadow) const {
    const Vec2 size = item.picture->Size() * item.scale;
    Vec2 place = owner.Position() + item.place;
    // A breeze from the left reaches one thing after the other.
    constexpr float secondsToAndFro = 4, unitsASecond = 3;
    // Taken modulo one sway before it becomes a float, which would lose fine steps in a long game.
    // A thing 3 units farther right sways one second later.
    const auto moment = static_cast<float>(std::fmod(Clock::Game(), secondsToAndFro));
    const float turn =
        item.turn + (sways > 0 ? sways * std::sin(6.2832f / secondsToAndFro * (moment - place.x / unitsASecond)) : 0);
    // The shade of things that sway high above drifts along with them.
    if (layer == DrawLayer::Light && sways > 0) {
        const auto share = static_cast<float>(std::fmod(Clock::Game() / (2 * secondsToAndFro), 1.0));
        place.x += 0.04f * std::sin(6.2832f * share);
    }
    const Vec2 right = Turned({size.x, 0}, turn), up = Turned({0, size.y}, turn);
    const Vec2 lowerLeft = place - right * item.picture->pivot.x - up * item.picture->pivot.y;
    if (asShadow) return shadow.Draw(painter, *item.picture, lowerLeft, right, up, alpha * item.shown, painted);
    Colour colour = FullTint();
    colour.a *= item.shown;
    Painter::Corner* corner = painter.Draw(*item.picture, lowerLeft, right, up, Packed(colour));
    if (layer != DrawLayer::Above) return;
    // Shaded corner by corner, so that a large treetop darkens gradually towards the edge of the
    // screen.
    for (int i = 0; i < 4; ++i) corner[i].colour = Packed(colour * EdgeShade::LightAt(corner[i].place));
}

// --- Clearings ---

static std::vector<const Clearing*>& Clearings() {
    static std::vector<const Clearing*> all;
    return all;
}

void Clearing::Enabled() { Clearings().push_back(this); }
// The destructor calls this too, so that no dead pointer stays in the list. Erasing one that is
// already gone does nothing.
void Clearing::Disabled() { std::erase(Clearings(), this); }

bool Clearing::Has(Vec2 place) {
    return std::ranges::any_of(
        Clearings(), [&](const Clearing* one) { return Distance(one->owner.Position(), place) < one->reach; });
}
