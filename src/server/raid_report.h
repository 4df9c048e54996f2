#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>

#include "server/data.h"

/// The report that a raider leaves for the owner of the raided colony. The server refuses reports that no raid could
/// lead to, and the owner's game ignores them.
struct RaidReport {
    using Goods = std::array<int64_t, 4>;

    std::string enemy;     ///< the raider's name
    int64_t time = 0;      ///< seconds since 1900
    double destroyed = 0;  ///< percent
    int64_t rating = 0;    ///< change of the owner's rating
    Goods lost{};

    static constexpr double victory = 50;  // percent destroyed from which a raid is won
    static constexpr int64_t mostRating = 40;
    static constexpr const char* goods[] = {"Food", "Leaves", "Seeds", "InsectParts"};
    static constexpr const char* stakes[] = {"Fungus", "Leaves", "Seeds", "InsectParts"};  // the same in "ResVars"
    static constexpr Goods mostLost{1500, 1500, 1500, 500};  // half of what can be at stake

    /// Empty unless the record is a complete report and holds nothing else.
    static std::optional<RaidReport> Read(const Data& stored);
    bool IsPossible() const;
    bool IsDefeat() const { return destroyed >= victory; }  ///< for the owner

    /// One more than the highest number in a list of reports.
    static int64_t NextNumber(const Data& reports);
    /// Whether a new report may have this number. The raider's game counts from the list as it was when it read the
    /// colony, and the owner may have cleared that since, so the number may be higher than `NextNumber`. But it must
    /// not be so high that later reports run out of numbers.
    static bool MayBeNumber(const std::string& number, const Data& reports);
    static constexpr int64_t mostWaiting = 25;
};
