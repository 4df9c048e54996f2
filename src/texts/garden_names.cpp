#include "texts/garden_names.h"

#include "state/garden.h"
#include "texts/common.h"
#include "texts/garden.h"
#include "texts/lang.h"
#include "texts/languages.h"
#include "texts/shops.h"
#include "texts/times.h"

namespace {

/// What a flower's description adds to the text of its effect.
enum class Lasts { WithPercent, Plainly, OneUse, ThirtySeconds };

struct GardenItem {
    int type;
    Text name;
    Text effect;
    Lasts lasts = Lasts::Plainly;
    bool flowsOn = false;  ///< the effect ends in a full stop that would break the flower's sentence
};

// Seeds 1 to 24 grow into the flower of the same number, 51 to 54 into defensive plants.
constexpr GardenItem gardenItems[] = {
    {1, Lang::seed1name, Lang::hst4, Lasts::WithPercent},
    {2, Lang::seed2name, Lang::seed2desc, Lasts::WithPercent},
    {3, Lang::seed3name, Lang::seed3desc},
    {4, Lang::seed4name, Lang::seed4desc},
    {5, Lang::seed5name, Lang::seed5desc, Lasts::OneUse},
    {6, Lang::seed6name, Lang::seed6desc},
    {7, Lang::seed7name, Lang::seed7desc},
    {8, Lang::seed8name, Lang::seed8desc},
    {9, Lang::seed9name, Lang::seed9desc},
    {10, Lang::seed10name, Lang::seed10desc, Lasts::OneUse},
    {11, Lang::seed11name, Lang::hst6, Lasts::WithPercent},
    {12, Lang::seed12name, Lang::seed12desc},
    {13, Lang::seed13name, Lang::seed13desc},
    {14, Lang::seed14name, Lang::hst2, Lasts::WithPercent, true},
    {15, Lang::seed15name, Lang::seed15desc},
    {16, Lang::seed16name, Lang::seed16desc},
    {17, Lang::seed17name, Lang::rst6, Lasts::ThirtySeconds, true},
    {18, Lang::seed18name, Lang::hst3, Lasts::Plainly, true},
    {19, Lang::seed19name, Lang::rst3, Lasts::WithPercent},
    {20, Lang::seed20name, Lang::seed20desc},
    {21, Lang::seed21name, Lang::seed21desc},
    {22, Lang::seed22name, Lang::seed22desc, Lasts::WithPercent},
    {23, Lang::seed23name, Lang::seed23desc, Lasts::WithPercent},
    {24, Lang::seed24name, Lang::seed24desc},
    {51, Lang::seed51name, Lang::seedfdesc},
    {52, Lang::seed52name, Lang::seedfdesc},
    {53, Lang::seed53name, Lang::seedfdesc},
    {54, Lang::seed54name, Lang::seedfdesc},
};

const GardenItem* ItemOf(int type) {
    const auto item = std::ranges::find(gardenItems, type, &GardenItem::type);
    return item == std::end(gardenItems) ? nullptr : item;
}

/// A bonus of pet aphids and what it gives per level: a percentage, or two amounts, the first of which shows its sign.
struct PetGift {
    Text effect;
    int first = 1;
    int second = 0;
};

constexpr PetGift petGifts[] = {
    {Lang::hst2},     {Lang::rst3},
    {Lang::pet3stat}, {Lang::seed2desc},
    {Lang::hst4},     {Lang::pet6stat, 1, 10},
    {Lang::pet7stat}, {Lang::pet8stat, 5, 25},
    {Lang::pet9stat}, {Lang::pet10stat, -1, -5},
    {Lang::hst5},     {Lang::seed8desc},
};

}  // namespace

Text Lang::GetFCannonName(int plant) {
    constexpr Text names[] = {Lang::seed51name, Lang::seed52name, Lang::seed53name, Lang::seed54name};
    return names[std::clamp(plant, 0, 3)];
}

std::string Lang::GetPetName(const Pet& pet, int stat) {
    if (stat < 1 || stat > static_cast<int>(std::size(petGifts))) return "";
    const PetGift& gift = petGifts[stat - 1];
    const int64_t level = pet.level;
    if (gift.second == 0) return Join({gift.effect, " (", WithPercent(level), ")"});
    return Join({gift.effect, gift.first > 0 ? " (+" : " (", level * gift.first, "/", level * gift.second, ")"});
}

std::string Lang::GetSeedName(const Seed& seed, bool description) {
    const GardenItem* item = ItemOf(seed.type);
    if (!item) return "";
    if (!description) return item->name;
    const std::string_view effect = item->effect;
    return Join({effect, effect.ends_with('.') ? "" : "."});
}

std::string Lang::GetFlowerName(const Flower& flower, bool description) {
    const GardenItem* item = ItemOf(flower.type);
    if (!item || item->type > 50) return "";
    if (!description) return item->name;

    std::string effect = item->effect;
    if (item->flowsOn) std::erase(effect, '.');
    if (item->lasts == Lasts::OneUse) return Join({effect, ". ", Lang::oneuse});

    const float hours = static_cast<float>(flower.duration) / 3600;
    std::string share;
    if (item->lasts == Lasts::WithPercent) share = WithPercent(flower.percent);
    if (item->lasts == Lasts::ThirtySeconds) share = Join({30, Lang::s});
    return Join({effect, " ", Fill(Lang::during, {{"$p%", share}, {"$h", hours}})});
}
