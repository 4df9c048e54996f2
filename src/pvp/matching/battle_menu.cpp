#include "pvp/matching/battle_menu.h"

#include "platform/stage/layout.h"
#include "platform/stage/stage.h"

static const Behaviour known("BattleMenu", Behaviour::Adds<BattleMenu>);

void BattleMenu::BotPanel() { Unbuilt("raids: Dr.Quorril's colony"); }
void BattleMenu::CancelBot() { Unbuilt("raids: Dr.Quorril's colony"); }
void BattleMenu::ClickBot() { Unbuilt("raids: Dr.Quorril's colony"); }
void BattleMenu::ClickPhero() { Unbuilt("raids: the battle window"); }
