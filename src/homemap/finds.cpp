/*
 * Places a find on the meadow, remembers it in one shared reference, and fills the popup that
 * shows its reward. Each Hide replaces the reference, so Lying knows just the latest find.
 */
#include "homemap/finds.h"

#include "homemap/free_spot.h"
#include "homemap/source.h"
#include "platform/sound/sound.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "state/stocks.h"
#include "units/landmarks.h"

namespace {
Ref<Object> lying;
}

void Finds::Hide(Object& find) {
    const auto covers = [](const Object& object) { return object.Get<Source>() != nullptr; };
    // With a room of 4, a spot is taken at once if no source limits it to less than 8.
    find.SetPosition(FreeSpot{.avoid = {Landmark("inanthill")}, .room = 4, .keepsAway = covers}.Find());
    lying = find;
}

Object* Finds::Lying() { return lying.Get(); }

void Finds::ShowReward(const Object& found, const Goods& goods, int today, int most) {
    Object& popup = *Stage::FindAlsoInactive("findreward");
    popup.SetPosition(found.Position());
    // The same popup serves every find, so the goods of an earlier one must be hidden when this
    // one is empty.
    popup.Need("plate/goods").SetActive(goods.stock);
    if (goods.stock) {
        popup.Need<Image>("plate/goods/icon").Show(Stocks::IconOf(goods.stock));
        popup.Need<Label>("plate/goods/amount").SetText("+" + std::to_string(goods.amount));
    }
    popup.Need<Label>("plate/found").SetText(std::to_string(today) + "/" + std::to_string(most));
    popup.SetActive(true);
    Sound::Play("gem");
}
