#include "army/army_menu.h"

#include "army/army.h"
#include "army/creature_card.h"
#include "army/creature_storage.h"
#include "army/fusion.h"
#include "economy/till.h"
#include "interface/alerts.h"
#include "interface/game_window.h"
#include "interface/menus.h"
#include "interface/question.h"
#include "interface/sound_fxs.h"
#include "persistence/outbox.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "platform/widgets/list.h"
#include "state/creatures.h"
#include "state/garden.h"
#include "state/species.h"
#include "texts/army.h"
#include "texts/lang.h"
#include "texts/limits.h"

static const Behaviour known("ArmyMenu", Behaviour::Adds<ArmyMenu>);

namespace {

Choice<DefInsect>& Stored() { return CreatureStorage::The()->selected; }

/// What the store button would do.
const char* StoreSign(size_t inArmy, size_t stored) {
    if (inArmy == 1) return stored ? "icon/swap" : "icon/store";
    return inArmy == 0 && stored ? "icon/take_out" : "icon/store_none";
}

constexpr int goldenFlower = 10;

/// A single record, whose `duration` is the number of flowers; null if there are none.
std::shared_ptr<Flower> GoldenFlowers() {
    const auto found =
        std::ranges::find(Puntos.garden.flowerinv, goldenFlower, [](const auto& each) { return each->type; });
    return found == Puntos.garden.flowerinv.end() ? nullptr : *found;
}

bool Refuse(Text why) {
    Alerts::ShowAlert(why);
    return false;
}

}  // namespace

void ArmyMenu::Created() {
    auto& window = owner.Need<GameWindow>("");
    window.opened = [] {
        Menus::UpdateResources();
        CheckBonusGolden();
        ShowArmy();
    };
    window.closed = [this] {
        selected.Clear();
        CloseStoragefromMenuScript();
    };
    owner.Need<Button>("fuse1").pressed = [this] {
        owner.Need<Fusion>("fusePanel").FuseBT(selected.At(0), selected.At(1));
    };
    owner.Need<Button>("store").pressed = [this] { StoreBT(); };
    owner.Need<Button>("fbonusbt").pressed = [this] { GoldenBT(); };
    owner.Need<Button>("discard").pressed = [this] { DiscardBT(); };
    owner.Need<Button>("discardstore").pressed = [this] { DiscardStore(); };
    owner.Need<Button>("storage").pressed = [] { CreatureStorage::The()->PressStorage(); };
}

// --- What is seen ---

void ArmyMenu::ShowArmy() {
    if (!The() || !The()->owner.InScene()) return;  // it is drawn when it opens
    The()->selected.Clear();
    ShowCreatures(The()->owner.Need<List>("units"), Puntos.creatures.creatures, Army::places,
                  [](const auto& creature) { The()->PressingButton(creature); });
    CreatureStorage::The()->ShowStorage();
    The()->ShowChoice();
}

void ArmyMenu::ShowChoice() {
    ShowChosen(owner.Need<List>("units"), Puntos.creatures.creatures, selected);
    CreatureStorage::The()->ShowChoice();
    owner.Need<Image>("store/storeimg").Show(StoreSign(selected.Count(), Stored().Count()));
    owner.Need<Widget>("store").StandFor(WhichOf(selected.Only()) + ' ' + WhichOf(Stored().Only()));
}

void ArmyMenu::PressingButton(const std::shared_ptr<DefInsect>& creature) {
    SoundFxs::MenuClick();
    if (!selected.Press(creature)) Alerts::ShowAlert(Lang::canonly2);
    ShowChoice();
}

void ArmyMenu::CloseStoragefromMenuScript() {
    if (CreatureStorage* storage = CreatureStorage::The()) storage->Open(false);
}

// --- To the storage, out of it, or both ---

void ArmyMenu::StoreBT() {
    SoundFxs::MenuClick();
    const Army::Creature ours = selected.Only(), stored = Stored().Only();
    if (selected.Count() > 1) return Alerts::ShowAlert(Lang::selectone);
    if (!ours && !stored) return Alerts::ShowAlert(Lang::atleastone);
    const auto move = [ours, stored] {
        if (ours && stored) {
            Army::Swap(ours, stored);
        } else {
            ours ? Army::Store(ours) : Army::TakeOut(stored);
        }
    };
    Till::Close({.possible = [=, this](auto&) { return HasRoom(ours, stored); }, .give = move});
}

bool ArmyMenu::HasRoom(const Army::Creature& ours, const Army::Creature& stored) {
    if (ours && stored) return true;
    if (ours) return Army::StorageHasRoom() || Refuse(Lang::storagefull);
    if (Army::HasRoom()) return true;
    if (Stored().Has(stored)) Stored().Clear();
    ShowChoice();
    return Refuse(Lang::armyfull);
}

// --- Gold ---

void ArmyMenu::CheckBonusGolden() {
    if (!The()) return;
    const auto flowers = GoldenFlowers();
    auto& button = The()->owner.Need<Button>("fbonusbt");
    button.pressable = bool(flowers);
    button.owner.Need<Image>("flower").Show(flowers ? "icon/goldenrod" : "icon/goldenrod_off");
    button.owner.Need<Label>("num").SetText(flowers ? std::to_string(flowers->duration) : "");
}

void ArmyMenu::GoldenBT() {
    SoundFxs::MenuClick();
    const auto flowers = GoldenFlowers();
    if (!flowers) return CheckBonusGolden();
    const size_t chosen = selected.Count() + Stored().Count();
    if (chosen != 1) return Alerts::ShowAlert(chosen ? Lang::selectone : Lang::atleastone);
    const Army::Creature creature = selected.Count() ? selected.Only() : Stored().Only();
    const Species* species = FindSpecies(creature->type);
    const bool plain = creature->stars <= 1 && !creature->skin;
    if (!species || !species->TurnsGolden() || !plain) return Alerts::ShowAlert(Lang::cantgolden);
    creature->skin = 1;
    if (--flowers->duration < 1) std::erase(Puntos.garden.flowerinv, flowers);
    Army::Changed();
    Outbox::Save(Writer::Garden);
    Alerts::ShowAlert(Lang::convertedgolden);
    CheckBonusGolden();
}

// --- Discarding ---

void ArmyMenu::DiscardBT() {
    SoundFxs::MenuClick();
    if (selected.Count() > 1) return Alerts::ShowAlert(Lang::selectone);
    Discard(selected.Only());
}

void ArmyMenu::DiscardStore() {
    SoundFxs::MenuClick();
    Discard(Stored().Only());
}

void ArmyMenu::Discard(const std::shared_ptr<DefInsect>& creature) {
    if (!creature) return Alerts::ShowAlert(Lang::selectany);
    auto& question = owner.Need<Question>("confirmpanel");
    ShowCreature(question.owner.Need("card/creature"), *creature);
    question.Ask({.text = Lang::discardconfirm, .confirm = [creature] {
                      Army::Release(creature);
                      return true;
                  }});
}
