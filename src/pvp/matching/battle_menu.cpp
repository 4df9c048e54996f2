#include "pvp/matching/battle_menu.h"

#include "interface/alerts.h"
#include "interface/game_window.h"
#include "interface/question.h"
#include "interface/sound_fxs.h"
#include "interface/tabs.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/label.h"
#include "pvp/matching/find_opponent.h"
#include "state/account.h"
#include "state/raid.h"
#include "texts/lang.h"
#include "texts/raids.h"

static const Behaviour known("BattleMenu", Behaviour::Adds<BattleMenu>);

void BattleMenu::Created() {
    owner.Need<Button>("atkcanvas/botbt").pressed = [this] { BotPanel(); };
    owner.Need<Button>("atkcanvas/tokens").pressed = [this] { ClickPhero(); };
    // When it closes, not when it opens: otherwise the defence tab would show for a moment, which counts as a visit.
    owner.Need<GameWindow>("").closed = [this] {
        owner.Need<Tabs>("").Show("atk");
        FindOpponent::The()->CallOff();
    };
}

void BattleMenu::Enabled() {
    owner.Need<Label>("atkcanvas/tokens/ammount").SetText(std::to_string(Puntos.raid.pherobdaily));
    FindOpponent::The()->ShowOwnRating();
}

void BattleMenu::ClickPhero() {
    SoundFxs::MenuClick();
    Alerts::ShowAlert(Lang::bpherotext);
}

// --- Dr.Quorril ---

void BattleMenu::BotPanel() {
    SoundFxs::MenuClick();
    if (!FindOpponent::HasSoldiers() || FindOpponent::The()->loadingbattle) return;
    owner.Need<Question>("botpanel").Ask({.text = Puntos.account.nickname + " vs. Dr.Quorril", .confirm = [this] {
                                              return ClickBot();
                                          }});
}

Answer<bool> BattleMenu::ClickBot() {
    if (!FindOpponent::HasToken()) co_return false;
    const bool may = co_await FindOpponent::The()->MayBegin();
    if (!may) co_return false;
    Puntos.raid.botbattle = true;
    FindOpponent::The()->SetOut();
    co_return true;
}
