#include "platform/picture/ground.h"

#include "platform/picture/decor_chance.h"
#include "platform/picture/painter.h"
#include "platform/picture/textures.h"
#include "platform/stage/object.h"

Area Tiles::Bounds() const { return {owner.Position(), size}; }
void Tiles::Prepare() const { Textures::Prepare(tile->page); }

void Tiles::Draw(Painter& painter, int) const {
    const Area area = Bounds();
    const Vec2 one = tile->Size() * scale;
    // Tiles count from the middle of the map: neighbouring areas go on in each other.
    const Vec2 low{area.Left() / one.x, -area.Bottom() / one.y}, high{area.Right() / one.x, -area.Top() / one.y};
    const uint32_t colour = Painter::Packed(FullTint());
    Painter::Corner* corner = painter.Quad(tile->page);
    corner[0] = {{area.Left(), area.Bottom()}, low, colour};
    corner[1] = {{area.Right(), area.Bottom()}, {high.x, low.y}, colour};
    corner[2] = {{area.Right(), area.Top()}, high, colour};
    corner[3] = {{area.Left(), area.Top()}, {low.x, high.y}, colour};
}

void Scatter::Strew(Plan wanted) {
    plan = std::move(wanted);
    items.clear();
    if (plan.amount <= 0 || plan.pictures.empty()) return;
    DecorChance chance(plan.seed);
    // One thing in each cell of a grid, anywhere in it; every other row is shifted by half a cell.
    const float share = plan.round ? 0.785f : 1;
    const float cell = std::sqrt(plan.size.x * plan.size.y * share / static_cast<float>(plan.amount));
    const int rows = std::max(1, Round(plan.size.y / cell)), columns = std::max(1, Round(plan.size.x / cell));
    for (int row = 0; row < rows; ++row) {
        for (int column = 0; column < columns; ++column) {
            const float x =
                (static_cast<float>(column) + chance.Between(0.05f, 0.95f) + (row % 2 ? 0.25f : -0.25f)) * cell;
            const float y = (static_cast<float>(row) + chance.Between(0.05f, 0.95f)) * cell;
            const Vec2 place = Vec2{x, y} - plan.size / 2;
            const Item item{place, plan.turns ? chance.Between(0, 360) : 0, chance.Between(plan.smallest, plan.largest),
                            plan.pictures[chance.Whole(static_cast<uint32_t>(plan.pictures.size()))]};
            if (Free(place)) items.push_back(item);
        }
    }
    std::sort(items.begin(), items.end(), [](const Item& a, const Item& b) { return a.place.y > b.place.y; });
}

bool Scatter::Free(Vec2 place) const {
    if (std::abs(place.x) > plan.size.x / 2 || std::abs(place.y) > plan.size.y / 2) return false;
    const Vec2 share{2 * place.x / plan.size.x, 2 * place.y / plan.size.y};
    if (plan.round && share.Squared() > 1) return false;
    return std::none_of(plan.keepOff.begin(), plan.keepOff.end(),
                        [&](Vec2 spot) { return Distance(spot, place) < plan.clear; });
}

std::vector<Vec2> Scatter::Places() const {
    std::vector<Vec2> places;
    for (const Item& item : items) places.push_back(item.place);
    return places;
}

Area Scatter::Bounds() const { return {owner.Position(), plan.size + Vec2{4, 4}}; }

void Scatter::Prepare() const {
    for (const Picture* picture : plan.pictures) Textures::Prepare(picture->page);
}

void Scatter::Draw(Painter& painter, int) const {
    const Vec2 origin = owner.Position();
    const uint32_t colour = Painter::Packed(FullTint());
    for (const Item& item : items) {
        const Vec2 size = item.picture->Size() * item.scale;
        const Vec2 place = origin + item.place;
        const float reach = 2 * (size.x + size.y);
        if (!painter.View().Meets({place, {reach, reach}})) continue;
        const Vec2 right = Turned({size.x, 0}, item.turn), up = Turned({0, size.y}, item.turn);
        painter.Draw(*item.picture, place - right * item.picture->pivot.x - up * item.picture->pivot.y, right, up,
                     colour);
    }
}
