#include "coop/framework/coop_room.h"

#include <cmath>

#include <spdlog/fmt/fmt.h>

#include "coop/fighters/move_player_coop.h"
#include "coop/framework/fight_course.h"
#include "coop/framework/fight_sync.h"
#include "coop/framework/presence.h"
#include "coop/framework/ready_check.h"
#include "coop/framework/room_address.h"
#include "coop/framework/room_mates.h"
#include "coop/framework/room_record.h"
#include "coop/framework/room_results.h"
#include "coop/framework/room_rules.h"
#include "coop/framework/squads.h"
#include "coop/rooms/coop3_manager.h"
#include "persistence/online.h"
#include "persistence/save_data.h"
#include "platform/services/server_time.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "platform/stage/stage.h"
#include "platform/widgets/label.h"
#include "server/epoch.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/clan.h"
#include "state/coop.h"
#include "state/garden.h"
#include "state/raid.h"
#include "state/skins.h"
#include "texts/lang.h"
#include "units/landmarks.h"
#include "units/portals.h"
#include "units/steering.h"

static const Behaviour known("CoopRoom", Behaviour::Adds<CoopRoom>);

namespace {

constexpr int leader = 1;
constexpr float patience = 10;         // real seconds
constexpr size_t crowd = 12;           // friends; only clans bring so many into a room
constexpr double inCrowd = 4;          // real seconds between an ant's reports, once a crowd gathers
constexpr int64_t goneAfter = 60'000;  // milliseconds without a heartbeat

std::string OwnKey() {
    if (Puntos.coop.OfClan()) return Puntos.account.fbid;
    return RoomEntry{Puntos.account.fbid, Puntos.account.nickname, Puntos.coop.coopcolor,
                     Puntos.clan.hasclan ? Puntos.clan.clanname : "0"}
        .Key();
}

int Percent(float bonus, bool boosted) {
    return static_cast<int>(std::nearbyint(bonus)) + (boosted ? Puntos.coop.boostspeednum : 0);
}

bool IsOwn(const std::string& key) { return RoomEntry::Read(key).id == Puntos.account.fbid; }
bool IsGone(const Data& lastHeard) {
    return ServerTime::Milliseconds() - from1900To1970 - lastHeard.Whole().value_or(0) > goneAfter;
}

/// Another player's room may have got the same random code.
bool IsAnothers(const Data& room) {
    const std::string& lead = room["Lead"].Text();
    return Puntos.coop.cooprank == leader && !lead.empty() && lead != Puntos.account.fbid;
}
bool IsTaken(const Data& room) {
    return IsAnothers(room) && std::ranges::any_of(room["Online"].Children(), [](const auto& entry) {
               const auto& [key, lastHeard] = entry;
               return key != RoomEntry::clock && !IsOwn(key) && !IsGone(lastHeard);
           });
}

}  // namespace

RoomLink::Role CoopRoom::Plays() const { return Puntos.coop.cooprank == leader ? Role::Leads : Role::Follows; }

BoosterFlags CoopRoom::Boosters() const {
    return Rules().soldiers ? BoosterFlags{Puntos.coop.boostspeed, Puntos.coop.boostextra, Puntos.coop.boostspit}
                            : BoosterFlags{Puntos.coop.boostplsp, Puntos.coop.boostcannon, Puntos.coop.boostaphid};
}

// --- Arriving ---

void CoopRoom::Created() {
    SharedRoom::Created();
    Puntos.coop.coopcolor = OfClan() ? Puntos.clan.clancolor : fmt::format("{:06X}", Random::Whole(0, 0xFFFFFF));
    FindPlace();
}

void CoopRoom::FindPlace() {
    const DataNode records =
        OfClan() ? RoomAddress::ClansRecords(Rules()) : RoomAddress::Records(Rules(), Puntos.coop.coopbd);
    record = records / Puntos.coop.coopname;
    if (!OfClan()) lobby = RoomAddress::Lobbies(Rules()) / Puntos.coop.coopname;
    key = OwnKey();
}

void CoopRoom::Started() { Start(Arrive()); }

Routine CoopRoom::Arrive() {
    const auto asked = record.Read();
    const auto found = co_await Within(patience, asked);
    if (!found || !*found || IsTaken(found->value)) co_return TurnBack();
    ForgetEarlierRun(found->value);
    const auto written = TakePlace();
    const auto taken = co_await Within(patience, written);
    if (!taken || !*taken) {
        (record / "Online" / key).Remove();  // the answer may only have been late
        co_return TurnBack();
    }
    const Data reports = found->value["Dyn"];
    TakeSpot(reports);
    Enter(reports);
}

/// A leader opens the room and enters it at once: between two messages, the server might remove the empty room.
Answer<Ended> CoopRoom::TakePlace() const {
    std::vector<Put> puts;
    if (Leads() && !OfClan()) {
        puts = {{RoomRecord::lead.At(record), Puntos.account.fbid}, {RoomRecord::open.At(record), 1}};
    }
    puts.push_back({OwnEntry(), Data::ServerTime()});
    return Database::Agree({}, [puts](const std::vector<Data>&) { return puts; });
}

