#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>

#include "server/data.h"

/// What a raider leaves with the colony that was raided. The world takes none that no raid can have come to, and the
/// colony's owner pays for none.
struct RaidReport {
    std::string enemy;     ///< the raider's name
    int64_t time = 0;      ///< seconds since 1900
    double destroyed = 0;  ///< percent
    int64_t rating = 0;    ///< the owner's change
    std::array<int64_t, 4> lost{};

    static constexpr double victory = 50;  // percent that win
    static constexpr int64_t mostRating = 40;
    static constexpr const char* goods[] = {"Food", "Leaves", "Seeds", "InsectParts"};
    static constexpr const char* stakes[] = {"Fungus", "Leaves", "Seeds", "InsectParts"};  // the same, before a raid
    static constexpr std::array<int64_t, 4> mostLost{1500, 1500, 1500, 500};  // half of what can be at stake

    /// None unless all of a report stands there, and nothing else.
    static std::optional<RaidReport> Read(const Data& stored);
    bool IsPossible() const;

    /// The number behind the highest in a list of reports.
    static int64_t NextNumber(const Data& reports);
    /// Whether the next one may have this number. Who saw the colony earlier counts from what waited then; but nobody
    /// goes so high that others find none.
    static bool MayBeNumber(const std::string& number, const Data& reports);
    static constexpr int64_t mostWaiting = 100;
};
