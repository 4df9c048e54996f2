#include "economy/skin_panel.h"

#include <numeric>

#include "economy/ant_figure.h"
#include "economy/gem_shop.h"
#include "interface/game_window.h"
#include "interface/sound_fxs.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "platform/widgets/list.h"
#include "state/events.h"
#include "state/feasts.h"
#include "state/skins.h"

static const Behaviour known("SkinPanel", Behaviour::Adds<SkinPanel>);

namespace {

bool IsListed(int costume) {
    if (SkinManager::Owns({.costume = costume})) return true;
    const auto listed = CostumeClassOf(costume).listed;
    return listed == CostumeClass::Always ||
           (listed == CostumeClass::AtTheAnniversary && Puntos.events.evento == Feast::anniversary);
}

/// By number, except that the costumes of the anniversary are further up, where players see them at once.
std::vector<int> Listed() {
    constexpr int theirPlace = 11, first = 123;
    std::vector<int> all(Puntos.skins.skins2unlocked.size());
    std::iota(all.begin(), all.end(), 0);
    std::rotate(all.begin() + theirPlace, all.begin() + first, all.end());
    std::erase_if(all, [](int costume) { return !IsListed(costume); });
    return all;
}

/// Outfits that the colony doesn't have yet get a lock, and the one that all ants wear gets a tick.
void Mark(Object& entry, const Outfit& outfit, const Outfit& chosen) {
    entry.Get<Button>()->selected = outfit == chosen;
    entry.Need("lock").SetActive(!SkinManager::Owns(outfit));
    entry.Need("worn").SetActive(outfit == SkinManager::Worn());
}

}  // namespace

void SkinPanel::Created() {
    owner.Need<GameWindow>("").opened = [this] { Open(); };
    owner.Need<Button>("confirm").pressed = [this] { Confirm(); };
}

void SkinPanel::Open() {
    chosen = {};
    MakeLists();
    owner.Need<List>("costumes").ScrollTo(0);
    Refresh();
}

void SkinPanel::MakeLists() {
    owner.Need<List>("colours").Fill(SkinState::antcolor.Top() + 1, [this](Object& entry, int colour) {
        entry.Need<Image>("paint").Show("icon/paint" + std::to_string(colour));
        entry.Get<Button>()->pressed = [this, colour] {
            SoundFxs::MenuClick();
            TryOn({.colour = colour});
        };
    });
    costumes = Listed();
    owner.Need<List>("costumes").Fill(static_cast<int>(costumes.size()), [this](Object& entry, int number) {
        const Outfit outfit{.costume = costumes[static_cast<size_t>(number)]};
        const CostumeClass& kind = CostumeClassOf(outfit.costume);
        AntFigure& ant = entry.Need<AntFigure>("ant");
        ant.outfit = outfit;
        ant.owner.SetLocalPosition({ant.owner.LocalPosition().x, kind.label ? 9.0f : 2.0f});
        entry.Need<Label>("label").SetText(kind.label ? std::string(kind.label) : "");
        Button& button = *entry.Get<Button>();
        button.pressable = kind.price > 0 || SkinManager::Owns(outfit);
        button.pressed = [this, outfit] {
            SoundFxs::MenuClick();
            TryOn(outfit == chosen ? Outfit{} : outfit);
        };
    });
}

void SkinPanel::TryOn(const Outfit& outfit) {
    chosen = outfit;
    Refresh();
}

void SkinPanel::Refresh() {
    for (const char* ant : {"worker", "soldier", "queen"}) owner.Need<AntFigure>(ant).outfit = chosen;
    const auto paints = owner.Need<List>("colours").Entries();
    for (size_t i = 0; i < paints.size(); ++i) Mark(*paints[i], {.colour = static_cast<int>(i)}, chosen);
    const auto cards = owner.Need<List>("costumes").Entries();
    for (size_t i = 0; i < costumes.size(); ++i) Mark(*cards[i], {.costume = costumes[i]}, chosen);

    const bool owned = SkinManager::Owns(chosen);
    Button& confirm = owner.Need<Button>("confirm");
    confirm.pressable = chosen != SkinManager::Worn();
    confirm.owner.Need("price").SetActive(!owned);
    confirm.owner.Need<Label>("price/gems").SetText(std::to_string(SkinManager::PriceOf(chosen)));
    // Without a price beside it, the label is centred.
    confirm.owner.Need("label").SetLocalPosition({owned ? 0.0f : -52.0f, 3});
}

Handler SkinPanel::Confirm() {
    SoundFxs::MenuClick();
    const Outfit pressed = chosen;  // another one may be tried on before the answer comes
    bool changed = SkinManager::Owns(pressed);
    if (changed) {
        SkinManager::Wear(pressed);
    } else {
        const GemShop::Offer offer{.type = pressed.costume >= 0 ? GemShop::Costume : GemShop::AntColour,
                                   .price = SkinManager::PriceOf(pressed),
                                   .possible = [pressed](auto&) { return !SkinManager::Owns(pressed); },
                                   .give = [pressed] { SkinManager::Wear(pressed, true); }};
        const Answer<bool> asked = GemShop::ConfirmationWindow(offer);
        changed = co_await asked;
    }
    if (!owner.InScene()) co_return;
    if (changed && chosen == pressed) {
        owner.Need<GameWindow>("").Close();
    } else {
        Refresh();
    }
}
