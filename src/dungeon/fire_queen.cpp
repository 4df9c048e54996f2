#include "dungeon/fire_queen.h"

#include "dungeon/dungeon_generator.h"
#include "homemap/follow_player.h"
#include "platform/picture/animation.h"
#include "platform/picture/particles.h"
#include "platform/picture/sprite.h"
#include "platform/sound/sound.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "units/health_bar.h"
#include "units/impact.h"
#include "units/strike_times.h"
#include "units/warning.h"

static const Behaviour known("FireQueen", Behaviour::Adds<FireQueen>);

namespace {

constexpr int unhurt = 1500;

/// How many fire ants come once she has no more hit points than this.
struct Help {
    int hitpoints, fireants;
};
constexpr Help help[] = {{unhurt * 3 / 4, 10}, {unhurt / 2, 15}, {unhurt / 4, 20}};

constexpr const StrikeTimes& times = fireQueen;
constexpr float lies = 4;  // seconds, when she is dead

}  // namespace

void FireQueen::Created() {
    fighter = owner.Get<Fighter>();
    anim = owner.Need<Animator>("spideranim");
    health = owner.Need<HealthBar>("HpCanvas");
    mark = owner.Need<Warning>("mark");
    chatbubble = owner.Need("chatbubble");
    aoe = owner.Need("aoe");
    dash = owner.Need("dash");
}

void FireQueen::Enabled() {
    fighter->Become(Kind::FireQueen);  // she may have died in the last run
    fighter->hitpoints = fighter->currenthitpoints = unhurt;
    fighter->tough = true;
    spawnedfa = 0;
    anim->Reset();
    Stop();
    health->owner.SetActive(false);
    FollowPlayer::KeepInSight(owner, 12);  // her hall is long
}

void FireQueen::Disabled() {
    Stop();
    health->owner.SetActive(false);
}

// --- Struck ---

void FireQueen::Struck(Fighter*) {
    health->Show(*fighter);
    underattack = true;
    if (!cycle.Running()) cycle = Start(Shoot());
    CallForHelp();
}

void FireQueen::CallForHelp() {
    if (spawnedfa == std::size(help) || fighter->currenthitpoints > help[spawnedfa].hitpoints) return;
    DungeonGenerator::The()->GenerateFireAnts(help[spawnedfa++].fireants);
}

Routine FireQueen::Shoot() {
    chatbubble->SetActive(true);
    co_await Seconds(times.wakes);
    while (underattack) {
        co_await Seconds(times.stands);
        mark->Show(times.windsUp);
        anim->SetFlag("attack", true);
        co_await Seconds(times.windsUp);
        mark->Hide();
        aoe->SetActive(true);
        dash->SetActive(true);
        dash->Get<Sprite>()->alpha = 1;
        Impact::Strike(owner.Position(), Impact::Heavy);
        Sound::From(owner.Position(), "strike_ember");
        co_await Seconds(times.strikes);
        aoe->SetActive(false);
        anim->SetFlag("attack", false);
        dash->Get<Sprite>()->Fade(0, times.recovers);
        co_await Seconds(times.recovers);
        dash->SetActive(false);
        underattack = false;
        co_await Seconds(times.waits);
    }
    chatbubble->SetActive(false);
}

// --- Dead ---

void FireQueen::Stop() {
    cycle.Stop();
    underattack = false;
    anim->SetFlag("attack", false);
    mark->Hide();
    for (const auto& part : {chatbubble, aoe, dash}) part->SetActive(false);
}

void FireQueen::Fall(Text) {
    health->owner.SetActive(false);
    anim->SetFlag("dead", true);
    for (const char* effect : {"dust", "blood"}) Particles::Burst(effect, owner.Position());
    Sound::From(owner.Position(), "fall");
    DungeonGenerator::The()->FireAntsDie();
    After(lies, [] { DungeonGenerator::The()->DefeatQueen(); });
}
