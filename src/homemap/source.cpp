#include "homemap/source.h"

#include "colony/tree_handler.h"
#include "homemap/free_spot.h"
#include "homemap/move_player.h"
#include "homemap/source_kinds.h"
#include "homemap/under_way.h"
#include "interface/alerts.h"
#include "interface/menus.h"
#include "persistence/home_map_calls.h"
#include "persistence/outbox.h"
#include "platform/picture/sprite.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/pool.h"
#include "platform/stage/random.h"
#include "platform/stage/stage.h"
#include "texts/map.h"
#include "units/landmarks.h"

static const Behaviour known("Source", Behaviour::Adds<Source>);

namespace {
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

Object* Source::TakePiece() { return TakePiece(Kind().piece); }

Object* Source::TakePiece(std::string_view tag) {
    Object* piece = Pool::TakeByTag(tag);
    if (!piece) return nullptr;
    piece->SetActive(true);
    UnderWay::Take(*piece, owner);
    GetResource();
    return piece;
}

float Source::Kept() const {
    const auto underWay = static_cast<float>(UnderWay::From(owner));
    return std::min(currentammount + underWay, std::max(currentammount, totalammount));
}

void Source::GetResource() {
    const SourceKind& kind = Kind();
    if (!kind.full && kind.tag != "Dead") return;
    currentammount -= 1;
    if (currentammount > 0) return ShowAmount();
    if (!kind.full) UnderWay::Emptied(owner);
    TellDepleted();
    if (kind.full) return Respawn();
    owner.SetTag("Dead");
    Outbox::Save(Writer::Supplies);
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
    Alerts::ShowAlertWindow(Alerts::News, Lang::resdepleted, kind.icon);
    Menus::UpdateResources();
}

void Source::Depleted(int64_t since) {
    const bool chosen = Kind().chosen && Kind().chosen() == &owner;
    TellDepleted();
    owner.SetActive(false);
    if (chosen) Tell(homeMap.gather, since);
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
    return tag == "Acorn" || tag == "EaEgg" || tag == "Leaves" || tag == "SeedSource" || tag == "WaterSource" ||
           object.NameHas("Patch");
}

}  // namespace

Vec2 Source::FreeSpotInMeadow() const {
    return FreeSpot{.low = {-45, -13},
                    .high = {35, 80},
                    .avoid = {Landmark("inanthill"), owner.Position()},
                    .room = 20,
                    .keepsAway = WantsRoom,
                    .self = &owner}
        .Find();
}
