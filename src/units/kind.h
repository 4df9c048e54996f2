#pragma once

#include <cstdint>
#include <string_view>

struct Species;

/// The side that a fighter is on. Nobody hunts their own side.
enum class Side : uint8_t { Wild, Ours, Rivals };

/// What a fighter is: a row, known by the word in its tag. Every species has one.
struct Kind {
    std::string_view word;
    std::string_view dead = {};  ///< the tag of a dead one; a creature's is made from its word
    Side side = Side::Wild;
    const Species* species = nullptr;  ///< null for everything but creatures

    static const Kind Player, BlackWorker, BlackSoldier;
    static const Kind SoldierArmy;  ///< a soldier who follows the player
    static const Kind DefSoldier;   ///< and one who guards the defence point
    static const Kind AphidWorker;  ///< of a convoy
    static const Kind RedWorker, RedSoldier, RedQueen;
    static const Kind TerWorker, TerSoldier;  ///< termites
    static const Kind FireAnt, FireQueen;
    static const Kind TerKing, TerQueen;  ///< bosses that friends fight together
    static const Kind BeachCrab;          ///< another one of them; the army's crabs have the same word
    static const Kind Bee;                ///< nobody hurts one
    static const Kind Vinegar;            ///< the vinegaroon
    static const Kind PVPCannon, Venus;   ///< plants that defend a nest in raids: those of the garden, the flytrap

    static const Kind& Of(const Species& species);
    /// Null if no kind has this word.
    static const Kind* Of(std::string_view word);
};
