#include "army/army_menu.h"

#include "persistence/save_data.h"
#include "platform/stage/stage.h"
#include "state/puntos.h"

namespace {

constexpr size_t armyPlaces = 12;

bool ArmyFull() { return Puntos.creatures.size() >= armyPlaces; }

void ShowArmy() { Unbuilt("army: the list of creatures"); }

}  // namespace

bool ArmyMenu::HasPlace() { return !ArmyFull() || static_cast<int>(Puntos.storedins.size()) < Puntos.storeplaces; }

void ArmyMenu::Join(const DefInsect& creature) {
    if (ArmyFull()) return StorefromCapture(creature);
    Puntos.creatures.push_back(std::make_shared<DefInsect>(creature));
    SaveData::SaveArmy();
    SaveData::SavePVPData();
    ShowArmy();
}

void ArmyMenu::StorefromCapture(const DefInsect& creature) {
    Puntos.storedins.push_back(std::make_shared<DefInsect>(creature));
    SaveData::SaveArmy();
    ShowArmy();
}
