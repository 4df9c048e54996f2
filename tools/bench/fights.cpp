#include <cstdio>

#include "creatures/meadow.h"
#include "platform/stage/pool.h"
#include "platform/stage/random.h"
#include "platform/stage/stage.h"
#include "startup/game.h"
#include "state/species.h"
#include "tools/bench/stopwatch.h"
#include "tools/bench/unseen.h"
#include "tools/passing_folder.h"
#include "units/creature.h"

namespace {

constexpr int workers = 150, soldiers = 80, creatures = 24, frames = 1200;
constexpr Vec2 middle{35, 35}, reach{30, 22};

/// Everybody hunts and nobody dies, so that the last second is as busy as the first.
struct Truce : Meadow {
    Harm HarmBy(const Weapon&, const Fighter&) const override { return {}; }
};

/// Ants that only stand there.
void Stand(const char* tag, int amount) {
    for (int i = 0; i < amount; ++i) {
        Object& ant = *Pool::TakeByTag(tag);
        ant.SetPosition(Random::Around(middle, reach));
        ant.SetActive(true);
        for (Component* component : ant.Components()) {
            if (dynamic_cast<Mind*>(component)) component->SetSwitchedOn(false);
        }
    }
}

double MillisecondsAFrame() {
    return Milliseconds([] {
               for (int i = 0; i < frames; ++i) Stage::RunFrame(1.0 / 60);
           }) /
           frames;
}

void BringCreatures() {
    for (int i = 0; i < creatures; ++i) {
        const Species* species = FindSpecies(1 + i % 10);  // one of each family, the dragonfly's twice
        Creature& creature = *Meadow::Bring(*species, 0);
        creature.owner.SetPosition(Random::Around(middle, reach));
        creature.owner.SetActive(true);
    }
}

void ShowClouds(int amount) {
    for (int i = 0; i < amount; ++i) {
        Creature& bearer = *Meadow::Bring(*FindSpecies("Bombardier"), 0);
        bearer.owner.SetPosition(Random::Around(middle, reach));
        bearer.owner.SetActive(true);
        bearer.SetSwitchedOn(false);
        bearer.owner.Need("cloud").SetActive(true);
    }
}

}  // namespace

/// What wild creatures cost: their brains, their eyes and three clouds in the air.
void BenchFights() {
    const PassingFolder folder;
    StartUnseen(folder);
    OpenMeadow(1);
    Stage::Add("truce").Add<Truce>();
    Stand("BlackWorker", workers);
    Stand("BlackSoldier", soldiers);
    const double alone = MillisecondsAFrame();
    BringCreatures();
    const double hunted = MillisecondsAFrame();
    ShowClouds(3);
    const double sprayed = MillisecondsAFrame();
    Game::Stop();
    std::printf("%d creatures among %d ants: %.2f ms a frame\n", creatures, workers + soldiers, hunted - alone);
    std::printf("  and three clouds %.2f\n", sprayed - hunted);
}
