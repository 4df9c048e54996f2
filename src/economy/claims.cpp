#include "economy/claims.h"

#include "interface/question.h"
#include "interface/storage_chamber.h"
#include "persistence/online.h"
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
    const auto spills = [](const Goods& part) { return Stocks::Room(part.stock) < part.amount; };
    const auto lost = std::ranges::find_if(reward, spills);
    if (lost == reward.end() || !The()) return Till::Close(std::move(deal));
    return The()->Ask(*lost, std::move(deal));
}

/// Doesn't ask while the game is offline, when nothing can be claimed anyway.
Answer<bool> Claims::Ask(Goods lost, Till::Deal deal) {
    const bool online = co_await Online::Check();
    if (!online) co_return false;
    owner.Need<Image>("picture").Show(Stocks::IconOf(lost.stock));
    owner.Need<Label>("name").SetText(Join({"+", lost.amount}));
    const Question::Asked question{.text = std::string(Lang::fungusdisc),
                                   .confirm = [deal = std::move(deal)] { return Till::Close(deal); }};
    const Answer<bool> asked = owner.Need<Question>("").Ask(question);
    const bool claimed = co_await asked;
    co_return claimed;
}
