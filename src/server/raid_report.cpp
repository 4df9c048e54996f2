#include "server/raid_report.h"

#include <algorithm>

std::optional<RaidReport> RaidReport::Read(const Data& stored) {
    const size_t members = stored["Clan"].IsText() ? 6 : 5;
    const auto time = stored["TimeStamp"].Whole(), destroyed = stored["Percentage"].Whole(),
               rating = stored["EloChanged"].Whole();
    const Data& losses = stored["ResLost"];
    if (!stored["Enemy"].IsText() || !time || !destroyed || !rating) return {};
    if (stored.Children().size() != members || losses.Children().size() != std::size(goods)) return {};
    RaidReport report{stored["Enemy"].Text(), *time, static_cast<double>(*destroyed), *rating};
    for (size_t i = 0; i < std::size(goods); ++i) {
        const auto lost = losses[goods[i]].Whole();
        if (!lost) return {};
        report.lost[i] = *lost;
    }
    return report;
}

bool RaidReport::IsPossible() const {
    const auto isWithin = [](auto lowest, auto number, auto highest) { return lowest <= number && number <= highest; };
    return isWithin(0, destroyed, 100) && isWithin(IsDefeat() ? -mostRating : 0, rating, IsDefeat() ? 0 : mostRating) &&
           std::ranges::equal(lost, mostLost, [&](int64_t each, int64_t most) { return isWithin(0, each, most); });
}

int64_t RaidReport::NextNumber(const Data& reports) {
    int64_t next = 0;
    for (const auto& [key, report] : reports.Children()) {
        if (const auto number = NumberIn(key)) next = std::max(next, *number + 1);
    }
    return next;
}

bool RaidReport::MayBeNumber(const std::string& number, const Data& reports) {
    const auto read = NumberIn(number);
    return read && *read >= 0 && *read <= std::max(mostWaiting, NextNumber(reports));
}
