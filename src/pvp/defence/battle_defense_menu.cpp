#include "pvp/defence/battle_defense_menu.h"

#include "platform/stage/layout.h"
#include "platform/stage/stage.h"

static const Behaviour known("BattleDefenseMenu", Behaviour::Adds<BattleDefenseMenu>);

void BattleDefenseMenu::RefreshArmy() { Unbuilt("raids: the defence tab"); }
void BattleDefenseMenu::LoadInitialData() { Unbuilt("raids: the defence tab"); }
void BattleDefenseMenu::AssignDefenders() { Unbuilt("raids: the defence tab"); }
void BattleDefenseMenu::ClearPos() { Unbuilt("raids: the defence tab"); }
