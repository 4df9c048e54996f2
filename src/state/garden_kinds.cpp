#include "state/garden_kinds.h"

#include <algorithm>
#include <charconv>

#include "state/garden.h"
#include "state/stocks.h"

namespace {

/// By rarity.
struct Worth {
    int water, planting, tokens;
};
constexpr Worth worths[] = {{50, 50, 1}, {500, 75, 2}, {1500, 100, 3}};

const Worth& WorthOf(const GardenKind& kind) { return worths[static_cast<size_t>(kind.rarity)]; }

}  // namespace

using enum Rarity;
using Kind = GardenKind;

// clang-format off
constinit const std::array<GardenKind, 28> gardenKinds{{
    {1,  "marigold",   Common,   1,  20, Kind::SixHours, Kind::AntSpeed},
    {2,  "hollyhock",  Common,   2,  20},
    {3,  "zinnia",     Common,   3,  5,  Kind::SixHours, Kind::QuickTaming},
    {4,  "columbine",  Common,   4,  5,  Kind::OneToThreeHours},
    {5,  "sage",       Common,   5,  5,  Kind::Stack},
    {6,  "coneflower", Uncommon, 6},
    {7,  "snakeroot",  Uncommon, 6},
    {8,  "tickseed",   Uncommon, 1,  10, Kind::OneToThreeHours},
    {9,  "lunaria",    Uncommon, 4,  5,  Kind::OneToThreeHours},
    {10, "goldenrod",  Rare,     10, 5,  Kind::Stack},
    {11, "bluebells",  Rare,     11, 5,  Kind::OneToThreeHours},
    {12, "myrrh",      Common,   12, 5,  Kind::OneToThreeHours},
    {13, "oak",        Common,   13, 5,  Kind::OneToThreeHours},
    {14, "batflower",  Common,   14, 20, Kind::SixHours, Kind::AntSpeed},
    {15, "rainflower", Common,   15, 5,  Kind::OneToThreeHours, Kind::AntSpeed},
    {16, "waterlily",  Common,   16, 5,  Kind::OneToThreeHours},
    {17, "sunflower",  Common,   17},
    {18, "nestorchid", Uncommon, 18, 5,  Kind::SixHours, Kind::QuickBreeding},
    {19, "guarana",    Rare,     19, 20},
    {20, "eucalyptus", Uncommon, 20},
    {21, "haresear",   Uncommon, 21, 5,  Kind::OneToThreeHours},
    {22, "fuchsia",    Rare,     22, 20, Kind::OneToThreeHours},
    {23, "firelily",   Rare,     23, 20},
    {24, "clover",     Common,   24, 5,  Kind::OneToThreeHours},
    {51, "sorrel",      Common},
    {52, "bittercress", Uncommon},
    {53, "firecracker", Rare},
    {54, "jewelweed",   Rare},
}};
// clang-format on

constinit const std::array<std::string_view, 24> petColours{"202020", "0000FF", "00FFFF", "008000", "808080", "FF00FF",
                                                            "FF0000", "FFFFFF", "FFFF00", "A52A2A", "FFBF00", "FFC0CB",
                                                            "800080", "2acaea", "ccff00", "CCCCFF", "4972E7", "00829C",
                                                            "B77171", "808000", "C0C0C0", "875DA6", "DBAC75", "EE74DB"};

const GardenKind* FindGardenKind(int type) {
    const auto found = std::ranges::find(gardenKinds, type, &GardenKind::type);
    return found == gardenKinds.end() ? nullptr : &*found;
}

int GardenKind::Water() const { return WorthOf(*this).water; }

Goods GardenKind::PlantingPrice(int petLevel) const {
    constexpr int dearer = 5;  // factor for plants, which are paid for in resin
    const int price = std::max(WorthOf(*this).planting - petLevel, 0);
    return Defends() ? Goods{&Puntos.stock.resineammount, price * dearer} : Goods{&Puntos.stock.honeyammount, price};
}

std::vector<Goods> GardenKind::SeedRefund() const {
    if (Defends()) return {{&Puntos.stock.seedtokens, 5}, {&Puntos.stock.flowertokens, 1}};
    return {{&Puntos.stock.seedtokens, WorthOf(*this).tokens}};
}

std::vector<Goods> GardenKind::FlowerRefund() const { return {{&Puntos.stock.seedtokens, WorthOf(*this).tokens * 2}}; }

Colour TintOf(const Pet& pet) {
    uint32_t rgb = 0xffffff;
    std::from_chars(pet.color.data(), pet.color.data() + pet.color.size(), rgb, 16);
    const Colour colour = Colour::Hex(rgb);
    // No pet is drawn quite black, or its rings and legs could not be told apart.
    constexpr float darkest = 0.22f;
    return {std::max(colour.r, darkest), std::max(colour.g, darkest), std::max(colour.b, darkest)};
}
