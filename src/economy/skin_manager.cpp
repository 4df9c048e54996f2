#include "economy/skin_manager.h"

#include "persistence/save_data.h"
#include "platform/picture/sprite.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "state/skins.h"
#include "texts/lang.h"

namespace {

constexpr int colourPrice = 200;

/// The ants that wear the colony's outfit, by tag, and the names of their pictures. A soldier's tag depends on its job.
constexpr struct {
    std::string_view tag, ant;
} wearers[] = {{"Player", "player"},        {"BlackWorker", "ant"},     {"AphidWorker", "ant"},
               {"BlackSoldier", "soldier"}, {"SoldierArmy", "soldier"}, {"DefSoldier", "soldier"},
               {"Queen", "queen"}};

void DressEverybody() {
    for (const auto& row : wearers) {
        for (const Object* ant : Stage::WithTag(row.tag)) SkinManager::Dress(*ant);
    }
}

}  // namespace

// --- Ants ---

void SkinManager::Dress(const Object& ant) {
    const auto wearer = std::ranges::find_if(wearers, [&](const auto& row) { return row.tag == ant.Tag(); });
    if (wearer != std::end(wearers)) Dress(ant, wearer->ant, Worn());
}

void SkinManager::Dress(const Object& ant, std::string_view look, const Outfit& worn) {
    const Object& body = ant.Need("ant");
    body.Get<Sprite>()->SetSkin(CoatFor(look, worn.colour));

    Object& skin = body.Need("skin");
    const Object* disguise = body.Child("costume");
    if (worn.costume >= 0) skin.Get<Sprite>()->Show(CostumeFor(look, worn.costume));
    skin.SetActive(worn.costume >= 0 && !(disguise && disguise->Active()));
}

void SkinManager::ComeHome() { Wear(Worn()); }

// --- The wardrobe ---

Outfit SkinManager::Worn() { return Outfit::Of(Puntos.skins.skinselected, Puntos.skins.skin2selected); }

bool SkinManager::Owns(const Outfit& outfit) {
    if (outfit.costume >= 0) return Puntos.skins.skins2unlocked.at(static_cast<size_t>(outfit.costume)) == 1;
    return outfit.colour == 0 || Puntos.skins.skinsunlocked.at(static_cast<size_t>(outfit.colour)) == 1;
}

int SkinManager::PriceOf(const Outfit& outfit) {
    return outfit.costume >= 0 ? CostumeClassOf(outfit.costume).price : colourPrice;
}

void SkinManager::Wear(const Outfit& outfit, bool bought) {
    const bool costume = outfit.costume >= 0;
    if (bought && costume) Puntos.skins.skins2unlocked.at(static_cast<size_t>(outfit.costume)) = 1;
    if (bought && !costume) Puntos.skins.skinsunlocked.at(static_cast<size_t>(outfit.colour)) = 1;
    const int colourBefore = std::exchange(Puntos.skins.skinselected, outfit.colour);
    const int costumeBefore = std::exchange(Puntos.skins.skin2selected, outfit.costume);
    // Before a colour is bought, nothing about colours is saved: the colony couldn't be loaded with only a part of it.
    if ((bought && !costume) || colourBefore != outfit.colour) SaveData::SaveSkins(bought && !costume);
    if ((bought && costume) || costumeBefore != outfit.costume) SaveData::SaveSkins2(bought && costume);
    DressEverybody();
}

void SkinManager::UnlockSpecialSkin(int costume) {
    Puntos.skins.skins2unlocked.at(static_cast<size_t>(costume)) = 1;
    SaveData::SaveSkins2(true);
}

// --- Pictures ---

const Picture& SkinManager::CostumeFor(std::string_view ant, int costume) {
    const std::string_view cut = ant == "soldier" || ant == "queen" ? ant : "worker";
    return Pictures::Get(Join({"costume/", costume, "/", cut}));
}

std::string SkinManager::CoatFor(std::string_view ant, int colour) {
    return colour > 0 ? Join({"coat", colour, "_", ant}) : "";
}
