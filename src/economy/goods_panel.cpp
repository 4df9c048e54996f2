#include "economy/goods_panel.h"

#include "interface/game_window.h"
#include "interface/sound_fxs.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "texts/lang.h"

static const Behaviour known("GoodsPanel", Behaviour::Adds<GoodsPanel>);

void GoodsPanel::Created() {
    window = owner.Need<GameWindow>("");
    owner.Need<Button>("buy").pressed = [this] { Buy(shown.buy); };
    owner.Need<Button>("gems").pressed = [this] { Buy(shown.buyForGems); };
}

void GoodsPanel::Open(std::function<Shown()> describes) {
    describe = std::move(describes);
    Show();
    owner.Need<GameWindow>("").Open();
}

void GoodsPanel::Show() {
    shown = describe();
    owner.Need<Widget>("").StandFor(Join({shown.title, " ", shown.price}));
    owner.Need<Label>("title").SetText(shown.heading);
    owner.Need<Label>("name").SetText(shown.title);
    owner.Need<Label>("info").SetText(shown.info);
    owner.Need<Label>("brings").SetText(shown.brings);
    owner.Need<Image>("picture").Show(shown.picture);
    auto& buy = owner.Need<Button>("buy");
    buy.pressable = shown.sold;
    buy.owner.Need<Label>("price").SetText(shown.price);
    buy.owner.Need<Image>("currency").Show(shown.currency);
    auto& gems = owner.Need<Button>("gems");
    gems.pressable = shown.sold;
    gems.owner.SetActive(shown.gems > 0);
    gems.owner.Need<Label>("price").SetText(std::to_string(shown.gems));
    // A single button is centred.
    buy.owner.SetLocalPosition({shown.gems > 0 ? -120.0f : 0.0f, buy.owner.LocalPosition().y});
}

Handler GoodsPanel::Buy(std::function<Answer<bool>()> buy) {
    SoundFxs::MenuClick();
    const GameWindow::Opening opening(*window);
    const Ref<GameWindow> closing = shown.closesShop ? owner.Parent()->Above<GameWindow>() : window.Get();
    const Answer<bool> closed = buy();
    const bool bought = co_await closed;
    if (bought && opening.Lasts()) closing->Close();
    if (window->IsOpen()) Show();
}
