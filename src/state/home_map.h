#pragma once

#include <cstdint>

#include "platform/stage/colour.h"
#include "platform/stage/object.h"
#include "platform/stage/ref.h"
#include "platform/stage/vec.h"
#include "state/list_of.h"
#include "state/puntos.h"

/// A defeated creature that lies on the map as a source of insect parts.
struct DeadInsect {
    int type = 0;
    int ammount = 0;  // parts left
    Vec2 pos;
    bool source = false;  // the workers gather here
    Ref<Object> obj;
};

/// What goes on around the nest: time of day, weather, sources, neighbours, and when defeated ones come back.
/// A `...timer` is a wait in seconds, a `...timelast` the server second at which it began.
struct HomeMapState {
    bool menuopen = false;  // a window is open and gets all taps
    bool beemode = false;   // the player is inside the hive

    int daycycle = 0;  // 0 and 1 day, 2 and 3 night
    bool nightmode = false;
    bool raining = false;
    bool snowing = false;
    bool weekend = false;
    static constexpr Colour dawn = Colour::Hex(0xB3939A);
    static constexpr Colour night = Colour::Hex(0x635F9A);

    // Where the workers gather.
    Ref<Object> sourceleaf;
    Ref<Object> sourceseed;
    Ref<Object> sourceinsect;
    Ref<Object> sourceresine;
    Ref<Object> sourcewater;
    bool sourcleaf = false;  // a source is chosen
    bool sourcseed = false;
    bool sourcresine = false;

    // What can be gathered.
    Ref<Object> leaf1;
    Ref<Object> leaf2;
    Ref<Object> leaf3;
    Ref<Object> strawberry;
    Ref<Object> pump1;       // items of the seasonal events: pumpkin
    Ref<Object> cane;        // candy cane
    Ref<Object> cake;        // Valentine's cake
    Ref<Object> acake;       // birthday cake
    Ref<Object> pine;        // pineapple
    Ref<Object> eegg;        // Easter egg
    int rockoff = 0;         // 1 hides the rock
    int acorns = 0;          // found today
    int64_t fruittimer = 0;  // server second at which the strawberry was laid out

    // The wild creature; there is one at a time.
    Ref<Object> insectinmap;
    int insectinmapskin = 0;
    Vec2 insectinmappos;  // the middle of its hunting ground
    int insectinmaphp = 0;
    bool insectinmaprespawn = false;
    bool insectinmapwaits = false;  // saved, but not on the map yet
    int creaturetimer = 86400;
    int64_t creaturetimelast = 0;
    ListOf<DeadInsect> deadresinsects;  // at most five

    // The aphid farm, and the aphids on their way to the nest.
    int aphidfarminmap = 0;
    Vec2 aphidfarmpos;
    bool aphidfarmrespawn = false;
    int aphidfarmfireants = 0;
    int aphidtimer = 21600;
    int64_t aphidtimelast = 0;
    int aphidworkers = 0;  // workers of the convoy that haven't arrived yet
    int aphidworkersarrived = 0;

    // The red colony.
    int redantpop = 0;  // all ants, including the queen
    int redworkerpop = 0;
    int redsoldierpop = 0;
    int redsoldierhp = 6;
    int redqueen = 0;  // 1 while she lives
    bool respawnredants = false;
    int redanttimer = 43200;
    int64_t redanttimelast = 0;

    // Termites on the resin tree.
    int terworpop = 0;         // workers
    int tersolpop = 0;         // soldiers
    bool termitesoff = false;  // they rest after a defeat in a co-op room
    int tertimer = 20;
    int64_t tertimelast = 0;

    // The vinegaroon.
    int vinetimer = 10800;
    int64_t vinetimelast = 0;
    int vinegemprice = 50;  // gems to call it back

    int frogpond = 2;  // 0 the frog is beaten, 1 it hunts the player only, 2 all ants
};
