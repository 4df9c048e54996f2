#include "interface/load_text.h"

#include "colony/jobs_panel.h"
#include "homemap/move_player.h"
#include "homemap/selection.h"
#include "interface/colony_menu.h"
#include "interface/menus.h"
#include "interface/touch_menu.h"
#include "platform/stage/object.h"
#include "platform/widgets/label.h"
#include "startup/tutorial.h"
#include "units/army_command.h"

/// While the ant carries something or leads an army, the touch menu shows that, so it is written anew. If the ant only
/// touches something, closing the menu is enough: it opens again by itself.
static void RenameTouched() {
    const MovePlayer* player = MovePlayer::The();
    TouchMenu* menu = TouchMenu::The();
    if (!player || !menu || !menu->Open()) return;
    if (const Object* piece = player->Carried()) {
        const Selection what = Selection::OfPiece(*piece);
        menu->Show(what.title, what.icon, TouchMenu::Drop);
    } else if (const ArmyCommand* army = ArmyCommand::The(); army && army->armymode) {
        army->rules.changed();
    } else if (player->Doing() != MovePlayer::Errand::Gathering) {
        menu->Hide();
    }
}

void LoadText::ChangeText() {
    Label::RefreshAll();
    // Texts with numbers in them.
    Menus::UpdateResources();
    if (ColonyMenu* menu = ColonyMenu::The()) menu->ShowChamber();
    if (JobsPanel* panel = JobsPanel::The()) panel->ReCheckMaxValues();
    if (Tutorial* guide = Tutorial::The()) guide->ChangeText();
    RenameTouched();
}
