#include "coop/rooms/frog_checks.h"

#include <set>

#include <spdlog/spdlog.h>

#include "platform/stage/random.h"
#include "state/coop.h"

static bool IsIn(const FrogHunter& hunter) { return hunter.lives >= 0; }

const FrogHunter* FrogChecks::GetRandomPlayer(Hunters all) {
    std::vector<const FrogHunter*> living;
    for (const FrogHunter& hunter : all) {
        if (IsIn(hunter)) living.push_back(&hunter);
    }
    return living.empty() ? nullptr : living[Random::Whole(0, static_cast<int>(living.size()))];
}

bool FrogChecks::AllAreDead(Hunters all) { return std::ranges::none_of(all, IsIn); }

bool FrogChecks::CheckIfIDiedMecha1(Hunters all, std::string_view id, int leaf) {
    const auto shares = [&](const FrogHunter& hunter) { return hunter.id != id && hunter.result == leaf; };
    return leaf == 0 || std::ranges::any_of(all, shares);
}

bool FrogChecks::CheckIfMecha2IsSuccess(int left) { return left <= Puntos.coop.frogmecha2canfail; }

bool FrogChecks::CheckIfMecha3IsSuccess(Hunters all) {
    std::set<int> stopped;
    for (const FrogHunter& hunter : all) {
        const bool venom = hunter.result % 10 > 1;
        if (venom && IsIn(hunter)) stopped.insert(hunter.result);
    }
    spdlog::info("blocks: {}", stopped.size());
    return std::ssize(stopped) == std::ranges::count_if(all, IsIn);
}
