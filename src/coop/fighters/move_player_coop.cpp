#include "coop/fighters/move_player_coop.h"

#include "coop/fighters/name_tag.h"
#include "coop/framework/coop_room.h"
#include "coop/framework/room_mates.h"
#include "coop/framework/room_record.h"
#include "coop/framework/room_rules.h"
#include "economy/skin_manager.h"
#include "garden/pets.h"
#include "homemap/follow_player.h"
#include "homemap/selection.h"
#include "platform/picture/sprite.h"
#include "platform/sound/sound.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "state/puntos.h"
#include "units/body.h"
#include "units/landmarks.h"
#include "units/portals.h"
#include "units/rebirth.h"
#include "units/steering.h"

static const Behaviour known("MovePlayerCoop", Behaviour::Adds<MovePlayerCoop>);

namespace {

constexpr float ownSpeed = 4;
constexpr double inFight = 2;  // real seconds from report to report
constexpr int blinks = 13;     // after a rebirth, while nothing can hurt it

constexpr Portal doors[] = {
    {"doornext", "doornext", "roomspawnpoint", Place::Outside, -2, -2, -3, {}, {}},
    {"doornextQ", "doornextQ", "roomspawnpointQ", Place::Outside, -2, -2, -3, {}, {}},
};

const Portal* DoorOf(const Object& area) {
    const auto door = std::ranges::find(doors, area.Name(), &Portal::area);
    return door == std::end(doors) ? nullptr : door;
}

float Faster(float speed, float percent) { return speed * (1 + percent / 100); }

}  // namespace

void MovePlayerCoop::Created() {
    body = owner.Need<Body>("");
    steering = owner.Need<Steering>("");
    steering->rules = {
        .leads = [](const Object& under, Vec2) { return Selection::Walks(under.Tag()); },
        .door = DoorOf,
        .passed = [this](const Portal& door) { HasPassed(door); },
    };
    fighter = owner.Need<Fighter>("");
    owner.Need<Rebirth>("").rules = {
        .stops =
            [this] {
                steering->Stop();
                body->Walk(false);
            },
        .costs = [this](int) { SendPos(AntReport::Dies); },
        .reborn = [this] { Reborn(); },
    };
}

void MovePlayerCoop::Started() {
    const bool boosted = CoopRoom::The()->Rules().soldiers ? Puntos.boostspeed : Puntos.boostplsp;
    body->speed =
        Faster(Faster(ownSpeed, Puntos.coopextrapspeed), boosted ? static_cast<float>(Puntos.boostspeednum) : 0);
    SkinManager::Dress(owner);
    auto& tag = owner.Need<NameTag>("NickCanvas");
    tag.Show(Puntos.nickname, Puntos.coopcolor, Puntos.hasclan ? Puntos.clanname : "", RoomLink::The()->Leads());
    tag.ShowBoosters(CoopRoom::The()->Boosters());
    owner.Need<Sprite>("print").tint = RoomMates::Readable(Puntos.coopcolor);
    Start(JoyPos());
    Pets::ShowFollower(owner);
    if (Puntos.activepet) RoomMates::NamePet(*Stage::FindAlsoInactive("aphidpet"));
}

/// The room tells nobody before the player is in: the first report waits for that.
Routine MovePlayerCoop::JoyPos() {
    while (!CoopRoom::The()->IsIn()) co_await NextFrame();
    FollowPlayer::JumpTo(owner.Position());
    SendPos(AntReport::Walks);
    for (;;) {
        co_await RealSeconds(delay);
        if (!fighter->dead && owner.Position() != oldpos) SendPos(AntReport::Walks);
    }
}

void MovePlayerCoop::SendPos(int code) {
    oldpos = owner.Position();
    RoomLink::The()->SendPlayerPos(oldpos, code);
}

void MovePlayerCoop::HasPassed(const Portal& door) {
    const bool toBoss = door.area == doors[0].area;
    Sound::Play("door");
    FollowPlayer::JumpTo(Landmark(door.marker));
    SendPos(toBoss ? AntReport::IntoBossRoom : AntReport::IntoSecondRoom);
    delay = inFight;
    toBoss ? RoomLink::The()->EnterTerKingNew() : RoomLink::The()->EnterTerQueenRoom();
}

// --- Death ---

/// Where all came in. Its soldiers leave the boss and come along.
void MovePlayerCoop::Reborn() {
    const Vec2 start = Landmark("spawnpoint");
    body->Rise();
    fighter->Rise();
    steering->PutAt(start - Vec2{0, 4});
    steering->WalkTo(start - Vec2{0, 5});
    FollowPlayer::JumpTo(start);
    SendPos(AntReport::Reborn);
    if (CoopRoom::The()->Rules().soldiers) RoomLink::The()->SoldiersCancelAtk();
    Start(Blink());
}

Routine MovePlayerCoop::Blink() {
    constexpr double half = 0.2;
    constexpr float pale = 0.35f;
    auto& picture = owner.Need<Sprite>("ant");
    fighter->Enter(Fighter::State::Invincible);
    for (int blink = 0; blink < blinks; ++blink) {
        picture.alpha = pale;
        co_await RealSeconds(half);
        picture.alpha = 1;
        co_await RealSeconds(half);
    }
    fighter->Enter(Fighter::State::Ground);
}
