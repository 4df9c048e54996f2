#include "garden/garden_question.h"

#include "interface/game_window.h"
#include "interface/question.h"
#include "interface/sound_fxs.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "platform/widgets/toggle.h"
#include "state/stocks.h"
#include "texts/garden.h"
#include "texts/lang.h"

static const Behaviour known("GardenQuestion", Behaviour::Adds<GardenQuestion>);

namespace {

constexpr std::pair<const char*, int*> tokens[] = {{"seedtokens", &Puntos.stock.seedtokens},
                                                   {"flowertokens", &Puntos.stock.flowertokens}};

int AmountIn(const std::vector<Goods>& goods, int* stock) {
    const auto part = std::ranges::find(goods, stock, &Goods::stock);
    return part == goods.end() ? 0 : part->amount;
}

}  // namespace

void GardenQuestion::Ask(Asked about) {
    if (!The()) return;
    SoundFxs::MenuClick();
    Asked& asked = The()->asked = std::move(about);
    Object& panel = The()->owner;
    const int many = asked.atOnce;
    panel.Need<Toggle>("several/toggle").changed = [many](bool on) { The()->Show(on ? many : 1); };
    panel.Need<Image>("picture").Show(asked.picture);
    panel.Need<Image>("picture").tint = asked.tint;
    panel.Need<Label>("below").SetText(asked.below);
    The()->Show(1);
    panel.Need<Question>("").Ask({.text = asked.text,
                                  .gems = asked.gems,
                                  .several = many > 1 ? Join({Lang::discard, " ", many}) : "",
                                  .confirm = [many, confirm = asked.confirm] {
                                      return confirm(The()->owner.Need<Question>("").Several() ? many : 1);
                                  }});
}

/// "+10" is paid back, "-150" is the price.
void GardenQuestion::Show(int amount) {
    int lines = 0;
    for (const auto& [name, stock] : tokens) {
        const int change = (AmountIn(asked.refund, stock) - AmountIn(asked.price, stock)) * amount;
        Object& line = owner.Need("tokens").Need(name);
        line.SetActive(change != 0);
        line.Need<Label>("amount").SetText(Join({change > 0 ? "+" : "", change}));
        lines += change != 0;
    }
    const bool any = lines > 0;
    for (const auto& [name, stock] : tokens) {
        const float aside = lines < 2 ? 0 : stock == &Puntos.stock.seedtokens ? 22 : -22;
        owner.Need("tokens").Need(name).SetLocalPosition({0, aside});
    }
    for (const char* part : {"picture", "below"}) {
        Object& about = owner.Need(part);
        about.SetLocalPosition({any ? -78.0f : 0.0f, about.LocalPosition().y});
    }
}

bool GardenQuestion::Still(bool there) {
    if (!there && The()) The()->owner.Need<GameWindow>("").Close();
    return there;
}
