#include "coop/framework/coop_menus.h"

#include "coop/framework/coop_room.h"
#include "coop/framework/fight_course.h"
#include "interface/game_window.h"
#include "interface/sound_fxs.h"
#include "persistence/online.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "platform/widgets/list.h"
#include "state/coop.h"

static const Behaviour known("CoopMenus", Behaviour::Adds<CoopMenus>);

void CoopMenus::Created() {
    owner.Need<Button>("hidebt").pressed = [this] { ClickHide(); };
    owner.Need<Button>("hidedmgsbt").pressed = [this] { ClickHideDmgs(); };
    if (!SharedRoom::The()->Watches()) PrepareExit();
}

void CoopMenus::PrepareExit() {
    const bool leads = SharedRoom::The()->Leads();
    owner.Need<Label>("exitpanel/title").Say(leads ? "surrender" : "returnantill");
    owner.Need<Label>("exitpanel/returnconftx").Say(leads ? "suresurrender" : "areyousure");
    owner.Need<Button>("exitpanel/returnconfbt").pressed = [this] { ConfirmReturn(); };
    owner.Need<GameWindow>("exitpanel").opened = [this] { CloseChat(); };
}

void CoopMenus::ConfirmReturn() {
    SoundFxs::MenuClick();
    GameWindow::CloseAll();
    CoopRoom::The()->Return();
}

void CoopMenus::CloseChat() { owner.Need<GameWindow>("chatpanel").Close(); }

void CoopMenus::Frame() {
    owner.Need("hidedmgsbt").SetActive(FightCourse::The()->Fights());
    owner.Need<Label>("networkwarn").SetText(Online::WarningText());
}

void CoopMenus::ClickHide() {
    SoundFxs::MenuClick();
    names = !names;
    owner.Need<Button>("hidebt").Icon().Show(names ? "icon/names" : "icon/names_off");
    for (const Ref<Object>& tag : Puntos.coop.canvases) {
        if (tag) tag->SetActive(names);
    }
}

void CoopMenus::ClickHideDmgs() {
    SoundFxs::MenuClick();
    damages = !damages;
    for (const Object* row : owner.Need<List>("players").Entries()) row->Need("dmgbar").SetActive(damages);
}
