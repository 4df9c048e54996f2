#include "coop/rooms/frog_lives.h"

#include "coop/framework/onlooker.h"
#include "coop/framework/presence.h"
#include "coop/framework/room_rules.h"
#include "coop/rooms/coop3_manager.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/label.h"
#include "state/coop.h"
#include "texts/lang.h"
#include "texts/rooms.h"
#include "units/rebirth.h"
#include "units/steering.h"

static const Behaviour known("FrogLives", Behaviour::Adds<FrogLives>);

static bool IsOut() { return Puntos.coop.lives < 0; }

/// The ant dies as in every room, and comes back as long as it has lives.
void FrogLives::Entered() {
    auto& rules = Steering::The()->owner.Need<Rebirth>("").rules;
    rules.costs = [this, costs = rules.costs](Text motive) {
        Dies();
        costs(motive);
        Coop3Manager::The()->SendLives();
    };
    rules.tells = [](Text) { return IsOut(); };
    owner.Need<Label>("practicetx").SetText(Join({Lang::practice, ":\n", Lang::practicenores}));
    owner.Need("practicetx").SetActive(Puntos.coop.frogpractice);
}

void FrogLives::Began() { owner.Need("practicetx").SetActive(false); }

void FrogLives::Dies() {
    if (!IsOut()) --Puntos.coop.lives;
    outSince = Clock::Real();
}

void FrogLives::Frame() { owner.Need("cambt").SetActive(IsOut()); }

void FrogLives::ShowLives(const Object& row, int lives) {
    constexpr float pale = 150.0f / 255;
    row.Need("lives").SetActive(true);
    row.Need<Label>("lives/amount").SetText(lives < 0 ? "-" : std::to_string(lives));
    row.Need<Widget>("").alpha = lives < 0 ? pale : 1;
}

/// Not at once, so that the player sees what happened to the ant. Once all are out it's too late: the leader's game
/// ends the run, unless it is lost itself.
bool FrogLives::CanRevive() const {
    if (!IsOut() || !RoomRules::Now().Counts() || Clock::Real() - outSince < 1) return false;
    return !FrogChecks::AllAreDead(Coop3Manager::The()->Hunters()) || Presence::The()->MissesLeader();
}

void FrogLives::ReviveRoom3() {
    Puntos.coop.lives = 0;
    Steering::The()->owner.Get<Rebirth>()->Reborn();
    Coop3Manager::The()->SendLives();
    Onlooker::The()->Return();
}
