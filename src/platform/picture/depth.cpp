#include "platform/picture/depth.h"

#include "platform/picture/painter.h"
#include "platform/picture/textures.h"
#include "platform/stage/object.h"

void Depth::Show(std::string_view name) { picture = &Pictures::Get(name); }

void Depth::Open(Vec2 low, Vec2 high) {
    gaps.push_back({(low + high) / 2, high - low});
    if (gaps.size() == 1) bounds = gaps[0];
    bounds.Include(low);
    bounds.Include(high);
}

void Depth::Prepare(const Area&) const { Textures::Prepare(picture->page); }

void Depth::Draw(Painter& painter, int) const {
    const Area whole{owner.Position() + (Vec2{0.5f, 0.5f} - picture->pivot) * picture->Size(), picture->Size()};
    const Area& view = painter.View();
    const uint32_t colour = Packed();
    for (const Area& gap : gaps) {
        if (!gap.Meets(view)) continue;
        const Vec2 low{std::max(gap.Left(), view.Left()), std::max(gap.Bottom(), view.Bottom())};
        const Vec2 high{std::min(gap.Right(), view.Right()), std::min(gap.Top(), view.Top())};
        const auto onPage = [&](Vec2 place) {
            return picture->low + (picture->high - picture->low) * whole.ShareOf(place);
        };
        Painter::Corner* corner = painter.Quad(picture->page);
        corner[0] = {low, onPage(low), colour};
        corner[1] = {{high.x, low.y}, onPage({high.x, low.y}), colour};
        corner[2] = {high, onPage(high), colour};
        corner[3] = {{low.x, high.y}, onPage({low.x, high.y}), colour};
    }
}
