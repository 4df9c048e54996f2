#include "clans/clan_info.h"

#include "clans/banner.h"
#include "clans/clan_chat.h"
#include "clans/clan_mirror.h"
#include "clans/clan_places.h"
#include "clans/clan_question.h"
#include "clans/clan_start.h"
#include "clans/gifts.h"
#include "interface/alerts.h"
#include "persistence/online.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "platform/widgets/text_field.h"
#include "state/account.h"
#include "state/clan.h"
#include "texts/clans.h"
#include "texts/common.h"
#include "texts/lang.h"
#include "texts/typed.h"

static const Behaviour known("ClanInfo", Behaviour::Adds<ClanInfo>);

namespace {

// The last record is what gives the player the right to write the others, so it must be removed last.
std::vector<Put> Leaving() {
    std::vector<Put> puts = ClanChat::Telling({ClanNews::Left, Puntos.account.nickname});
    puts.insert(puts.end(), {{ClanPlaces::Notices() / "hasclan", 0},
                             {ClanPlaces::Clan() / "Dons" / Puntos.account.fbid, {}},
                             {ClanPlaces::Member(), {}}});
    return puts;
}
std::vector<Put> Ending() {
    return {{ClanPlaces::Notices() / "hasclan", 0},
            {ClanPlaces::Name(Puntos.clan.clanname), {}},
            {ClanPlaces::Public(), {}},
            {ClanPlaces::Clan(), {}}};
}

}  // namespace

void ClanInfo::Created() {
    owner.Need<TextField>("about/bodytx").finished = [this](const std::string& text) { FinishEditBodytx(text); };
    owner.Need<Button>("about/leavebt").pressed = [this] { ClickLeave(); };
}

void ClanInfo::Show() {
    const ClanMirror& clan = *ClanMirror::The();
    const auto write = [this](const char* label, const std::string& text) { owner.Need<Label>(label).SetText(text); };
    ClanBanner::Read(clan.Upds()).Show(owner.Need("about/banner"));
    write("about/clannametx", Puntos.clan.clanname);
    write("about/clanlvtx", Join({Lang::level, clan.Level()}));
    write("about/clanscoretx", std::to_string(clan.Score()));
    write("about/reqqctx", std::to_string(clan.terms.qc));
    write("about/reqelotx", std::to_string(clan.terms.elo));
    write("clanmemberstx", Join({Puntos.clan.clmembers.size(), "/", clan.Places()}));
    owner.Need<Image>("about/memimg").Show(clan.terms.byRequest ? "icon/join_request" : "icon/join_free");
    auto& field = owner.Need<TextField>("about/bodytx");
    if (!field.Editing()) {
        field.SetText(clan.Upds()["Info"].Text());
        news = field.Text();
    }
    const ClanRank* rank = ClanRank::Find(Puntos.clan.clanrank);
    field.pressable = rank && rank->officer;
    owner.Need<Button>("about/cleditbt").pressable = Puntos.clan.clanrank == ClanRank::Queen;
}

Handler ClanInfo::FinishEditBodytx(std::string text) {
    ClanMirror& clan = *ClanMirror::The();
    if (text == news) co_return clan.Touch();  // shows what another officer may have written meanwhile
    const Data before = clan.Upds()["Info"], now = FilterWords(text);
    clan.Foresee("Info", now);
    if (now == before) co_return;
    const auto written = (ClanPlaces::Clan() / "Upds" / "Info").SetAndWait(now);
    const Ended ended = co_await written;
    if (ended.how == Ended::Refused) clan.Foresee("Info", before);
}

// --- Leaving the clan ---

void ClanInfo::ClickLeave() {
    const bool ends = Puntos.clan.clanrank == ClanRank::Queen;
    if (ends && Puntos.clan.clmembers.size() > 1) return Alerts::ShowAlert(Lang::cantdisband);
    const auto about = ends ? ClanQuestion::Disband : ClanQuestion::Leave;
    const auto leave = [this, ends] { return Leave(ends); };
    ClanQuestion::The()->Ask(about, "", leave, Gifts::LostByLeaving);
}

// A waiting gift would be deleted with the player's record, so it is collected first, even if it comes at the last
// moment.
Answer<bool> ClanInfo::Leave(bool ends) {
    constexpr int tries = 3;  // leaving fails if another chat message has the same time as the farewell
    const bool online = co_await Online::Check();
    if (!online) co_return false;
    for (int i = 0; i < tries && Puntos.clan.hasclan; ++i) {
        const Answer<bool> collected = Gifts::Collect(true);
        const bool settled = co_await collected;
        if (!settled) co_return false;
        const auto puts = ends ? Ending() : Leaving();
        const auto agreed = Database::Agree({ClanPlaces::Member() / "don"}, [puts](const std::vector<Data>& now) {
            return now[0].Exists() ? std::vector<Put>() : puts;
        });
        const Answer<Ended> left = ClanStart::The()->Leave(agreed);
        const Ended ended = co_await left;
        if (ended) co_return true;
        if (ended.how == Ended::Failed) co_return false;
    }
    // Meanwhile another member has joined the queen's clan, or the player has become its queen.
    if (Puntos.clan.hasclan) Alerts::ShowAlert(Lang::cantdisband);
    co_return false;
}
