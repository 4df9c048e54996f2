#include "interface/chamber_groups.h"

#include "homemap/under_way.h"
#include "interface/menus.h"
#include "interface/storage_kinds.h"
#include "platform/physics/collider.h"
#include "platform/picture/sprite.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/pool.h"
#include "platform/stage/stage.h"
#include "state/chambers.h"

static const Behaviour known("ChamberGroups", Behaviour::Adds<ChamberGroups>);

namespace {
// Where a heap can be touched: a small one only fills the lower part.
const Shape big = Shape::Box({2.4f, 3.6f}), small = Shape::Box({2.4f, 2}, {0, -0.8f});

/// 1 to 5, by percent.
int PictureOf(float percent) {
    constexpr float above[] = {0, 5, 20, 50, 75};
    return static_cast<int>(std::ranges::count_if(above, [percent](float bound) { return percent > bound; }));
}
}  // namespace

void ChamberGroups::Created() {
    for (size_t i = 0; i < heaps.size(); ++i) {
        Object* chamber = Stage::FindAlsoInactive(storageKinds[i].object);
        if (!chamber) {
            Stage::Missing("chamber \"" + std::string(storageKinds[i].object) + "\"");
            continue;
        }
        for (Object* child : chamber->Children()) {
            if (child->Tag() == storageKinds[i].heap) heaps[i] = child;
        }
    }
}

void ChamberGroups::UpdateAllChambers(int chamber) {
    if (!The()) return;
    for (size_t i = 0; i < The()->heaps.size(); ++i) {
        if (chamber == 0 || chamber == static_cast<int>(i) + 1) The()->UpdateSprite(i);
    }
}

void ChamberGroups::UpdateSprite(size_t index) {
    const StorageKind& kind = storageKinds[index];
    const int level = Puntos.chambers[kind.chamber].level;
    if (level < 1 || !heaps[index]) return;
    const Chamber& chamber = chambers[kind.chamber];
    const float percent = static_cast<float>(*chamber.stock) / static_cast<float>((*chamber.capacity)[level]) * 100;
    Object& heap = *heaps[index];
    heap.SetActive(percent > 0);
    if (percent <= 0) return;
    heap.Get<Sprite>()->Show(std::string(kind.picture) + std::to_string(PictureOf(percent)));
    heap.Get<Collider>()->SetShape(percent > 50 ? big : small);
}

Object* ChamberGroups::TakeOut(std::string_view heap) {
    for (const StorageKind& kind : storageKinds) {
        if (kind.heap != heap) continue;
        // Player and worker may reach for the last piece in the same step.
        int& stock = *chambers[kind.chamber].stock;
        Object* piece = stock > 0 ? Pool::TakeByTag(kind.piece) : nullptr;
        if (!piece) return nullptr;
        piece->SetActive(true);
        --stock;
        UnderWay::Take(*piece, chambers[kind.chamber].stock);
        Menus::UpdateResources();
        return piece;
    }
    return nullptr;
}
