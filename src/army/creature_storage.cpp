#include "army/creature_storage.h"

#include "army/army.h"
#include "army/army_menu.h"
#include "army/creature_card.h"
#include "economy/till.h"
#include "interface/alerts.h"
#include "interface/question.h"
#include "interface/sound_fxs.h"
#include "persistence/outbox.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/label.h"
#include "platform/widgets/list.h"
#include "state/creatures.h"
#include "state/stocks.h"
#include "texts/army.h"
#include "texts/lang.h"
#include "texts/shortages.h"

static const Behaviour known("CreatureStorage", Behaviour::Adds<CreatureStorage>);

namespace {

/// In gems. Places are numbered from 1.
int PriceOfPlace(int place) { return place <= 30 ? 200 : 400; }

/// The number of places without a lock: those that were bought, and those beyond them that hold a creature because the
/// storage was full (see `Army::Join`).
int Unlocked() { return std::max(Puntos.creatures.storeplaces, static_cast<int>(Puntos.creatures.storedins.size())); }

}  // namespace

// --- What is seen ---

bool CreatureStorage::IsOpen() const { return owner.Need("storePanel").Active(); }

void CreatureStorage::PressStorage() {
    SoundFxs::MenuClick();
    Open(!IsOpen());
}

void CreatureStorage::Open(bool shown) {
    owner.Need("storePanel").SetActive(shown);
    owner.Need("breeding").SetActive(!shown);
    owner.Need("storage/open").SetActive(!shown);
    owner.Need("storage/back").SetActive(shown);
    owner.Need<Button>("discardstore").pressable = shown;
    ShowStorage();
    ArmyMenu::The()->ShowChoice();
}

void CreatureStorage::ShowStorage() {
    selected.Clear();
    if (!IsOpen()) return;
    const size_t places = std::max<size_t>(Army::mostStored, Puntos.creatures.storedins.size());
    ShowCreatures(owner.Need<List>("storePanel/stunits"), Puntos.creatures.storedins, places,
                  [this](const auto& creature) {
                      SoundFxs::MenuClick();
                      selected.Press(creature);
                      ArmyMenu::The()->ShowChoice();
                  });
    ShowPlacesLocked();
}

void CreatureStorage::ShowChoice() {
    if (IsOpen()) ShowChosen(owner.Need<List>("storePanel/stunits"), Puntos.creatures.storedins, selected);
}

// --- Places ---

void CreatureStorage::ShowPlacesLocked() {
    const int next = Unlocked();
    int number = 0;
    for (Object* place : owner.Need<List>("storePanel/stunits").Entries()) {
        Object& lock = place->Need("lock");
        const bool forSale = number == next;
        lock.SetActive(number++ >= next);
        lock.Get<Button>()->pressable = forSale;
        lock.Need("price").SetActive(forSale);
        if (!forSale) continue;
        lock.Need<Label>("price/gems").SetText(std::to_string(PriceOfPlace(Puntos.creatures.storeplaces + 1)));
        lock.Get<Button>()->pressed = [this] { Unlock(); };
    }
}

void CreatureStorage::Unlock() {
    SoundFxs::MenuClick();
    const int place = Puntos.creatures.storeplaces + 1, price = PriceOfPlace(place);
    if (Puntos.stock.gems < price) return Alerts::ShowAlert(Lang::nogems);
    const Till::Deal purchase{
        .price = {{&Puntos.stock.gems, price}},
        .possible = [place](auto&) { return Puntos.creatures.storeplaces + 1 == place; },
        .give =
            [this] {
                ++Puntos.creatures.storeplaces;
                Outbox::Save(Writer::StorePlaces);
                ShowPlacesLocked();
            },
    };
    const std::string text = Fill(Lang::purchaseunlock, {{"$num", price}});
    const auto buy = [purchase] { return Till::Close(purchase); };
    owner.Need<Question>("unlockpanel").Ask({.text = text, .gems = price, .confirm = buy});
}
