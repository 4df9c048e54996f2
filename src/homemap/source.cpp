#include "homemap/source.h"

#include "colony/tree_handler.h"
#include "homemap/move_player.h"
#include "homemap/source_kinds.h"
#include "interface/alerts.h"
#include "persistence/save_data.h"
#include "platform/physics/collider.h"
#include "platform/physics/physics.h"
#include "platform/picture/sprite.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "platform/stage/stage.h"
#include "state/puntos.h"
#include "units/landmarks.h"
#include "units/object_pooler.h"

static const Behaviour known("Source", Behaviour::Adds<Source>);

namespace {
constexpr float apart = 25;  // from the nest, and from where it stood before
constexpr float room = 20;   // around a new spot

/// When no more than this share is left, another limb is gone.
constexpr float limbsGo[] = {0.9f, 0.8f, 0.7f, 0.6f, 0.48f, 0.36f, 0.24f, 0.12f};

void LoseLimb(const Object& limbs, float share) {
    const auto gone = std::ranges::count_if(limbsGo, [share](float most) { return share <= most; });
    if (gone > 0) limbs.Children()[static_cast<size_t>(gone) - 1]->SetActive(false);
}
}  // namespace

const SourceKind& Source::Kind() const {
    static const SourceKind none{};
    const SourceKind* kind = SourceKindOf(owner.Tag());
    return kind ? *kind : none;
}

void Source::Created() {
    if (Kind().full) totalammount = static_cast<float>(Kind().full());
    currentammount = totalammount;
}

Object* Source::getRes() const {
    Object* piece = ObjectPooler::GetPooledObject(Kind().piece);
    if (piece) piece->SetActive(true);
    return piece;
}

void Source::GetResource() {
    const SourceKind& kind = Kind();
    if (!kind.full && kind.tag != "Dead") return;
    currentammount -= 1;
    if (currentammount > 0) return ShowAmount();
    TellDepleted();
    if (kind.full) return Respawn();
    std::erase_if(Puntos.deadresinsects, [this](const auto& dead) { return dead->obj == &owner; });
    owner.SetTag("Dead");
    SaveData::SaveInMapSources();
    owner.SetActive(false);
}

/// One of four pictures, the first only after a refill. A carcass loses limb after limb.
void Source::ShowAmount() {
    const float share = currentammount / totalammount;
    if (const Object* limbs = owner.Child("limbs")) return LoseLimb(*limbs, share);
    if (Kind().pictures.empty() || share > 0.75f || share <= 0) return;
    const int picture = share > 0.5f ? 2 : share > 0.25f ? 3 : 4;
    owner.Get<Sprite>()->Show(std::string(Kind().pictures) + std::to_string(picture));
}

void Source::UpdateWhenStart() {
    if (Kind().full) totalammount = static_cast<float>(Kind().full());
    ShowAmount();
}

void Source::TellDepleted() {
    const SourceKind& kind = Kind();
    if (!kind.chosen || kind.chosen() != &owner) return;
    kind.chosen() = nullptr;
    if (kind.flag) *kind.flag() = false;
    if (kind.tag == "ResineSource" && TreeHandler::The()) TreeHandler::The()->DeActivateDownSpawn();
    if (MovePlayer* player = MovePlayer::The()) player->ResDepleted(owner);
    Alerts::ShowAlertWindowResDep(Lang.resdepleted, kind.depletedIcon);
}

void Source::Depleted() {
    TellDepleted();
    owner.SetActive(false);
}

// --- A new spot ---

void Source::Respawn() {
    const SourceKind& kind = Kind();
    owner.SetPosition(kind.refill == SourceKind::OnTree
                          ? Vec2{static_cast<float>(Random::Whole(-9, 1)), static_cast<float>(Random::Whole(175, 225))}
                          : FreeSpotInMeadow());
    currentammount = totalammount = static_cast<float>(kind.full());
    owner.Get<Sprite>()->Show(std::string(kind.pictures) + "1");
}

namespace {

bool WantsRoom(const Object& object) {
    const std::string& tag = object.Tag();
    return tag == "Acorn" || tag == "Leaves" || tag == "SeedSource" || tag == "WaterSource" || object.NameHas("Patch");
}

/// How far the nearest neighbour is that wants room; without any in reach, farther than any could be.
float RoomAround(Vec2 spot, const Object& self) {
    float nearest = 2 * room;
    for (Collider* collider : Physics::InCircle(spot, room)) {
        const Object& object = collider->owner;
        if (&object != &self && WantsRoom(object)) nearest = std::min(nearest, Distance(spot, object.Position()));
    }
    return nearest;
}

}  // namespace

Vec2 Source::FreeSpotInMeadow() const {
    const Vec2 nest = Landmark("inanthill"), before = owner.Position();
    Vec2 best = before;
    float bestRoom = -1;
    for (int attempt = 0; attempt < 500; ++attempt) {
        const Vec2 spot = {static_cast<float>(Random::Whole(-45, 35)), static_cast<float>(Random::Whole(-13, 80))};
        if (Distance(spot, nest) < apart) continue;
        // A crowded meadow may leave no perfect spot: then the roomiest will do.
        const float found = RoomAround(spot, owner);
        if (found == 2 * room && Distance(spot, before) >= apart) return spot;
        if (found > bestRoom) {
            bestRoom = found;
            best = spot;
        }
    }
    return best;
}
