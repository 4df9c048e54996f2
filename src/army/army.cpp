/*
 * Moves the player's creatures between two lists in Puntos.creatures: `creatures`, the army, and
 * `storedins`, the storage. Store, TakeOut, Swap and Release check everything before they touch a
 * list, so a refused call leaves both as they were, and a successful one ends in Changed, which
 * saves and redraws. Welcome leads through a deal at the Till to Join.
 */
#include "army/army.h"

#include "army/army_menu.h"
#include "economy/till.h"
#include "interface/alerts.h"
#include "persistence/raid_record.h"
#include "persistence/save_data.h"
#include "pvp/defence/battle_defense_menu.h"
#include "state/creatures.h"
#include "state/list_of.h"
#include "state/species.h"
#include "texts/lang.h"
#include "texts/limits.h"

namespace {

using Creatures = ListOf<DefInsect>;

// Compares the pointers, not the creatures, so two of the same kind and strength stay distinct.
// Null is in no list.
bool Holds(const Creatures& list, const Army::Creature& creature) {
    return creature && std::ranges::find(list, creature) != list.end();
}

/// Those behind it move up.
void Move(Army::Creature creature, Creatures& from, Creatures& to) {
    // `creature` is a copy on purpose: the caller may hand in a reference to the entry in `from`,
    // which this erases.
    std::erase(from, creature);
    to.push_back(std::move(creature));
}

}  // namespace

void Army::Join(const DefInsect& creature) {
    // Decided before the list grows: the twelfth creature still joins the army, the thirteenth is
    // stored. The raid record is saved just when the army itself has grown.
    const bool full = Puntos.creatures.creatures.size() >= places;
    (full ? Puntos.creatures.storedins : Puntos.creatures.creatures).push_back(std::make_shared<DefInsect>(creature));
    Changed();
    if (!full) RaidRecord::Save();
}

Answer<bool> Army::Welcome(const DefInsect& creature, std::function<bool()> earned, std::function<void()> pay) {
    // Asked here at once, so that a hopeless deal is never started, and handed to the deal to be
    // asked again. It shows the reason itself, except when the creature is no longer earned.
    const auto possible = [earned = std::move(earned)](auto&) {
        if (!earned()) return false;
        const bool tames = Puntos.creatures.tamingspecies > 0, full = !HasPlace();
        if (tames) {
            Alerts::ShowAlert(Lang::slavefull);
        } else if (full) {
            Alerts::ShowAlertFull();
        }
        return !tames && !full;
    };
    const auto give = [creature, pay = std::move(pay)] {
        // The type must be one that FindSpecies knows, since the result is used unchecked.
        const Species& species = *FindSpecies(creature.type);
        pay();
        Join(creature);
        Alerts::ShowAlertWindow(Alerts::Outcome, species.added, species.Icon());
    };
    Till::Deal deal{.possible = possible, .give = give};
    if (!possible(deal)) return false;
    return Till::Close(std::move(deal));
}

bool Army::Store(const Creature& creature) {
    if (!Has(creature) || !StorageHasRoom()) return false;
    Move(creature, Puntos.creatures.creatures, Puntos.creatures.storedins);
    Changed();
    return true;
}

bool Army::TakeOut(const Creature& creature) {
    if (!Stores(creature) || !HasRoom()) return false;
    Move(creature, Puntos.creatures.storedins, Puntos.creatures.creatures);
    Changed();
    return true;
}

bool Army::Swap(const Creature& inArmy, const Creature& stored) {
    if (!Has(inArmy) || !Stores(stored)) return false;
    // Each goes to the end of the other list, not to the other's place. The storage may be one
    // over its limit in between, but both sizes end as they began.
    Move(inArmy, Puntos.creatures.creatures, Puntos.creatures.storedins);
    Move(stored, Puntos.creatures.storedins, Puntos.creatures.creatures);
    Changed();
    return true;
}

bool Army::Release(const Creature& creature) {
    if (!Has(creature) && !Stores(creature)) return false;
    std::erase(Puntos.creatures.creatures, creature);
    std::erase(Puntos.creatures.storedins, creature);
    Changed();
    return true;
}

void Army::Changed() {
    SaveData::SaveArmy();
    // The defence menu may not exist at the moment; the army menu is told in any case.
    if (auto* defence = BattleDefenseMenu::The()) defence->RefreshArmy();
    ArmyMenu::ShowArmy();
}

bool Army::HasRoom() {
    // With 11 in the army and one being tamed, 11 + 1 is not below 12, so nothing can be taken
    // out.
    return Puntos.creatures.creatures.size() + (Puntos.creatures.tamingspecies > 0 ? 1 : 0) < places;
}
// Signed, and "less than" rather than "not equal", because Join can fill the storage beyond its
// limit.
bool Army::StorageHasRoom() { return std::ssize(Puntos.creatures.storedins) < Puntos.creatures.storeplaces; }
bool Army::HasPlace() { return Puntos.creatures.creatures.size() < places || StorageHasRoom(); }
bool Army::Has(const Creature& creature) { return Holds(Puntos.creatures.creatures, creature); }
bool Army::Stores(const Creature& creature) { return Holds(Puntos.creatures.storedins, creature); }
