#include "interface/load_text.h"

#include "colony/behaviour_worker.h"
#include "interface/colony_menu.h"
#include "interface/menus.h"
#include "platform/widgets/label.h"

void LoadText::ChangeText() {
    Label::RefreshAll();
    // Texts with numbers in them.
    Menus::UpdateResources();
    if (ColonyMenu* menu = ColonyMenu::The()) menu->ShowChamber();
    if (BehaviourWorker* panel = BehaviourWorker::The()) panel->ReCheckMaxValues();
}
