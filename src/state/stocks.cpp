#include "state/stocks.h"

#include <limits>

#include "state/promise.h"
#include "state/puntos.h"

namespace {

/// Null for what lies in no chamber.
const Chamber* ChamberOf(int StockState::*stock) {
    const auto chamber = std::ranges::find(chambers, stock, &Chamber::stock);
    return chamber == std::end(chambers) ? nullptr : chamber;
}

}  // namespace

bool Stocks::HasPlace(int StockState::*stock) {
    const Chamber* chamber = ChamberOf(stock);
    return !chamber || Puntos.*chamber->level >= 1;
}

std::string_view Stocks::IconOf(int StockState::*stock) {
    static constexpr std::pair<int StockState::*, std::string_view> icons[] = {
        {&StockState::fungusammount, "icon/fungus"},  {&StockState::leafammount, "icon/leaf"},
        {&StockState::seedammount, "icon/seed"},      {&StockState::insectammount, "icon/parts"},
        {&StockState::honeyammount, "icon/honeydew"}, {&StockState::resineammount, "icon/resin"},
        {&StockState::waterammount, "icon/water"},    {&StockState::gems, "icon/gem"},
    };
    const auto row = std::ranges::find(icons, stock, &std::pair<int StockState::*, std::string_view>::first);
    return row == std::end(icons) ? "" : row->second;
}

int Stocks::Room(int StockState::*stock) {
    const Chamber* chamber = ChamberOf(stock);
    if (!chamber) return std::numeric_limits<int>::max() - std::max(Puntos.*stock, 0);
    return std::max((*chamber->capacity)[Puntos.*chamber->level] - Puntos.*stock, 0);
}

int Stocks::Add(const Goods& goods) {
    const int added = std::clamp(goods.amount, 0, Room(goods.stock));
    Puntos.*goods.stock += added;
    return added;
}

bool Stocks::Cover(std::span<const Goods> price) {
    return std::ranges::all_of(price, [&](const Goods& part) {
        // A stock that is asked for twice must hold both.
        int64_t asked = Promise::Of(part.stock);
        for (const Goods& other : price) {
            if (other.stock == part.stock) asked += other.amount;
        }
        return part.amount >= 0 && Puntos.*part.stock >= asked;
    });
}

bool Stocks::Take(std::span<const Goods> price) {
    if (!Cover(price)) return false;
    for (const Goods& part : price) Puntos.*part.stock -= part.amount;
    return true;
}
