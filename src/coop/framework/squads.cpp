#include "coop/framework/squads.h"

#include "coop/fighters/boss_health.h"
#include "coop/fighters/coop_soldier.h"
#include "coop/fighters/move_other.h"
#include "coop/fighters/move_player_coop.h"
#include "coop/framework/coop_room.h"
#include "coop/framework/room_mates.h"
#include "coop/framework/room_rules.h"
#include "platform/stage/layout.h"
#include "platform/stage/pool.h"
#include "platform/widgets/label.h"
#include "platform/widgets/list.h"
#include "state/coop.h"
#include "state/shops.h"
#include "state/skins.h"
#include "units/steering.h"

static const Behaviour known("Squads", Behaviour::Adds<Squads>);

namespace {

constexpr int most = 20, extra = 3;

using Squad = std::vector<Ref<Object>>;

float Times(float percent) { return 1 + percent / 100; }

/// `name` is the template: the player's own soldiers can be hit, the copies of friends' soldiers can't.
Squad Gather(std::string_view name, int amount, Object& ant, const Outfit& outfit, float pace, Colour colour) {
    Squad squad;
    for (int index = 0; index < amount; ++index) {
        Object* soldier = Pool::Take(name);
        if (!soldier) break;
        soldier->Need<CoopSoldier>("").Init(ant, index, outfit, pace, colour);
        squad.emplace_back(soldier);
    }
    return squad;
}

CoopSoldier& At(const Ref<Object>& soldier) { return *soldier->Get<CoopSoldier>(); }

/// In the list of players.
void ShowAmount(const Object& row, int soldiers) {
    row.Need("solds").SetActive(RoomRules::Now().soldiers);
    row.Need<Label>("solds/amount").SetText(std::to_string(soldiers));
}

Object* BossObject(int boss) {
    const BossHealth* found = boss ? BossHealth::Of(boss) : nullptr;
    return found ? &found->owner : nullptr;
}

}  // namespace

// --- The player's own ---

void Squads::Entered() {
    if (!RoomRules::Now().soldiers) return;
    owner.Need("total").SetActive(true);
    own = std::min(Puntos.shops.rssmaxbonus[Puntos.shops.rssmaxlv] / 10 + (Puntos.coop.boostextra ? extra : 0), most);
    const float boost = Puntos.coop.boostspeed ? static_cast<float>(Puntos.coop.boostspeednum) : 0;
    squad = Gather("BlackSoldier", own, Steering::The()->owner, SkinManager::Worn(),
                   Times(Puntos.coop.coopextrasspeed) * Times(boost), RoomMates::Readable(Puntos.coop.coopcolor));
    MovePlayerCoop::The()->CallSoldiers();
    TellAmount();
    Report(0);
}

/// Shows how many soldiers all players have together.
void Squads::Frame() {
    int all = own;
    for (const auto& mate : RoomMates::The()->All()) all += mate->soldiers;
    owner.Need<Label>("total/amount").SetText(std::to_string(all));
}

void Squads::TellAmount() const {
    CoopRoom::The()->Tell(RoomRecord::soldiers, own);
    ShowAmount(*RoomMates::The()->owner.Get<List>()->Entries().front(), own);
}

void Squads::Report(int boss) const {
    SquadReport report;
    for (const Ref<Object>& soldier : squad) {
        const bool lives = At(soldier).Lives();
        report.push_back({static_cast<int>(report.size()), lives, lives ? boss : 0});
    }
    CoopRoom::The()->Tell(RoomRecord::squad, report);
}

void Squads::SoldiersAtk(int boss) { Report(boss); }
void Squads::SoldiersCancelAtk() { Report(0); }

/// The report names no target, so on the other screens the remaining soldiers fall back until the next order.
void Squads::DieSelfSoldier(Object& soldier) {
    if (std::ranges::find(squad, &soldier, &Ref<Object>::Get) == squad.end()) return;
    --own;
    MovePlayerCoop::The()->ArmySoldierDie();
    Report(0);
    TellAmount();
}

void Squads::Revive() {
    for (const Ref<Object>& soldier : squad) At(soldier).Revive();
    own = Full();
    MovePlayerCoop::The()->CallSoldiers();
    TellAmount();
    Report(0);
}

// --- The friends' ---

void Squads::Dressed(RoomMate& mate, const Data& stat) {
    if (!RoomRules::Now().soldiers || !mate.ant || !mate.squad.empty()) return;
    const int type = RoomRecord::skinType.In(stat).value_or(0), skin = RoomRecord::skin.In(stat).value_or(0);
    const Outfit outfit{type == 1 ? std::min(skin, SkinState::lastcolour) : 0, type == 2 ? skin : -1};
    mate.soldiers = RoomRecord::soldiers.In(stat).value_or(0);
    mate.squad = Gather("Coops", mate.soldiers, mate.ant->owner, outfit,
                        Times(static_cast<float>(RoomRecord::soldierSpeed.In(stat).value_or(0))),
                        RoomMates::Readable(mate.colour));
    ShowAmount(*mate.row, mate.soldiers);
}

/// Each soldier's own state first, then one order for those that are alive.
void Squads::Reported(RoomMate& mate, const Data& dyn) {
    const auto report = RoomRecord::squad.In(dyn);
    if (!report || mate.squad.empty()) return;
    int target = 0;
    for (const SoldierReport& each : *report) {
        if (each.index >= static_cast<int>(mate.squad.size())) continue;
        CoopSoldier& soldier = At(mate.squad[each.index]);
        if (!each.alive) {
            soldier.DieOther();
        } else {
            if (!soldier.Lives()) soldier.Revive();
            target = each.target;
        }
    }
    const bool isThere = target < 2 || RoomRules::Now().bosses[1].final;
    for (const Ref<Object>& soldier : mate.squad) {
        if (isThere) At(soldier).Obey(BossObject(target));
    }
    mate.soldiers =
        static_cast<int>(std::ranges::count_if(mate.squad, [](const auto& each) { return At(each).Lives(); }));
    ShowAmount(*mate.row, mate.soldiers);
}
