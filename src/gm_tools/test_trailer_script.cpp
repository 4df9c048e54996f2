#include "gm_tools/test_trailer_script.h"

#include <spdlog/fmt/fmt.h>
#include <spdlog/spdlog.h>

#include "coop/fighters/frog/coop_cannon.h"
#include "coop/fighters/frog/frog_boss.h"
#include "coop/fighters/frog/frog_boss_color.h"
#include "coop/fighters/move_other.h"
#include "coop/framework/fight_course.h"
#include "coop/framework/onlooker.h"
#include "coop/framework/room_mates.h"
#include "coop/rooms/coop3_manager.h"
#include "gm_tools/test_coop3_manager.h"
#include "platform/picture/animation.h"
#include "platform/picture/camera.h"
#include "platform/sound/sound.h"
#include "platform/stage/layout.h"
#include "platform/stage/random.h"
#include "platform/stage/stage.h"
#include "platform/stage/tween.h"
#include "platform/widgets/button.h"
#include "platform/widgets/follow.h"
#include "state/coop.h"
#include "state/settings.h"
#include "state/skins.h"

static const Behaviour known("TestTrailerScript", Behaviour::Adds<TestTrailerScript>);

namespace {

constexpr const char* clan = "Reedwalkers";

/// In the order of the cannons at which they stand.
constexpr struct {
    const char *id, *nick;
} players[] = {{"lead", "Amberjaw"}, {"aa", "Thistle"}, {"a", "Pebble"}, {"b", "Mossback"},
               {"c", "Bramble"},     {"d", "Dewdrop"},  {"e", "Acorn7"}, {"f", "Juniper"}};

Object& Frog() { return FrogBoss::The()->owner; }

/// The looks that a real player's game would have sent.
Data Looks() {
    constexpr int aCostume = 2, ownColour = 0xFFFFFF;
    Data stat;
    const auto tell = [&stat](const auto& key, const auto& value) {
        stat.Put(key.path.substr(key.path.rfind('/') + 1), key.write(value));
    };
    tell(RoomRecord::skinType, aCostume);
    tell(RoomRecord::skin, Random::Whole(0, static_cast<int>(Puntos.skins.skins2unlocked.size())));
    tell(RoomRecord::petColour, fmt::format("{:06X}", ownColour));
    tell(RoomRecord::queenChamber, 12);
    return stat;
}

}  // namespace

void TestTrailerScript::Created() {
    SharedRoom::Created();
    TestCoop3Manager::BecomeMaster();
    Puntos.coop.coopleaderid = players[0].id;
    owner.Need<Button>("firebt").pressed = [this] {
        if (!shooting.Running()) shooting = Start(FireNonStop());
    };
    owner.Need<Button>("failsbt").pressed = [this] { CheckIfMecha2IsSuccess(); };
    owner.Need<Button>("blocksbt").pressed = [this] { CheckIfMecha3IsSuccess(); };
}

void TestTrailerScript::Started() {
    owner.Need<Button>("hidedmgsbt").pressed = [this] {
        Object& list = owner.Need("players");
        list.SetActive(!list.Active());
    };
    FightCourse::The()->Begin();
    Music::Stop();  // the film has its own
    for (int number = 0; number < CoopCannon::amount; ++number) AddPlayersFree(number);
    LookAtFrog();
    Start(Cinematic());
}

void TestTrailerScript::AddPlayersFree(int number) {
    const auto& [id, nick] = players[number];
    RoomMate& mate = *Add({id, nick, fmt::format("{:06X}", Random::Whole(0, 0x1000000)), clan});
    RoomMates::Dress(mate, Looks());
    // Behind the cannon's pod, which would hide the ant.
    constexpr float behind = 1.5f, aside = 1.1f;
    const Vec2 cannon = CoopCannon::Of(number + 1).owner.Position();
    const float turn = TurnOf(Frog().Position() - cannon);
    mate.ant->StandAt(cannon + Turned({-behind, 0}, turn));
    mate.ant->owner.SetTurn(turn);
    mate.pet->SetPosition(cannon + Turned({-behind, aside}, turn));
}

/// All players at their cannons are in the picture, below the frog's hit points.
void TestTrailerScript::LookAtFrog() const {
    constexpr float wide = 13, above = 2.7f, slowly = 0.12f;
    Camera::The()->size = wide;
    Camera::The()->owner.SetPosition(Frog().Position() + Vec2{0, above});
    Onlooker::The()->smoothcam = slowly;
}

Routine TestTrailerScript::Cinematic() {
    Puntos.settings.sfx = 0;
    co_await RealSeconds(2);
    Uncover("blackcanvas");
    co_await RealSeconds(3);
    Uncover("blackcanvas2");
    co_await RealSeconds(2);
    Start(Laugh());
    co_await RealSeconds(0.5);
    CoopCannon& first = CoopCannon::Of(1);
    first.FireOthers();
    co_await RealSeconds(1);
    owner.Need<Follow>("angryicon").SetTarget(Frog());
    owner.Need("angryicon").SetActive(true);
    co_await RealSeconds(1);
    const Object& leader = RoomMates::The()->All().front()->ant->owner;
    Tweens::Move(Camera::The()->owner, leader.Position(), 0.3f).RealTime();
    co_await RealSeconds(0.2);
    first.FireOthers();
    co_await RealSeconds(1);
    first.FireOthers();
    co_await RealSeconds(1);
    FrogBossColor::AssignFlies();
}

void TestTrailerScript::Uncover(const char* canvas) const { owner.Need<Widget>(canvas).Fade(0, 0.8f); }

Routine TestTrailerScript::Laugh() {
    constexpr float high = 0.2f;
    Animator& face = *FrogBoss::The()->anim;
    face.SetFlag("laughs", true);
    const Vec2 ground = Frog().Position();
    for (int time = 0; time < 5; ++time) {
        Tweens::Move(Frog(), ground + Vec2{0, time % 2 ? 0 : high}, 0.1f).RealTime();
        co_await RealSeconds(0.1);
    }
    Tweens::Move(Frog(), ground, 0.1f).RealTime();
    face.SetFlag("laughs", false);
}

Routine TestTrailerScript::FireNonStop() {
    for (int shots = 0;;) {
        spdlog::info("shots: {}", shots);
        co_await RealSeconds(1);
        for (int cannon = 1; cannon <= RoomMates::The()->Players(); ++cannon, ++shots) {
            co_await RealSeconds(Random::Between(0, 0.5f));
            CoopCannon::Of(cannon).FireOthers();
        }
    }
}

void TestTrailerScript::CheckIfMecha2IsSuccess() const {
    const auto all = Coop3Manager::The()->Hunters();
    auto fails = std::clamp<std::ptrdiff_t>(Places() - std::ssize(all), 0, Places() - 1);
    for (const FrogHunter& hunter : all) {
        const bool shares = std::ranges::count(all, hunter.result, &FrogHunter::result) > 1;
        fails += hunter.result < 1 || shares;
    }
    spdlog::info("fails: {}", fails);
}

void TestTrailerScript::CheckIfMecha3IsSuccess() const {
    spdlog::info("blocks: {}", std::ranges::count(Coop3Manager::The()->Hunters(), 1, &FrogHunter::result));
}
