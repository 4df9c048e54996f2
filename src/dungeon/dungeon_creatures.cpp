#include "dungeon/dungeon_generator.h"
#include "platform/stage/object.h"
#include "platform/stage/pool.h"
#include "state/species.h"
#include "units/body.h"
#include "units/creature.h"
#include "units/families.h"
#include "units/health_bar.h"
#include "units/landmarks.h"

// The creatures that live in the fire ants' nest.

namespace {

constexpr Body::Death death{.spins = 0, .turns = 0, .lies = 3};

/// The strength of a creature by its stars, without upgrades from a lab.
Strength StrengthOf(const Species& species, const Habits& habits, int stars) {
    const float stares = habits.stares > 0 ? habits.stares : species.waitatktime[stars];
    return {.hitpoints = species.hp[stars],
            .speed = species.speed[stars],
            .stares = stares - habits.foretells,
            .rests = species.backnormaltime[stars],
            .tough = true};
}

}  // namespace

int DungeonGenerator::GenerateCreature(int amount, std::string_view name, int stars) {
    const Species* species = FindSpecies(name);
    if (!species) return 0;
    const Habits& habits = Habits::InFireNest(species->family);
    const auto& posts = Way("creatspawnpoints");
    int came = 0;
    for (; came < std::min(amount, static_cast<int>(posts.size())); ++came) {
        Object* unit = Pool::Take("DungeonCreature");
        if (!unit) break;
        auto& creature = *unit->Get<Creature>();
        creature.Dress(*species, habits, StrengthOf(*species, habits, stars), Side::Rivals);
        unit->Get<Body>()->death = death;
        unit->SetPosition(posts[came]);
        unit->SetActive(true);
        unit->Below<HealthBar>()->ShowStars(stars);
        creature.ShowHealth();
        Place(*unit);
    }
    return came;
}