/// The player can't enter. The loading screen tells them that the lobby is full.
void CoopRoom::TurnBack() {
    if (Object* plate = Stage::FindAlsoInactive("loadintext")) plate->Need<Label>("").Say("lobbyfull");
    GoHome();
}

/// Removes what an earlier run has left of the player, and for a leader also the friends who are gone. With the last of
/// them, the server removes the record. Friends who have waited for their leader stay, and so does one who comes now.
void CoopRoom::ForgetEarlierRun(const Data& room) const {
    if (IsAnothers(room)) return record.Remove();  // the server refuses if somebody has come
    for (const auto& [other, lastHeard] : room["Online"].Children()) {
        const bool old = IsOwn(other) || (Leads() && IsGone(lastHeard));
        if (old && other != RoomEntry::clock) RemovePlayer(other);
    }
}

void CoopRoom::RemovePlayer(const std::string& entry) const {
    const std::string id = RoomEntry::Read(entry).id;
    for (const char* told : {"Stat", "Dyn"}) (record / told / id).Remove();
    (record / "Online" / entry).Remove();  // last: without players, the server removes the room
}

/// Puts the player's ant at the waiting place with the most room around it.
void CoopRoom::TakeSpot(const Data& reports) const {
    std::vector<Vec2> taken;
    for (const auto& [id, own] : reports.Children()) {
        if (id == Puntos.account.fbid) continue;
        if (const auto ant = RoomRecord::place.In(own)) taken.push_back(ant->place);
    }
    const auto free = [&](Vec2 spot) {
        float nearest = 1e6f;
        for (const Vec2 other : taken) nearest = std::min(nearest, Distance(other, spot));
        return nearest;
    };
    const auto& spots = Way("spots");
    if (spots.empty() || !Steering::The()) return;
    Steering::The()->PutAt(*std::ranges::max_element(spots, {}, free));
}

void CoopRoom::Enter(const Data& reports) {
    entered = true;
    if (Leads()) (record / "Online" / RoomEntry::clock).Set(Data::ServerTime());
    TellAboutPlayer();
    RoomRecord::chat.Put(record, {.kind = RoomLine::News, .code = RoomLine::Came, .nick = Puntos.account.nickname});
    ShowScenery("loadingpanel", false);
    Listen(reports);
    UpdateLobby();  // last, so that players who find the lobby also find a complete room
}

void CoopRoom::TellAboutPlayer() const {
    const auto tell = [this](const auto& key, const auto& value) { key.Put(record, value, Puntos.account.fbid); };
    const int type = Puntos.skins.skin2selected >= 0 ? 2 : Puntos.skins.skinselected >= 1 ? 1 : 0;
    tell(RoomRecord::skinType, type);
    if (type) tell(RoomRecord::skin, type == 2 ? Puntos.skins.skin2selected : Puntos.skins.skinselected);
    if (const auto& pet = Puntos.garden.activepet) {
        tell(RoomRecord::petColour, pet->color);
        if (pet->name.size() > 1) tell(RoomRecord::petName, pet->name);
    }
    tell(RoomRecord::boosters, Boosters());
    const bool soldiers = Rules().soldiers;
    tell(RoomRecord::antSpeed,
         Percent(Puntos.coop.coopextrapspeed, soldiers ? Puntos.coop.boostspeed : Puntos.coop.boostplsp));
    if (soldiers) tell(RoomRecord::soldierSpeed, Percent(Puntos.coop.coopextrasspeed, Puntos.coop.boostspeed));
    tell(RoomRecord::queenChamber, Puntos.chambers[Chamber::Queen].level);
    tell(RoomRecord::ready, 0);
    tell(RoomRecord::missesLeader, 0);
    tell(RoomRecord::damage, 0);
}

void CoopRoom::PlayersChanged() {
    SharedRoom::PlayersChanged();
    if (RoomMates::The()->All().size() >= crowd) MovePlayerCoop::The()->delay = inCrowd;
    if (Leads()) UpdateLobby();
}

// --- The list of lobbies ---

void CoopRoom::UpdateLobby() const {
    if (!Leads() || OfClan() || FightCourse::The()->Fights()) return;
    const int players = RoomMates::The()->Players();
    const bool places = players < Places() && !ReadyCheck::The()->Begins();
    const bool listed = places && Puntos.coop.coopbd != RoomAddress::hidden;
    RoomRecord::open.Put(record, places);
    listed ? lobby.Set(RoomListing{players, Puntos.coop.coopbd, ServerTime::Seconds()}.Written()) : lobby.Remove();
}

void CoopRoom::MakeItPublic() {
    Puntos.coop.coopbd = RoomAddress::listedForAll;
    UpdateLobby();
}

// --- Home ---

