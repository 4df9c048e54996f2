#include "pvp/arena/raid_costumes.h"

#include "economy/skin_manager.h"
#include "platform/stage/object.h"
#include "pvp/raid_kind.h"
#include "state/skins.h"

namespace {

constexpr int coatOfFoes = 11;  // one that the shop does not sell

Outfit Defenders() {
    if (RaidKind::Now().invented) return {.colour = coatOfFoes};
    Outfit worn = Outfit::Of(Puntos.skins.enemyskinselected, Puntos.skins.enemyskin2selected);
    if (worn.colour == 0) worn.colour = coatOfFoes;
    return worn;
}

/// Without any colour or costume that both colonies wear, so that the two sides can be told apart.
Outfit Raiders() {
    Outfit worn = SkinManager::Worn();
    const Outfit others = Defenders();
    if (worn.colour == others.colour) worn.colour = 0;
    if (worn.costume == others.costume) worn.costume = -1;
    return worn;
}

constexpr struct {
    std::string_view tag, look;
    Outfit (*worn)();
} wearers[] = {{"Player", "player", Raiders},
               {"BlackSoldier", "soldier", Raiders},
               {"RedWorker", "ant", Defenders},
               {"RedSoldier", "soldier", Defenders},
               {"RedQueen", "queen", Defenders}};

}  // namespace

void DressForRaid(const Object& ant) {
    const auto wearer = std::ranges::find_if(wearers, [&](const auto& row) { return row.tag == ant.Tag(); });
    if (wearer != std::end(wearers)) SkinManager::Dress(ant, wearer->look, wearer->worn());
}
