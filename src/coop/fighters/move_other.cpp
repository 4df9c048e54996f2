/*
 * Plays back a friend's ant from the reports that come in about it. GetPos drops a report equal to
 * the last one, then turns the rest into a shot, a death, an arrival at a landmark or a new
 * walking target. Frame moves the body towards that target until it is reached. The state between
 * calls is `last`, `target`, `walks` and `dead`, and all of it relies on Created having found the
 * body first.
 */
#include "coop/fighters/move_other.h"

#include "coop/fighters/frog/frog_fly.h"
#include "coop/fighters/name_tag.h"
#include "coop/fighters/spitting.h"
#include "coop/framework/room_mates.h"
#include "economy/skin_manager.h"
#include "platform/picture/sprite.h"
#include "platform/stage/layout.h"
#include "platform/stage/stage.h"
#include "state/skins.h"
#include "units/body.h"
#include "units/landmarks.h"

static const Behaviour known("MoveOther", Behaviour::Adds<MoveOther>);

namespace {

constexpr float speed = 4;
constexpr std::string_view look = "player";

/// Places where an ant appears without having walked there.
constexpr struct {
    int code;
    const char* place;
    float below;
} arrivals[] = {
    {AntReport::IntoBossRoom, "roomspawnpoint", 2},
    {AntReport::Reborn, "spawnpoint", 4},
    {AntReport::IntoSecondRoom, "roomspawnpointQ", 2},
};

}  // namespace

void MoveOther::Created() {
    constexpr float untilItRises = 1e6f;
    body = owner.Need<Body>("");
    // The ant lies practically without end, because it is Rise() that gets it up, once a report
    // shows that the friend's ant lives again.
    body->death = {.spins = 2, .turns = 160, .lies = untilItRises};
}

void MoveOther::GetInfo(const RoomMate& mate) {
    auto& tag = owner.Need<NameTag>("NickCanvas");
    tag.Show(mate.nick, mate.colour, mate.clan, mate.leads);
    tag.ShowBoosters({});
    owner.Need<Sprite>("print").tint = RoomMates::Readable(mate.colour);
    body->speed = speed;
    SkinManager::Dress(owner, look, {});
    // With no last report, the next one acts even if it equals the one received before.
    last.reset();
    walks = dead = false;
    owner.SetPosition(Landmark("spawnpoint"));
    owner.SetTurn(-90);
}

void MoveOther::UpdateInfo(const Data& stat) {
    const int type = RoomRecord::skinType.In(stat).value_or(0), skin = RoomRecord::skin.In(stat).value_or(0);
    Outfit outfit;
    // Type 1 is a colour, cut down to the last one known here; type 2 is a costume. With other
    // types, or none, the outfit stays at its default.
    if (type == 1) outfit.colour = std::min(skin, SkinState::lastcolour);
    if (type == 2) outfit.costume = skin;
    SkinManager::Dress(owner, look, outfit);
    // The record holds a percentage: 25 gives 4 * 1.25 = 5, and a missing entry counts as 0 and
    // gives 4.
    body->speed = speed * (1 + static_cast<float>(RoomRecord::antSpeed.In(stat).value_or(0)) / 100);
    owner.Need<NameTag>("NickCanvas").ShowBoosters(RoomRecord::boosters.In(stat).value_or(BoosterFlags{}));
}

void MoveOther::StandAt(Vec2 place) {
    owner.SetPosition(place);
    // Otherwise Frame would walk it away again to the old target.
    walks = false;
}

void MoveOther::GetPos(const AntReport& report) {
    if (last == report) return;
    last = report;
    switch (report.code) {
        case AntReport::Spits:
            return Spitting::Shoot(owner);
        case AntReport::Dies:
            return Die();
        case AntReport::IntoBossRoom:
        case AntReport::Reborn:
        case AntReport::IntoSecondRoom:
            return ComeOut(report);
        default:
            break;
    }
    Rise();  // a dead ant doesn't report walking: if it is still dead here, its rebirth was missed
    target = report.place;
    walks = owner.Position() != target;
}

void MoveOther::Die() {
    if (std::exchange(dead, true)) return;
    walks = false;
    RemoveFly();
    body->Die();
}

void MoveOther::Rise() {
    if (std::exchange(dead, false)) body->Rise();
}

void MoveOther::ComeOut(const AntReport& report) {
    Rise();
    for (const auto& [code, place, below] : arrivals) {
        // A reborn ant starts 4 below the landmark and then walks 1 further, to 5 below.
        // MovePlayerCoop::Reborn uses the same two places.
        if (code == report.code) owner.SetPosition(Landmark(place) - Vec2{0, below});
    }
    walks = true;
    target = owner.Position() - Vec2{0, 1};
}

void MoveOther::GetFly(Object& fly) {
    if (dead) return;
    myfly = fly;
    fly.Need<FrogFly>("").FlyFollowPlayer(owner);
}

void MoveOther::RemoveFly() {
    if (myfly && myfly.SameLife()) myfly->SetActive(false);
    myfly = nullptr;
}

void MoveOther::Frame() {
    if (!walks) return;
    // StepTo returns true on arrival, so the same frame that reaches the target also ends the
    // walking picture.
    walks = !body->StepTo(target);
    body->Walk(walks);
}
