#include "pvp/arena/raid_costumes.h"

#include "economy/skin_manager.h"
#include "platform/picture/animation.h"
#include "platform/picture/sprite.h"
#include "platform/stage/object.h"
#include "pvp/raid_kind.h"
#include "state/puntos.h"

namespace {

bool Raiders() {
    const int own = Puntos.skin2selected;
    return own >= 0 && (RaidKind::Now().invented || own != Puntos.enemyskin2selected);
}
bool Defenders() { return Puntos.enemyskin2selected >= 0 && !RaidKind::Now().invented; }

constexpr struct {
    std::string_view tag;
    bool (*worn)();
    const Picture& (*costume)();
} wearers[] = {{"Player", Raiders, SkinManager::GetSkinW},
               {"BlackSoldier", Raiders, SkinManager::GetSkinC},
               {"RedWorker", Defenders, SkinManager::PVPGetSkinW},
               {"RedSoldier", Defenders, SkinManager::PVPGetSkinC},
               {"RedQueen", Defenders, SkinManager::PVPGetSkinQ}};

}  // namespace

void DressForRaid(const Object& ant) {
    const auto wearer = std::ranges::find_if(wearers, [&](const auto& row) { return row.tag == ant.Tag(); });
    if (wearer == std::end(wearers)) return;
    Object* skin = ant.Below<Animator>()->owner.Child("skin");
    if (!skin) return;
    if (wearer->worn()) skin->Get<Sprite>()->Show(wearer->costume());
    skin->SetActive(wearer->worn());
}
