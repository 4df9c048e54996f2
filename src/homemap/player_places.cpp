#include "colony/player_egg_borner.h"
#include "homemap/day_night.h"
#include "homemap/follow_player.h"
#include "homemap/move_player.h"
#include "homemap/parallax.h"
#include "interface/alerts.h"
#include "interface/sound_fxs.h"
#include "platform/sound/sound.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "startup/tutorial.h"
#include "state/puntos.h"
#include "texts/lang.h"
#include "units/landmarks.h"
#include "units/portals.h"

// The places of the map and the doorways between them.

namespace {
constexpr int fungusChamberIcon = 7;
}  // namespace

void MovePlayer::GoThrough(const Portal& portal) {
    if (portal.area == "OUTanthill" && Puntos.tutindexcompleted == 0) {
        Alerts::ShowAlertWindow(Lang.tr0, 8, fungusChamberIcon);
        owner.SetPosition(owner.Position() - Vec2{0, 3});
        targetPosition = owner.Position();
        return MoveBt();
    }
    const Vec2 marker = Landmark(portal.marker);
    PutAt(marker + Vec2{0, portal.player}, marker + Vec2{0, portal.camera});
    targetPosition = marker + Vec2{0, portal.onward};
    prevpos = owner.Position();
    insideanthill = portal.to == Place::Nest;
    insideredanthill = portal.to == Place::RedNest;
    uptree = portal.to == Place::Tree;
    ShowTree(uptree);
    Puntos.whereisplayer = static_cast<int>(portal.to);
    fighting = false;
    RecomputeSpeed();
    if (portal.to != Place::Outside) {
        gathering = false;
        MoveBt();
    }
    const bool bringsLeaf = carrying && carryingobj && carryingobj->Tag() == "LeafPiece";
    if (portal.area == "OUTanthill" && Puntos.tutindexcompleted == 1) Tutorial::TriggerNextTut();
    if (portal.area == "INanthill" && Puntos.tutindexcompleted == 2 && bringsLeaf) Tutorial::TriggerNextTut();
}

void MovePlayer::PutAt(Vec2 position, Vec2 camera) {
    owner.SetPosition(position);
    targetPosition = position;
    moving = true;  // onward, away from the door
    FollowPlayer::JumpTo(camera);
    Sound::Play("door");
}

void MovePlayer::ShowTree(bool shown) {
    if (Object* background = Stage::FindAlsoInactive("treebg")) {
        background->SetActive(shown);
        background->Get<Parallax>()->Activate(shown);
    }
    if (!shown) uptree = false;
}

void MovePlayer::ResetPos() {
    const PlayerEggBorner* egg = PlayerEggBorner::The();
    if (!egg) return;
    if (uptree) ShowTree(false);
    PutAt(egg->owner.Position(), egg->owner.Position());
    StopMoving();
    insidebeehive = insideredanthill = false;
    insideanthill = true;
    Puntos.whereisplayer = 0;
    MoveBt();
}

// --- The cave behind the pond ---

void MovePlayer::MoveInsideCave() {
    if (carrying) DropBt();
    SoundFxs::DisableAllMusic();
    ShowScenery("pathcave", false);
    ShowScenery("cave", true);
    PutAt(Landmark("cavepos"), Landmark("cavepos"));
    insideanthill = true;
    Puntos.whereisplayer = 0;
    gathering = false;
    MoveBt();
}

void MovePlayer::MoveOutsideCave() {
    if (Puntos.music == 1) SoundFxs::ResumeMusic();
    ShowScenery("cave", false);
    ShowScenery("pathcave", false);
    PutAt(Landmark("outcavepos"), Landmark("outcavepos"));
    insideanthill = false;
    Puntos.whereisplayer = 1;
    if (DayNight* dayNight = DayNight::The()) dayNight->ClosePath();
}

void MovePlayer::OverlapBegin(const Touch& touch) {
    const std::string& name = touch.other.Name();
    if (name == "Bound") {
        ResetPos();
    } else if (name == "secretdoor") {
        MoveInsideCave();
    } else if (name == "shrine" && !showedsecrettx && Tutorial::The()) {
        showedsecrettx = true;
        Tutorial::The()->SecretText();
    } else if (name == "DungEntrance") {
        Unbuilt("dungeon: the entrance");
    }
}
