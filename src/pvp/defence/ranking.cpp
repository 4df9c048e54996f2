#include "pvp/defence/ranking.h"

#include "platform/stage/layout.h"
#include "platform/stage/stage.h"

static const Behaviour known("Ranking", Behaviour::Adds<Ranking>);

void Ranking::ClickRanking() { Unbuilt("raids: the leaderboards"); }
