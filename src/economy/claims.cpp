#include "economy/claims.h"

#include "interface/question.h"
#include "interface/storage_chamber.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "texts/lang.h"
#include "texts/shops.h"
#include "texts/typed.h"

static const Behaviour known("Claims", Behaviour::Adds<Claims>);

Answer<bool> Claims::Take(std::vector<Goods> reward, Till::Deal deal) {
    std::erase_if(reward, [](const Goods& part) { return !Stocks::HasPlace(part.stock); });
    deal.give = [reward, give = std::move(deal.give)] {
        for (const Goods& part : reward) {
            Till::Credit(part);
            if (part.stock == &Puntos.stock.fungusammount) FoodChamber::StoreFood();
        }
        give();
    };
    // Looks for room when the server answers: until then, another claim may fill the store.
    const auto lost = std::make_shared<Goods>();
    Till::Deal whole = deal;
    whole.possible = [=, possible = deal.possible](Till::Deal& asked) {
        if (possible && !possible(asked)) return false;
        const auto excess = [](const Goods& part) { return part.amount - Stocks::Room(part.stock); };
        const auto part = std::ranges::max_element(reward, {}, excess);
        if (part != reward.end() && excess(*part) > 0 && The()) *lost = *part;
        return !lost->stock;
    };
    const Answer<bool> closed = Till::Close(std::move(whole));
    const bool stored = co_await closed;
    if (!lost->stock) co_return stored;
    const Answer<bool> asked = Ask(*lost, [deal] { return Till::Close(deal); });
    const bool claimed = co_await asked;
    co_return claimed;
}

Answer<bool> Claims::Ask(Goods goods, std::function<Answer<bool>()> claim) {
    if (!The()) return false;
    const auto furnish = [goods] {
        const Object& panel = The()->owner;
        panel.Need<Image>("picture").Show(Stocks::IconOf(goods.stock));
        panel.Need<Label>("name").SetText(Join({"+", goods.amount}));
    };
    return The()->owner.Need<Question>("").Ask(
        {.text = std::string(Lang::fungusdisc), .furnish = furnish, .confirm = std::move(claim)});
}
