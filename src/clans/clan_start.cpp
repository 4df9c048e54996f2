#include "clans/clan_start.h"

#include "clans/clan_chat.h"
#include "clans/clan_mirror.h"
#include "clans/clan_places.h"
#include "coop/lobby/lobby.h"
#include "interface/alerts.h"
#include "persistence/home_map_calls.h"
#include "persistence/online.h"
#include "persistence/outbox.h"
#include "persistence/save_data.h"
#include "platform/services/server_time.h"
#include "platform/stage/layout.h"
#include "platform/stage/stage.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/clan.h"
#include "state/leagues.h"
#include "texts/clans.h"
#include "texts/lang.h"

static const Behaviour known("ClanStart", Behaviour::Adds<ClanStart>);

namespace {

// --- Whether the player is shown as online ---

void StillOnline() {
    const int64_t now = ServerTime::Seconds();
    (ClanPlaces::Member() / "last").Set(now);
    (ClanPlaces::Clan() / "Online" / Puntos.account.fbid).Set(now);
}

void Logout() {
    (ClanPlaces::Member() / "last").Set(ServerTime::Seconds());
    ClanChat::Tell({ClanNews::WentOff, Puntos.account.nickname}, ClanChat::OnlyLive);
    (ClanPlaces::Clan() / "Online" / Puntos.account.fbid).Remove();
}

}  // namespace

void ClanStart::Created() {
    homeMap.clanStillOnline = StillOnline;
    homeMap.clanLogout = Logout;
}

// --- Loading the clan ---

// The clan is read in parts: the whole record may be larger than any answer of the server. Its chat is read by day.
Handler ClanStart::Init() {
    if (!Puntos.clan.hasclan) {
        Puntos.clan.loadedclaninfo = true;
        co_return ClanMirror::The()->End();
    }
    Online::SaveSrvTime();
    const std::string name = Puntos.clan.clanname;
    const DataNode notices = ClanPlaces::Notices() / "kicked", clan = ClanPlaces::Clan();
    const auto askedNotices = notices.Read(), askedMember = ClanPlaces::Member().Read();
    const auto askedUpds = (clan / "Upds").Read(), askedQc = (clan / "MinQC").Read(),
               askedElo = (clan / "MinElo").Read(), askedAny = (clan / "Any").Read();
    const Reading noticed = co_await askedNotices, member = co_await askedMember;
    if (!noticed || !member || Puntos.clan.clanname != name) co_return;
    const bool kicked = noticed.value[name].Exists();
    if (noticed.value.Exists()) notices.Remove();
    if (kicked) co_return BeWithout(Lang::kickedclan);
    if (!member.value["rank"].Exists()) co_return BeWithout(Lang::invalidclan);
    const Reading upds = co_await askedUpds, qc = co_await askedQc, elo = co_await askedElo, any = co_await askedAny;
    const bool stillThere = Puntos.clan.hasclan && Puntos.clan.clanname == name;
    if (stillThere && upds && qc && elo && any) Load(member.value, upds.value, qc.value, elo.value, any.value);
}

void ClanStart::Load(const Data& member, const Data& upds, const Data& qc, const Data& elo, const Data& any) {
    if (!std::exchange(Puntos.clan.clanfirstlog, true)) {
        ClanChat::Tell({ClanNews::CameOn, Puntos.account.nickname}, ClanChat::OnlyLive);
        Outbox::Save(Writer::ClanDons | Writer::ClanAsk);
    }
    const DataNode me = ClanPlaces::Member();
    (me / "elo").Set(Puntos.leagues.elorating);
    (me / "qc").Set(Puntos.chambers[Chamber::Queen].level);
    StillOnline();
    (ClanPlaces::Notices() / "reqaccepted").Remove();

    const int rank = static_cast<int>(member["rank"].Whole().value_or(Puntos.clan.clanrank));
    const std::string& colour = member["col"].Text();
    if (rank != Puntos.clan.clanrank || colour != Puntos.clan.clancolor) {
        Puntos.clan.clanrank = rank;
        Puntos.clan.clancolor = colour;
        SaveData::SaveClanInfo(true, Puntos.clan.clanname, rank, colour);
    }
    TellName();
    const auto asks = [](const Data& value, int lowest, int highest) {
        return static_cast<int>(std::clamp<int64_t>(value.Whole().value_or(lowest), lowest, highest));
    };
    ClanMirror::The()->Begin(upds, {.qc = asks(qc, 1, ClanLimits::highestChamber),
                                    .elo = asks(elo, ClanLimits::lowestElo, ClanLimits::highestElo),
                                    .byRequest = asks(any, 0, 1) == 1});
    Lobby::The()->HearClan();
}

void ClanStart::TellName() {
    if (!Puntos.clan.hasclan) return;
    (ClanPlaces::Member() / "nick").Set(Puntos.account.nickname);
    if (Puntos.clan.clanrank == ClanRank::Queen) (ClanPlaces::Public() / "Lead").Set(Puntos.account.nickname);
    ClanMember* me = ClanMirror::Find(Puntos.account.fbid);
    if (!me) return;
    me->nick = Puntos.account.nickname;
    ClanMirror::The()->Touch();
}

// --- Leaving the clan ---

Answer<Ended> ClanStart::Leave(Answer<Ended> agreed) {
    leftclan = true;
    const Ended ended = co_await agreed;
    if (!ended) leftclan = false;
    co_return ended;
}

void ClanStart::Gone() {
    (ClanPlaces::Notices() / "kicked").Remove();
    (ClanPlaces::Notices() / "reqaccepted").Remove();
    recentlyleft = true;
    BeWithout(std::exchange(leftclan, false) ? Lang::leftclan : Lang::kickedclan);
}

void ClanStart::BeWithout(Text why) {
    if (why == Lang::kickedclan && !std::ranges::count(Puntos.clan.clanskicked, Puntos.clan.clanname)) {
        Puntos.clan.clanskicked.push_back(Puntos.clan.clanname);
    }
    Puntos.clan.hasclan = false;
    Puntos.clan.loadedclaninfo = true;
    SaveData::SaveClanInfo(false);
    (ClanPlaces::Notices() / "hasclan").Set(0);
    (ClanPlaces::Clan() / "Online" / Puntos.account.fbid).Remove();
    ClanMirror::The()->End();
    Lobby::The()->HearClan();
    ShowMessage(why);
}

void ClanStart::ShowMessage(const std::string& message) {
    if (The()) The()->Start(The()->Show(message));
}

Routine ClanStart::Show(std::string message) {
    while (Stage::Find("loadingpanel")) co_await NextFrame();
    Alerts::ShowAlert(message);
}