void CoopRoom::End(int why) { RoomResults::The()->ShowResult(static_cast<RoomResults::Why>(why)); }

void CoopRoom::Return() {
    if (returning) return;
    if (Leads()) {
        OfClan() ? CloseClansRoom() : lobby.Remove();
        const int how = RoomResults::The()->IsWon() ? RoomLine::Won : RoomLine::LeaderLeft;
        RoomRecord::chat.Put(record, {.kind = RoomLine::Ended, .code = how});
    } else {
        RoomRecord::chat.Put(record, {.kind = RoomLine::News, .code = RoomLine::Went, .nick = Puntos.account.nickname});
    }
    GoHome();
}

bool CoopRoom::GivesUp() const { return Leads() && !RoomResults::The()->Shown(); }

void CoopRoom::CloseClansRoom() const {
    if (OfClan()) (Database::Open(Puntos.account.cl1) / "Clans" / Puntos.clan.clanname).At("Upds/Dung").Set(0);
}

void CoopRoom::GoHome(double seconds) {
    FallSilent();
    StopRoutines();
    if (entered) RemoveOwn();
    if (!quits) Start(WalkHome(seconds));
}

/// Closes the window as soon as the server has stored what the player won, without waiting until the others have read
/// the result.
void CoopRoom::QuitAsked() {
    if (Online::HoldsQuit()) return;
    if (std::exchange(quits, true)) return;
    SaveData::SaveAndQuit();
    if (RoomResults::The()->Shown()) return RoomResults::The()->ContinueBT();
    if (!entered) return OwnEntry().Remove();
    Return();
    RemoveOwn();  // Return does nothing for a player who is already on the way home
}

/// Nobody else is left, or only a leader who no longer sends heartbeats.
bool CoopRoom::IsLast() const {
    const auto& others = RoomMates::The()->All();
    return others.empty() || (Presence::The()->MissesLeader() && others.size() == 1 && others.front()->leads);
}

/// The last player to leave removes the whole room. It has to stay until then, as a slow client may still have to read
/// that the run was won. A leader who gives up removes it a little later, in WalkHome, so that everybody can read why
/// the run is over, hidden game masters too. If another player has entered at this very moment, the server refuses to
/// remove the room for anyone but its leader, and only this player's own data goes.
void CoopRoom::RemoveOwn() const {
    if (GivesUp() && !quits) return;
    if (IsLast()) record.Remove();
    RemovePlayer(key);
}

Routine CoopRoom::WalkHome(double seconds) {
    Puntos.raid.returnfrompvp = true;
    Clock::scale = 0;
    co_await RealSeconds(seconds / 2);
    // If the last two players left at the same time, each still saw the other, and neither removed the room.
    const bool ends = entered && (GivesUp() || RoomMates::The()->All().empty());
    if (ends) record.Remove();
    co_await RealSeconds(seconds / 2);
    if (ends && !OfClan()) lobby.Remove();  // a lost leader may have left it; without the room, anybody may remove it
    Stage::OpenScene("Scene01");
}

// --- Reported by ants, soldiers and bosses ---

void CoopRoom::SendKingHp(int dealt) {
    if (IsIn()) FightSync::The()->SendKingHp(dealt);
}
void CoopRoom::SendQueenHp(int dealt) {
    if (IsIn()) FightSync::The()->SendQueenHp(dealt);
}
void CoopRoom::EnterTerKingNew() {
    if (IsIn()) ReadyCheck::The()->EnterTerKingNew();
}
void CoopRoom::EnterTerQueenRoom() {
    if (IsIn()) ReadyCheck::The()->EnterTerQueenRoom();
}
void CoopRoom::SoldiersAtk(int boss) {
    if (IsIn()) Squads::The()->SoldiersAtk(boss);
}
void CoopRoom::SoldiersCancelAtk() {
    if (IsIn()) Squads::The()->SoldiersCancelAtk();
}
void CoopRoom::DieSelfSoldier(Object& soldier) {
    if (IsIn()) Squads::The()->DieSelfSoldier(soldier);
}
void CoopRoom::Win() {
    if (IsIn()) RoomResults::The()->Win();
}

// --- Reported in the great frog's room ---

void CoopRoom::SendPlayerCannon(int cannon, bool holds) {
    if (IsIn()) Coop3Manager::The()->SendPlayerCannon(cannon, holds);
}
void CoopRoom::SendPlayerM2color(int frog, bool matches) {
    if (IsIn()) Coop3Manager::The()->SendPlayerM2color(frog, matches);
}
void CoopRoom::SendPlayerM3poison(int ball) {
    if (IsIn()) Coop3Manager::The()->SendPlayerM3poison(ball);
}
void CoopRoom::SendKingAtk(int attack, std::string_view variant) {
    if (IsIn()) Coop3Manager::The()->SendKingAtk(attack, variant);
}
void CoopRoom::SendKingShieldHp(int amount, int total) {
    if (IsIn()) Coop3Manager::The()->SendKingShieldHp(amount, total);
}
