#include "clans/clan_change.h"

#include "interface/alerts.h"
#include "persistence/online.h"
#include "texts/clans.h"
#include "texts/lang.h"

Answer<bool> ClanChange::Make(std::vector<DataNode> places, Database::Decide decide) {
    const bool online = co_await Online::Check();
    if (!online) co_return false;
    const auto agreed = Database::Agree(std::move(places), std::move(decide));
    const Ended ended = co_await agreed;
    if (ended.how == Ended::Refused) Alerts::ShowAlert(Lang::nopermission);
    co_return bool(ended);
}
