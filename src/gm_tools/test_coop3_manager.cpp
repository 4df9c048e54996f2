#include "gm_tools/test_coop3_manager.h"

#include <spdlog/spdlog.h>

#include "coop/fighters/boss_health.h"
#include "coop/fighters/move_other.h"
#include "coop/framework/fight_course.h"
#include "coop/framework/onlooker.h"
#include "coop/framework/room_address.h"
#include "coop/framework/room_mates.h"
#include "coop/framework/room_results.h"
#include "coop/framework/room_rules.h"
#include "interface/alerts.h"
#include "interface/sound_fxs.h"
#include "persistence/outbox.h"
#include "platform/stage/layout.h"
#include "platform/stage/letters.h"
#include "platform/stage/stage.h"
#include "platform/widgets/button.h"
#include "platform/widgets/text_field.h"
#include "platform/widgets/toggle.h"
#include "state/account.h"
#include "state/coop.h"
#include "texts/lang.h"
#include "texts/limits.h"
#include "texts/rooms.h"

static const Behaviour known("TestCoop3Manager", Behaviour::Adds<TestCoop3Manager>);

namespace {

constexpr float patience = 10;  // real seconds

}  // namespace

void TestCoop3Manager::Created() {
    SharedRoom::Created();
    BecomeMaster();
    owner.Need("lobbyplate").SetActive(false);
    owner.Need<Button>("enterpanel/join").pressed = [this] { Join(); };
    owner.Need<TextField>("enterpanel/lentrada").entered = [this] { Join(); };
}

void TestCoop3Manager::BecomeMaster() {
    constexpr int frog = 3;
    Puntos.coop.cooproom = frog;
    Puntos.coop.coopmode = 0;
    Puntos.coop.coopcolor = "FFCA4C";
    Puntos.account.nickname = "Varnholt[GM]";
}

void TestCoop3Manager::Join() {
    SoundFxs::MenuClick();
    const Object& panel = owner.Need("enterpanel");
    Enter(panel.Need<TextField>("lentrada").Text(), panel.Need<Toggle>("togpriv").On());
}

Handler TestCoop3Manager::Enter(std::string code, bool isPrivate) {
    for (char& letter : code) letter = static_cast<char>(std::toupper(static_cast<unsigned char>(letter)));
    if (!IsHex(code)) co_return Alerts::ShowAlert(Lang::invalidcode);
    if (IsIn() || std::exchange(joining, true)) co_return;
    const DataNode place = RoomAddress::Records(Rules(), isPrivate ? RoomAddress::hidden : 1) / code;
    const auto right = Within(patience, (Outbox::Shared() / "GameMasters" / Puntos.account.fbid).Read());
    const auto master = co_await right;
    const auto asked = Within(patience, place.Read());
    const auto room = co_await asked;
    joining = false;
    if (!master || !*master || !room || !*room) co_return;
    if (master->value.Whole() != 1 || !room->value.Exists()) {
        spdlog::info("lobby not found");
        co_return Alerts::ShowAlert(Lang::invalidlobby);
    }
    record = place;
    Puntos.coop.coopbd = isPrivate ? RoomAddress::hidden : 1;
    Puntos.coop.coopname = code;
    Puntos.coop.coopleaderid = RoomRecord::lead.In(room->value).value_or("");
    owner.Need("enterpanel").SetActive(false);
    Listen(room->value["Dyn"]);
    if (MissesLeader(room->value["Online"])) End(RoomResults::LeaderLost);
}

/// The leader is missed if their last heartbeat is much older than the latest one of any player, which is `Time`.
bool TestCoop3Manager::MissesLeader(const Data& online) const {
    const int64_t heard = RoomRecord::LastHeard(online, Puntos.coop.coopleaderid);
    return heard && online[RoomEntry::clock].Whole().value_or(0) - heard >= RoomEntry::silentAfter;
}

/// The camera follows the leader first, and again when the player it followed has left.
void TestCoop3Manager::PlayersChanged() {
    SharedRoom::PlayersChanged();
    if (Onlooker::The()->Follows()) return;
    const RoomMate* leader = RoomMates::The()->Find(Puntos.coop.coopleaderid);
    if (leader && leader->ant) Onlooker::The()->AssignCam(leader->ant->owner);
}

void TestCoop3Manager::Win() { FightCourse::The()->StopClock(); }

void TestCoop3Manager::End(int why) {
    if (!IsIn()) return;
    if (BossHealth::Last().Dead()) why = RoomResults::Won;  // as the players read it, whatever came last
    FallSilent();
    StopRoutines();
    Start(RoomResults::Tell(owner.Need("resultpanel"), static_cast<RoomResults::Why>(why)));
}
