#include "state/stocks.h"

#include <limits>

#include "state/chambers.h"
#include "state/promise.h"

namespace {

/// The chamber that holds a stock, or `nullptr` if the stock needs none.
const Chamber* ChamberOf(int* stock) {
    const auto chamber = std::ranges::find(chambers, stock, &Chamber::stock);
    return chamber == std::end(chambers) ? nullptr : chamber;
}

}  // namespace

bool Stocks::HasPlace(int* stock) {
    const Chamber* chamber = ChamberOf(stock);
    return !chamber || chamber->Level() >= 1;
}

std::string_view Stocks::IconOf(int* stock) {
    static constexpr std::pair<int*, std::string_view> icons[] = {
        {&Puntos.stock.fungusammount, "icon/fungus"},  {&Puntos.stock.leafammount, "icon/leaf"},
        {&Puntos.stock.seedammount, "icon/seed"},      {&Puntos.stock.insectammount, "icon/parts"},
        {&Puntos.stock.honeyammount, "icon/honeydew"}, {&Puntos.stock.resineammount, "icon/resin"},
        {&Puntos.stock.waterammount, "icon/water"},    {&Puntos.stock.gems, "icon/gem"},
    };
    const auto row = std::ranges::find(icons, stock, &std::pair<int*, std::string_view>::first);
    return row == std::end(icons) ? "" : row->second;
}

int Stocks::Room(int* stock) {
    const Chamber* chamber = ChamberOf(stock);
    if (!chamber) return std::numeric_limits<int>::max() - std::max(*stock, 0);
    return std::max((*chamber->capacity)[chamber->Level()] - *stock, 0);
}

int Stocks::Add(const Goods& goods) {
    const int added = std::clamp(goods.amount, 0, Room(goods.stock));
    *goods.stock += added;
    return added;
}

bool Stocks::Cover(std::span<const Goods> price) {
    return std::ranges::all_of(price, [&](const Goods& part) {
        // A stock may appear in the price twice: it must cover the sum.
        int64_t asked = Promise::Of(part.stock);
        for (const Goods& other : price) {
            if (other.stock == part.stock) asked += other.amount;
        }
        return part.amount >= 0 && *part.stock >= asked;
    });
}

bool Stocks::Take(std::span<const Goods> price) {
    if (!Cover(price)) return false;
    for (const Goods& part : price) *part.stock -= part.amount;
    return true;
}
