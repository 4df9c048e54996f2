#include "coop/framework/shared_room.h"

#include "coop/fighters/move_other.h"
#include "coop/framework/fight_course.h"
#include "coop/framework/room_mates.h"
#include "coop/framework/room_part.h"
#include "coop/framework/room_rules.h"
#include "coop/rooms/coop3_manager.h"
#include "homemap/daylight.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/stage.h"
#include "platform/widgets/label.h"
#include "state/account.h"
#include "state/clan.h"
#include "state/coop.h"
#include "state/home_map.h"
#include "texts/lang.h"
#include "texts/rooms.h"
#include "texts/typed.h"
#include "units/landmarks.h"
#include "units/portals.h"

namespace {

constexpr double untilKnown = 2;  // real seconds, until a newcomer has written everything

/// Keeps the layout's `lobbylimit` until the room itself is created.
struct Limit : Component {
    int players = 0;
};

const bool taught = [] {
    Layout::TeachAttribute("lobbylimit", [](const Layout::Element& element) {
        element.object.Add<Limit>().players = element.Whole("lobbylimit");
    });
    return true;
}();

void SetText(std::string_view name, std::string_view text) {
    if (Object* label = Stage::FindAlsoInactive(name)) label->Need<Label>("").SetText(text);
}

}  // namespace

const RoomRules& SharedRoom::Rules() const { return RoomRules::Now(); }
bool SharedRoom::OfClan() const { return Puntos.coop.OfClan(); }
int SharedRoom::Places() const { return lobbylimit ? lobbylimit : Rules().Places(); }

void SharedRoom::Created() {
    Clock::scale = 1;
    Daylight::Noon();
    Puntos.map.raining = Puntos.map.snowing = false;
    Puntos.account.whereisplayer = static_cast<int>(Place::Outside);
    Puntos.coop.canvases.clear();
    if (const Limit* limit = owner.Get<Limit>()) lobbylimit = limit->players;
}

template <class Call>
void SharedRoom::ForEachPart(const Call& call) const {
    for (Component* component : owner.Components()) {
        if (auto* part = dynamic_cast<RoomPart*>(component)) call(*part);
    }
}

void SharedRoom::Listen(const Data& reports) {
    entered = true;
    antsThen = reports;
    ForEachPart([](RoomPart& part) { part.Entered(); });
    (record / "Online").OnChildren(
        this, [this](const std::string& who, const Data&) { Came(who); },
        [this](const std::string& who, const Data&) { Went(who); });
    ShowPlayers();
}

void SharedRoom::FallSilent() {
    if (std::exchange(returning, true)) return;
    ForEachPart([](RoomPart& part) { part.Leaving(); });
}

void SharedRoom::Begin() {
    ForEachPart([](RoomPart& part) { part.Began(); });
}

// --- Friends come and go ---

void SharedRoom::Came(const std::string& who) {
    RoomEntry entry = RoomEntry::Read(who);
    if (returning || who == RoomEntry::clock || entry.id == Puntos.account.fbid) return;
    if (OfClan()) {
        const auto member =
            std::ranges::find(Puntos.clan.clmembers, entry.id, [](const auto& each) { return each->id; });
        if (member == Puntos.clan.clmembers.end()) return;
        entry.nick = (*member)->nick;
        entry.colour = (*member)->col;
    } else {
        entry.nick = Decoder(entry.nick);
        entry.clan = entry.clan == "0" ? "" : Decoder(entry.clan);
    }
    if (Add(entry)) Start(GetToKnow(entry.id));
}

RoomMate* SharedRoom::Add(const RoomEntry& entry) {
    const std::string& leads = OfClan() ? Puntos.coop.coopclanleaderid : Puntos.coop.coopleaderid;
    RoomMate* mate = RoomMates::The()->Add(entry, !Leads() && entry.id == leads);
    if (!mate) return nullptr;
    // Newcomers walk in; ants that were here before the player don't.
    if (const auto then = RoomRecord::place.In(antsThen[entry.id]); then && mate->ant) mate->ant->StandAt(then->place);
    antsThen.Put(entry.id, {});
    ForEachPart([mate](RoomPart& part) { part.Came(*mate); });
    PlayersChanged();
    return mate;
}

Routine SharedRoom::GetToKnow(std::string id) {
    co_await RealSeconds(untilKnown);
    RoomMate* mate = RoomMates::The()->Find(id);
    if (!mate) co_return;
    mate->reports = (record / "Dyn" / id).OnValue(this, [this, id](const Data& reports) { Heard(id, reports); });
    Data stat;
    while (!stat.Exists()) {
        const auto asked = (record / "Stat" / id).Read();
        const Reading answer = co_await asked;
        stat = answer.value;
        if (!stat.Exists()) co_await RealSeconds(untilKnown);  // a newcomer's connection may be slow
        mate = RoomMates::The()->Find(id);
        if (!mate || returning) co_return;
    }
    RoomMates::Dress(*mate, stat);
    ForEachPart([&](RoomPart& part) { part.Dressed(*mate, stat); });
}

void SharedRoom::Heard(std::string_view id, const Data& reports) {
    RoomMate* mate = RoomMates::The()->Find(id);
    if (returning || !mate || !reports.Exists()) return;
    ForEachPart([&](RoomPart& part) { part.Reported(*mate, reports); });
}

void SharedRoom::Went(const std::string& who) {
    RoomMate* mate = RoomMates::The()->Find(RoomEntry::Read(who).id);
    if (!mate) return;
    if (!returning) ForEachPart([mate](RoomPart& part) { part.Left(*mate); });
    RoomMates::The()->Remove(*mate);
    if (!returning) PlayersChanged();
}

void SharedRoom::PlayersChanged() {
    ForEachPart([](RoomPart& part) { part.PlayersChanged(); });
    ShowPlayers();
}

void SharedRoom::ShowPlayers() const {
    const bool gathers = !OfClan() && !FightCourse::The()->Fights();
    ShowScenery("lobbyplate", gathers);
    if (!gathers) return;
    SetText("lobbytx", Join({Lang::lobbycode, Puntos.coop.coopname}));
    SetText("playerstx", Join({Lang::players, RoomMates::The()->Players(), "/", Places()}));
}

void SharedRoom::HideShowCannons(bool shown) {
    if (Coop3Manager* frogs = Coop3Manager::The()) frogs->HideShowCannons(shown);
}
