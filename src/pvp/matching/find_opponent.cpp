#include "pvp/matching/find_opponent.h"

#include "platform/stage/layout.h"
#include "platform/stage/stage.h"

static const Behaviour known("FindOpponent", Behaviour::Adds<FindOpponent>);

void FindOpponent::ShowAttackSolapa() { Unbuilt("raids: the attack tab"); }
void FindOpponent::CheckShield() { Unbuilt("raids: the own shield"); }
void FindOpponent::CancelPreviousShield() { Unbuilt("raids: the own shield"); }
void FindOpponent::ClickConfirmFind() { Unbuilt("raids: the search"); }
void FindOpponent::FindAndRemoveShield() { Unbuilt("raids: the search"); }
void FindOpponent::CancelFind() { Unbuilt("raids: the search"); }
void FindOpponent::TestDefense() { Unbuilt("raids: the test of the own defence"); }
void FindOpponent::FriendlyAtk(const std::string&) { Unbuilt("raids: a friendly raid"); }
