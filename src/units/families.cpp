#include "units/families.h"

#include <array>
#include <utility>

#include "state/species.h"
#include "units/fights/bite.h"
#include "units/fights/claws.h"
#include "units/fights/heal.h"
#include "units/fights/maul.h"
#include "units/fights/spraying.h"
#include "units/fights/strike_back.h"
#include "units/fights/swoop.h"
#include "units/fights/tongue.h"
#include "units/strike_times.h"

namespace {

constexpr Habits inMeadow[] = {
    // spiders
    {.fight = MakeFight<Bite>, .stares = 3, .charge = 2, .rests = 5, .pace = 0.5f},
    // mantises
    {.fight = MakeFight<Bite>, .stares = 3, .charge = 2, .rests = 3, .pace = 0.5f},
    // tiger beetles
    {.fight = MakeFight<Bite>, .stares = 2, .charge = 2, .rests = 4, .pause = 2, .longestPause = 3},
    // bombardiers
    {.fight = MakeFight<Spraying>, .sees = 45, .drops = 55, .stares = 4, .rests = 4, .pause = 2, .longestPause = 3},
    // scorpions
    {.fight = MakeFight<Bite>, .stares = 2, .charge = 2, .rests = 4, .pause = 2, .longestPause = 3},
    // rhinoceros beetles: at exactly 30 a soldier is too far away
    {.fight = MakeFight<StrikeBack>,
     .drops = 29.999998f,
     .stares = beetleInMeadow.wakes,
     .pause = 2,
     .longestPause = 3,
     .every = 0,
     .answers = &beetleInMeadow},
    // dragonflies and wasps
    {.fight = MakeFight<Swoop>, .stares = 2, .charge = 2, .rests = 5, .roams = 9, .pause = 2, .longestPause = 3},
    // butterflies
    {.fight = MakeFight<Heal>, .rests = 6, .roams = 9, .settled = 3, .pause = 2, .longestPause = 3, .every = 0},
    // centipedes
    {.fight = MakeFight<Bite>, .stares = 2, .charge = 2, .rests = 4, .roams = 10, .pause = 2, .longestPause = 3},
    {},  // crabs, which are never wild
    {},  // frogs, which are never wild
};
static_assert(std::size(inMeadow) == familyCount);

// Families with `chases` chase their prey only as raiders. As defenders they give up prey that gets away.
constexpr float tooFar = 29.999998f;  // so that prey at exactly 30 is lost
constexpr Habits Raider(Habits habits) {
    habits.takes = Sight::Nearest;
    habits.stands = habits.flyers;
    return habits;
}
constexpr Habits Defender(Habits habits) {
    habits.takes = Sight::Nearest;
    if (std::exchange(habits.chases, false)) habits.drops = tooFar;
    habits.sulks = habits.flyers;
    return habits;
}

constexpr Habits inRaid[] = {
    // spiders
    {.fight = MakeFight<Maul>, .charge = 2, .pace = 0.5f, .chases = true, .stands = true, .heard = &Kind::RedSoldier},
    // mantises
    {.fight = MakeFight<Maul>, .charge = 2, .pace = 0.5f, .chases = true},
    // tiger beetles
    {.fight = MakeFight<Maul>, .charge = 1, .pause = 2, .longestPause = 3, .chases = true, .heard = &Kind::RedSoldier},
    // bombardiers
    {.fight = MakeFight<Spraying>, .sees = 45, .drops = 55, .pause = 2, .longestPause = 3, .patrols = 1, .once = true},
    // scorpions
    {.fight = MakeFight<Maul>, .charge = 2, .pace = 0.5f, .chases = true, .stands = true},
    // rhinoceros beetles
    {.fight = MakeFight<StrikeBack>,
     .pause = 2,
     .longestPause = 3,
     .every = 0,
     .answers = &beetleInRaid,
     .patrols = 1,
     .touchy = true,
     .chases = true},
    // dragonflies and wasps
    {.fight = MakeFight<Maul>,
     .drops = tooFar,
     .charge = 1,
     .roams = 7,
     .pause = 2,
     .longestPause = 3,
     .stands = true,
     .flyers = true,
     .aloft = 3,
     .heard = &Kind::RedSoldier},
    // butterflies
    {.fight = MakeFight<Nurse>, .roams = 7, .pause = 2, .longestPause = 3, .every = 0, .chases = true},
    // centipedes
    {.fight = MakeFight<Maul>, .charge = 2, .pause = 2, .longestPause = 3, .chases = true},
    // crabs
    {.fight = MakeFight<Claws>, .charge = 2, .pace = 0.5f, .chases = true},
    // frogs
    {.fight = MakeFight<Tongue>, .drops = 45, .patrols = 1},
    // the Cyanide, a centipede that needs room
    {.fight = MakeFight<Maul>, .charge = 2, .roams = 10, .pause = 2, .longestPause = 3, .patrols = 1, .chases = true},
};
constexpr size_t cyanide = std::size(inRaid) - 1;
static_assert(cyanide == familyCount);

template <class Change, size_t... I>
constexpr std::array<Habits, sizeof...(I)> Each(Change change, std::index_sequence<I...>) {
    return {change(inRaid[I])...};
}
constexpr auto families = std::make_index_sequence<std::size(inRaid)>();
constexpr auto raiders = Each(Raider, families), defenders = Each(Defender, families);

constexpr Habits Hunter(float roams) {
    return {.fight = MakeFight<Bite>,
            .drops = 60,
            .charge = 2,
            .roams = roams,
            .pace = 0.5f,
            .chases = true,
            .alert = true};
}
constexpr Habits inFireNest[] = {
    // spiders, mantises, tiger beetles
    Hunter(4),
    Hunter(3),
    Hunter(4),
    // bombardiers
    {.fight = MakeFight<Spraying>,
     .sees = 45,
     .drops = 60,
     .roams = 4,
     .pause = 2,
     .longestPause = 3,
     .once = true,
     .chases = true,
     .alert = true,
     .foretells = 2},
    // scorpions
    Hunter(4),
    // rhinoceros beetles
    {.fight = MakeFight<StrikeBack>,
     .stares = beetleInFireNest.wakes,
     .roams = 4,
     .pause = 2,
     .longestPause = 3,
     .every = 0,
     .answers = &beetleInFireNest,
     .touchy = true},
};

}  // namespace

const Habits& Habits::InMeadow(Family family) { return inMeadow[static_cast<size_t>(family)]; }
const Habits& Habits::InRaid(const Species& species, bool defends) {
    const size_t row = species.creeps ? cyanide : static_cast<size_t>(species.family);
    return (defends ? defenders : raiders)[row];
}
const Habits& Habits::InFireNest(Family family) { return inFireNest[static_cast<size_t>(family)]; }
