#include "tools/drive/losses.h"

#include <string>

#include <spdlog/fmt/fmt.h>

#include "platform/stage/stage.h"
#include "units/fighter.h"
#include "units/hazard.h"

namespace {

/// A guess at what has killed a fighter: the nearest weapon of an enemy, or else the nearest enemy.
std::string Cause(const Fighter& fallen) {
    constexpr float reach = 4;
    std::string cause = "something";
    float nearest = 100;
    const auto suspect = [&](const Object& object, std::string_view name, float handicap) {
        const float away = Distance(object.Position(), fallen.owner.Position()) + handicap;
        if (away >= nearest) return;
        nearest = away;
        cause = name;
    };
    for (const Fighter* foe : Fighter::All()) {
        if (foe->Whose() != Side::Ours && !foe->dead) suspect(foe->owner, foe->What().word, reach);
    }
    for (const Object* weapon : Stage::InScene()) {
        const Fighter* bearer = weapon->Get<Hazard>() ? Fighter::Of(*weapon) : nullptr;
        if (bearer && bearer->Whose() != Side::Ours) suspect(*weapon, weapon->Name(), 0);
    }
    return cause;
}

}  // namespace

void Losses::Watch() {
    for (const Fighter* one : Fighter::All()) {
        if (one->Whose() != Side::Ours) continue;
        if (!one->dead) {
            fallen.erase(one);
        } else if (fallen.insert(one).second) {
            fmt::print("      {} falls to {}\n", one->What().word, Cause(*one));
        }
    }
}
