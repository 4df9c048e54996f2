#include "interface/rename_panel.h"

#include "clans/clan_start.h"
#include "economy/till.h"
#include "interface/alerts.h"
#include "interface/game_window.h"
#include "interface/menus.h"
#include "interface/name_entry.h"
#include "interface/sound_fxs.h"
#include "persistence/account.h"
#include "persistence/save_data.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/label.h"
#include "state/account.h"
#include "state/stocks.h"
#include "texts/lang.h"
#include "texts/names.h"
#include "texts/shortages.h"

static const Behaviour known("RenamePanel", Behaviour::Adds<RenamePanel>);

namespace {

constexpr Goods price{&Puntos.stock.gems, 650};

Answer<Names::Verdict> Buy(std::string name) {
    const Names::Verdict claimed = co_await ColonyAccount::ClaimName(name);
    if (!claimed.good) co_return claimed;
    if (!Till::Pay({&price, 1})) {  // the gems were spent meanwhile
        ColonyAccount::ReleaseName(name);
        co_return Names::Verdict{false, Lang::notenoughgems};
    }
    ColonyAccount::MoveToName(name);
    ClanStart::TellName();
    SaveData::SaveResForced();
    co_return claimed;
}

}  // namespace

void RenamePanel::Created() {
    nickpanel = owner.Need<GameWindow>("nickpanel");
    entry = owner.Need<NameEntry>("nickpanel/entry");
    for (const char* label : {"goods/namechange/price/gems", "nickpanel/entry/confirmnickbt/price"}) {
        owner.Need<Label>(label).SetText(std::to_string(price.amount));
    }
    owner.Need<Button>("goods/namechange").pressed = [this] { OpenNickPanel(); };
    entry->take = Buy;
    entry->taken = [this] {
        Menus::UpdateResources();
        Alerts::ShowAlert(Lang::namechanged);
        CancelNickPanel();
    };
}

void RenamePanel::OpenNickPanel() {
    SoundFxs::MenuClick();
    if (Puntos.stock.gems < price.amount) return Alerts::ShowAlert(Lang::notenoughgems);
    owner.Need<Label>("nickpanel/nicktx").SetText(Puntos.account.nickname);
    nickpanel->Open();
    entry->Clear();
}

void RenamePanel::CancelNickPanel() { nickpanel->Close(); }
