/*
 * Chooses what a rival soldier does between fights: roam around a centre, patrol the nest, guard
 * the queen, or follow a worker. Its kind picks a row of Ways, which gives the roaming area and
 * the tag of the workers that it may escort. SetOut prepares the movement for the current order
 * and place, and Act takes the steps. An escort that finds no worker roams, looks again after a
 * pause, and in the end changes its own order.
 */
#include "colony/rival_soldier.h"

#include "colony/rival_worker.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "platform/stage/stage.h"
#include "units/body.h"
#include "units/caste.h"
#include "units/landmarks.h"

static const Behaviour known("RivalSoldier", Behaviour::Adds<RivalSoldier>);

struct RivalSoldier::Ways {
    const Kind& who;
    Vec2 roams;                          ///< half-widths
    Vec2 (*around)(Vec2 own) = nullptr;  ///< the centre; `nullptr`: where it appeared
    std::string_view escorts = {};
};

namespace {

Vec2 Yard(Vec2) { return Landmark("redanthill"); }

// Gives the soldier's own position if there is no resin. SetOut asks for this, so the centre stays
// put until the next SetOut, even if the resin moves.
Vec2 NearestResin(Vec2 own) {
    const auto sources = Stage::WithTag("ResineSource");
    const auto nearest = std::ranges::min_element(
        sources, {}, [own](const Object* one) { return SquaredDistance(one->Position(), own); });
    return nearest == sources.end() ? own : (*nearest)->Position();
}

}  // namespace

// --- Its job ---

void RivalSoldier::Enabled() {
    static const Ways rows[] = {{Kind::RedSoldier, {5, 2}, Yard, "RedWorker"},
                                {Kind::TerSoldier, {6, 3}, NearestResin, "TerWorker"},
                                {Kind::FireAnt, {5, 5}}};
    ways = std::ranges::find_if(rows, [this](const Ways& row) { return &row.who == &fighter->What(); });
    if (ways == std::end(rows)) throw std::invalid_argument("no soldier of a rival: " + owner.Tag());
    search.Stop();
    guard = {};
    guard.halfWidth = 4;
    guard.whole = true;
    wander.centre = owner.Position();
    changedstatus = Idle;
    // This comes last, since it calls SetOut, which reads `ways` and `guard`. A fire ant's row has
    // no `around`, so it keeps the centre set above.
    Rival::Enabled();
}

void RivalSoldier::SetOut() {
    guard.Resume();
    // A leader that is still fit to follow is kept, so an escort goes on after a fight.
    if (!HasCarrier()) guard.leader = nullptr;
    wander.Restart();
    const bool atThrone = status == GuardQueen && InsideNest();
    if (ways->around) wander.centre = atThrone ? Landmark("redqueenplace") : ways->around(owner.Position());
    wander.halfWidths = atThrone ? Vec2{1.5f, 1.5f} : ways->roams;
    wander.share = atThrone ? 1 : 0.5f;
    Pace(atThrone ? 1.5f : caste->speed);
    body->Bite(false);
    body->Walk(true);
}

void RivalSoldier::Act() {
    if (status == Patrol) return PatrolNest(2, 3.5f);
    if (status == GuardQueen) return InsideNest() ? wander.Step(*body) : HeadFor("INredanthill");
    Escorts() ? Accompany() : wander.Step(*body);
}

// --- An escort ---

bool RivalSoldier::HasCarrier() const {
    // Ants come from a pool, so the same object may by now live another life. That is checked
    // before anything else is asked of it.
    if (!guard.leader.SameLife() || !guard.leader->InScene()) return false;
    return !guard.leader->Get<Fighter>()->dead && !guard.leader->Get<RivalWorker>()->InsideNest();
}

void RivalSoldier::Accompany() {
    if (HasCarrier()) return guard.Step(*body);
    guard.leader = nullptr;
    if (!search.Running()) FindCarrier();
    if (!guard.leader) wander.Step(*body);  // until it looks again
}

void RivalSoldier::FindCarrier() {
    constexpr int patience = 10;
    constexpr double pause = 5;
    std::vector<Object*> carriers = Stage::WithTag(ways->escorts);
    std::erase_if(carriers, [this](const Object* one) {
        const auto* worker = one->Get<RivalWorker>();
        // The numbers of the two enums match: Escort and Carrying are 1, EscortSeeds and
        // CarryingSeeds are 6. A worker that hunts answers 3 and is passed over.
        return worker->Doing() != status || worker->InsideNest();
    });
    int& failed = status == Escort ? contadorleaf : contadorseed;
    if (!carriers.empty()) {
        guard.leader = Random::Of(std::span<Object* const>(carriers));
        guard.Resume();
        failed = 0;
    } else if (++failed < patience) {
        // While this handle runs, Accompany doesn't look again.
        search = After(pause, [] {});  // until then it roams
    } else {
        const bool red = &ways->who == &Kind::RedSoldier;
        const int others = status == Escort ? contadorseed : contadorleaf;
        // Reached from the tenth failure on. A red escort of leaves switches to seeds if
        // `contadorseed` is below 10. If the seeds then fail ten times as well, `contadorleaf` is
        // still 10 and it becomes idle. Other kinds become idle without trying seeds.
        changedstatus = !red || others >= patience ? Idle : status == Escort ? EscortSeeds : Escort;
    }
}

// --- Touched ---

void RivalSoldier::ContactBegin(const Touch& touch) {
    if (touch.other.Tag() != "BouncerWall" && touch.other.Tag() != "MapLimits") return;
    guard.leader ? guard.GoToLeader() : wander.GoToCentre();
}
