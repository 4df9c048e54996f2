#include "colony/player_egg_borner.h"
#include "dungeon/dung_move_player.h"
#include "dungeon/dungeon_generator.h"
#include "economy/deeds.h"
#include "homemap/day_night.h"
#include "homemap/follow_player.h"
#include "homemap/move_player.h"
#include "homemap/parallax.h"
#include "homemap/player_disguise.h"
#include "interface/alerts.h"
#include "interface/menus.h"
#include "interface/sound_fxs.h"
#include "platform/sound/sound.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "startup/tutorial.h"
#include "state/account.h"
#include "state/dungeon.h"
#include "state/home_map.h"
#include "state/quests.h"
#include "state/settings.h"
#include "texts/lang.h"
#include "texts/map.h"
#include "units/army_command.h"
#include "units/body.h"
#include "units/landmarks.h"
#include "units/rebirth.h"
#include "units/steering.h"

// The places of the map and the doorways between them.

namespace {

void ShowTree(bool shown) {
    if (Object* background = Stage::FindAlsoInactive("treebg")) {
        background->SetActive(shown);
        background->Get<Parallax>()->Activate(shown);
    }
}

}  // namespace

Place MovePlayer::Where() const { return body->place; }

bool MovePlayer::Indoors() const {
    return Puntos.dungeon.dungeon || (Where() != Place::Outside && Where() != Place::Tree);
}

void MovePlayer::Enter(Place place) {
    body->place = place;
    Puntos.account.whereisplayer = static_cast<int>(place == Place::Hive      ? Place::Tree
                                                    : place == Place::Dungeon ? Place::Nest
                                                                              : place);
    steering->SetSwitchedOn(place != Place::Hive);
    ShowTree(place == Place::Tree);
    if (Puntos.map.beemode != (place == Place::Hive)) VisitHive(!Puntos.map.beemode);
    if (place != Place::Nest && place != Place::Hive && place != Place::Dungeon) return;
    deploydef = false;
    if (army->armymode) ReleaseArmy();
}

// --- Doorways ---

/// The ant can't leave the nest before the colony can make food, and can't enter the hive without its disguise. The
/// hive's flower can't be carried out.
const Portal* MovePlayer::DoorOf(const Object& area) {
    const Portal* door = Portal::Of(area.Name());
    if (door && door->to == Place::Hive && !PlayerDisguise::On()) return nullptr;
    if (door && door->area == "hiveExit" && carried && carried->Name() == "Geranium") DropBt();
    if (!door || Puntos.quests.tutindexcompleted > 0 || area.Name() != "OUTanthill") return door;
    Alerts::ShowAlertWindow(Alerts::Guidance, Lang::tr0, "icon/chamber_fungus");
    steering->PutAt(owner.Position() - Vec2{0, 3});
    MoveBt();
    return nullptr;
}

void MovePlayer::HasPassed(const Portal& door) {
    FollowPlayer::JumpTo(Landmark(door.marker) + Vec2{0, door.camera});
    Sound::Play("door");
    Enter(door.to);
    rebirth->LeaveFight();
    LeadArmyThrough(door);
    if (door.to != Place::Outside) MoveBt();
    if (door.area == "OUTanthill") Happened(Deed::LeftNest);
    if (door.area == "INanthill" && carried && carried->Tag() == "LeafPiece") Happened(Deed::LeafCarriedHome);
}

void MovePlayer::JumpTo(Vec2 place) {
    StopMoving();
    steering->PutAt(place);
    FollowPlayer::JumpTo(place);
    Sound::Play("door");
}

void MovePlayer::ResetPos() {
    const PlayerEggBorner* egg = PlayerEggBorner::The();
    if (!egg) return;
    JumpTo(egg->owner.Position());
    Enter(Place::Nest);
    MoveBt();
}

// --- The cave behind the pond ---

void MovePlayer::MoveInsideCave() {
    if (errand == Errand::Carrying) DropBt();
    SoundFxs::DisableAllMusic();
    ShowScenery("pathcave", false);
    ShowScenery("cave", true);
    JumpTo(Landmark("cavepos"));
    Enter(Place::Nest);
    MoveBt();
}

void MovePlayer::MoveOutsideCave() {
    if (Puntos.settings.music == 1) SoundFxs::ResumeMusic();
    ShowScenery("cave", false);
    ShowScenery("pathcave", false);
    JumpTo(Landmark("outcavepos"));
    Enter(Place::Outside);
    if (DayNight* dayNight = DayNight::The()) dayNight->ClosePath();
}

void MovePlayer::OverlapBegin(const Touch& touch) {
    const std::string& name = touch.other.Name();
    if (name == "Bound") {
        ResetPos();
    } else if (name == "secretdoor") {
        MoveInsideCave();
    } else if (name == "shrine" && Tutorial::The() && !std::exchange(shrineSpoke, true)) {
        Tutorial::The()->SecretText();
    } else if (name == "DungEntrance" && !Dead()) {
        DungeonGenerator::The()->EntryDungeon();
    }
}

// --- The fire ants' nest ---

void MovePlayer::MoveDungeon() {
    if (carried) DropBt();
    rebirth->LeaveFight();
    Puntos.dungeon.dungeon = true;
    Enter(Place::Dungeon);
    ShowArrows();
    MoveBt();
    DungMovePlayer::The()->Initialize();
}

void MovePlayer::ReturnFromDung() {
    constexpr Vec2 beside{4, -3};
    const Vec2 mound = Landmark("fireanthillspot");
    Puntos.dungeon.dungeon = false;
    Enter(Place::Outside);
    steering->PutAt(mound + beside);
    steering->WalkTo(mound + beside - Vec2{0, 0.5f});
    FollowPlayer::JumpTo(mound);
    MoveBt();
    Menus::UpdateResources();
    Alerts::The()->ShowWhatWaits();
}
