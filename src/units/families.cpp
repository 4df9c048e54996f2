#include "units/families.h"

#include "state/species.h"
#include "units/fights/bite.h"
#include "units/fights/heal.h"
#include "units/fights/spraying.h"
#include "units/fights/strike_back.h"
#include "units/fights/swoop.h"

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
    {.fight = MakeFight<StrikeBack>, .drops = 29.999998f, .stares = 1, .pause = 2, .longestPause = 3, .every = 0},
    // dragonflies and wasps
    {.fight = MakeFight<Swoop>, .stares = 2, .charge = 2, .rests = 5, .roams = 9, .pause = 2, .longestPause = 3},
    // butterflies
    {.fight = MakeFight<Heal>, .rests = 6, .roams = 9, .settled = 3, .pause = 2, .longestPause = 3, .every = 0},
    // centipedes
    {.fight = MakeFight<Bite>, .stares = 2, .charge = 2, .rests = 4, .roams = 10, .pause = 2, .longestPause = 3},
};

}  // namespace

const Habits& Habits::InMeadow(Family family) { return inMeadow[static_cast<size_t>(family)]; }
