#pragma once

#include <span>
#include <string>
#include <string_view>

#include "platform/stage/routine.h"

class FrogBoss;

/// One thing that the great frog does. The leader's game chooses it, and it is played on every screen. Acts are in the
/// files beside this one, each written as one routine:
///
///     Routine Spread(FrogBoss& frog, std::string) {
///         frog.owner.Need<Warning>("preshot").Show(3);
///         co_await RealSeconds(3);
///         ...
///         co_await frog.Rest(9);
///     }
///     void Hide(FrogBoss& frog) { ... }
///
///     const FrogAct FrogAct::spread{.code = Spreads, .play = Spread, .clear = Hide, .draw = ...};
struct FrogAct {
    enum Code {
        Spreads = 1,
        Spins = 2,
        Croaks = 3,
        Tongue = 15,
        DeathPuddle = 16,
        Sweep = 17,
        Leaves = 51,
        Flies = 52,
        Moves = 53,
        Smoke = 54
    };
    int code;
    /// From the first warning to the end of its rest. It may be cut short at any `co_await`.
    Routine (*play)(FrogBoss& frog, std::string variant);
    /// Hides all that it shows and kills with, however it has ended. Also called when nothing is there to hide.
    void (*clear)(FrogBoss& frog) = [](FrogBoss&) {};
    /// A random variant. In the room's record it stands between two "_".
    std::string (*draw)() = [] { return std::string("0"); };
    /// Whether there is such a variant. Most acts accept any text.
    bool (*knows)(std::string_view variant) = [](std::string_view) { return true; };
    bool aims = false;           ///< the variant is the id of the player it is after, or "null" when nobody is left
    bool beside = false;         ///< it runs beside whatever else the frog does
    bool inSecondArena = false;  ///< it first moves the frog there, in case this game has missed that
    /// Whether it is a task for all players together.
    bool Together() const { return code > 50; }

    static const FrogAct spread, spin, croak, tongue, deathPuddle, sweep, leaves, flies, change, smoke;
    static std::span<const FrogAct* const> All();
    /// Null when there is no such code.
    static const FrogAct* Of(int code);
};
