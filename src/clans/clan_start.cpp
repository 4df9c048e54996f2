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

// --- What the clan knows of the player ---

void TellColony() {
    const int elo = Puntos.leagues.elorating, qc = Puntos.chambers[Chamber::Queen].level;
    ClanMember* known = ClanMirror::Find(Puntos.account.fbid);
    if (known && known->elo == elo && known->qc == qc) return;
    (ClanPlaces::Member() / "elo").Set(elo);
    (ClanPlaces::Member() / "qc").Set(qc);
    if (!known) return;
    known->elo = elo;
    known->qc = qc;
    if (ClanMirror::The()) ClanMirror::The()->Touch();
}

/// Also called in raids and rooms, where there is no ClanMirror.
void StillOnline() {
    const int64_t now = ServerTime::Seconds();
    (ClanPlaces::Member() / "last").Set(now);
    (ClanPlaces::Clan() / "Online" / Puntos.account.fbid).Set(now);
    TellColony();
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
    const auto askedUpds = (clan / "Upds").Read();
    std::vector<std::pair<const char*, Answer<Reading>>> askedTerms;
    for (const char* key : ClanMirror::Terms::keys) askedTerms.emplace_back(key, (clan / key).Read());
    const Reading noticed = co_await askedNotices, member = co_await askedMember;
    if (!noticed || !member || Puntos.clan.clanname != name) co_return;
    const bool kicked = noticed.value[name].Exists();
    if (noticed.value.Exists()) notices.Remove();
    if (kicked) co_return BeWithout(Lang::kickedclan);
    if (!member.value["rank"].Exists()) co_return BeWithout(Lang::invalidclan);
    const Reading upds = co_await askedUpds;
    bool read{upds};
    ClanMirror::Terms terms;
    for (const auto& [key, answer] : askedTerms) {
        const Reading term = co_await answer;
        read = read && term;
        terms.Take(key, term.value);
    }
    if (!read || !Puntos.clan.hasclan || Puntos.clan.clanname != name) co_return;
    ComeOn(member.value);
    ClanMirror::The()->Begin(upds.value, terms);
    Lobby::The()->HearClan();
}

void ClanStart::ComeOn(const Data& member) {
    if (!std::exchange(Puntos.clan.clanfirstlog, true)) {
        ClanChat::Tell({ClanNews::CameOn, Puntos.account.nickname}, ClanChat::OnlyLive);
        Outbox::Save(Writer::ClanDons | Writer::ClanAsk);
    }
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
