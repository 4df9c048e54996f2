#include "clans/clan_window.h"

#include "clans/clan_mirror.h"
#include "clans/founding.h"
#include "clans/requests.h"
#include "interface/game_window.h"
#include "interface/tabs.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "platform/widgets/button.h"
#include "platform/widgets/label.h"
#include "pvp/matching/find_opponent.h"
#include "state/clan.h"

static const Behaviour known("ClanWindow", Behaviour::Adds<ClanWindow>);

void ClanWindow::Created() {
    const bool on = Puntos.clan.clanon == 1 && Puntos.clan.clanban != 1;
    for (const char* tab : {"clantab", "chattab", "searchtab", "updtab"}) owner.Need(tab).SetActive(on);
    owner.Need<Button>("clanpanel/noclanpanel/founds/create").pressed = [this] {
        owner.Need<Founding>("createpanel").ClickCreate();
    };
    owner.Need<Button>("clanpanel/yesclanpanel/about/reqbt").pressed = [this] {
        owner.Need<RequestPanel>("reqpanel").ClickReqBT();
    };
    owner.Need<Button>("clanpanel/yesclanpanel/about/invitebt").pressed = [this] {
        owner.Need<InvitePanel>("invitepanel").ClickInvite();
    };
    // A raid against a clan mate may be about to begin.
    owner.Need<GameWindow>("").closed = [] { FindOpponent::The()->CallOff(); };
}

void ClanWindow::Mark(std::initializer_list<const char*> names, bool on) {
    for (const char* name : names) {
        if (const Object* mark = Stage::FindAlsoInactive(name)) mark->Need<Label>("").SetText(on ? "!" : "");
    }
}

void ClanWindow::Show() {
    const auto before = std::exchange(in, ClanMirror::The()->Loaded());
    if (in != before) {
        // Windows over the pages were opened for the clan that the player was in, or while they had none.
        for (const Object* child : owner.Children()) {
            if (auto* window = child->Get<GameWindow>()) window->Close();
        }
        auto& tabs = owner.Need<Tabs>("");
        if (!in && !tabs.Shows("coop")) tabs.Show("clan");
    }
    for (const char* view : {"clanpanel/yesclanpanel", "chatpanel/chatyesclan"}) owner.Need(view).SetActive(in);
    for (const char* view : {"clanpanel/noclanpanel", "chatpanel/chatnoclan"}) owner.Need(view).SetActive(!in);
    owner.Need<Button>("updtab").pressable = in;
}
