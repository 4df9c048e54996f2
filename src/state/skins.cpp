/*
 * Finds the class of a costume from its number, through a table of number ranges that share a few
 * class objects.
 */
#include "state/skins.h"

#include "texts/shops.h"

namespace {

constexpr CostumeClass regularCostume{250, CostumeClass::Always, {}},
    communityCostume{250, CostumeClass::Always, Lang::community},
    limitedCostume{500, CostumeClass::OnceOwned, Lang::limited},
    anniversaryCostume{500, CostumeClass::AtTheAnniversary, Lang::limited}, earnedCostume{0, CostumeClass::Always, {}},
    secretCostume{0, CostumeClass::OnceOwned, {}};

struct CostumeRange {
    int first;  // number of the first costume; the range ends where the next one begins
    const CostumeClass* kind;
};
// Has to start at 0 and ascend by `first`, since the search relies on it.
constexpr CostumeRange costumeRanges[] = {
    {0, &regularCostume},       {16, &earnedCostume},    {17, &limitedCostume},   {19, &earnedCostume},
    {20, &limitedCostume},      {22, &regularCostume},   {26, &communityCostume}, {37, &limitedCostume},
    {41, &earnedCostume},       {42, &regularCostume},   {43, &communityCostume}, {45, &regularCostume},
    {48, &limitedCostume},      {51, &communityCostume}, {62, &limitedCostume},   {89, &communityCostume},
    {106, &limitedCostume},     {112, &earnedCostume},   {113, &secretCostume},   {114, &limitedCostume},
    {123, &anniversaryCostume},
};

}  // namespace

const CostumeClass& CostumeClassOf(int costume) {
    // Searching from the end, the first range that starts at or below the number is the right one:
    // 18 passes the row for 19 and stops at 17, a limited costume. Numbers below 0 get the first
    // row, those from 123 on the last.
    const CostumeRange* range = std::end(costumeRanges) - 1;
    while (range != costumeRanges && costume < range->first) --range;
    return *range->kind;
}
