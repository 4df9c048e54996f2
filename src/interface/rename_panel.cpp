#include "interface/rename_panel.h"

#include "interface/alerts.h"
#include "interface/menus.h"
#include "interface/name_entry.h"
#include "interface/sound_fxs.h"
#include "persistence/account.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/label.h"
#include "state/puntos.h"
#include "texts/lang.h"

static const Behaviour known("RenamePanel", Behaviour::Adds<RenamePanel>);

void RenamePanel::Created() {
    nickpanel = owner.Need("nickpanel");
    entry = nickpanel->Need<NameEntry>("entry");
    for (const char* price : {"namechange/price/gems", "nickpanel/entry/confirmnickbt/price"}) {
        owner.Need<Label>(price).SetText(std::to_string(ColonyAccount::renamePrice));
    }
    owner.Need<Button>("namechange").pressed = [this] { OpenNickPanel(); };
    nickpanel->Need<Button>("close").pressed = [this] { CancelNickPanel(); };
    entry->take = ColonyAccount::Rename;
    entry->taken = [this] {
        Menus::UpdateResources();
        Alerts::ShowAlert(Lang.namechanged);
        CancelNickPanel();
    };
}

// The shop may be closed by another window that opens.
void RenamePanel::Disabled() { nickpanel->SetActive(false); }

void RenamePanel::OpenNickPanel() {
    SoundFxs::MenuClick();
    if (Puntos.gems < ColonyAccount::renamePrice) return Alerts::ShowAlert(Lang.notenoughgems);
    nickpanel->Need<Label>("nicktx").SetText(Puntos.nickname);
    nickpanel->SetActive(true);
    entry->Clear();
}

void RenamePanel::CancelNickPanel() { nickpanel->SetActive(false); }
