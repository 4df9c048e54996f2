#include "coop/fighters/frog/smoke_balls.h"

#include "coop/fighters/boss_health.h"
#include "coop/fighters/frog/frog_boss.h"
#include "coop/fighters/frog/mecha_banner.h"
#include "coop/framework/room_link.h"
#include "coop/rooms/coop3_manager.h"
#include "platform/picture/animation.h"
#include "platform/picture/particles.h"
#include "platform/picture/sprite.h"
#include "platform/sound/sound.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/random.h"
#include "platform/stage/stage.h"
#include "platform/stage/tween.h"
#include "units/landmarks.h"

static const Behaviour known[] = {{"SmokeBalls", Behaviour::Adds<SmokeBalls>},
                                  {"SmokeLauncher", Behaviour::Adds<SmokeLauncher>}};

namespace {

constexpr int launchers = 4, volleys = 5;
constexpr char rock = '1';
constexpr float flies = 1.2f;  // seconds to the frog

}  // namespace

// --- A launcher ---

SmokeLauncher& SmokeLauncher::Of(int number) {
    return Stage::FindAlsoInactive("launcher" + std::to_string(number))->Need<SmokeLauncher>("");
}

void SmokeLauncher::Created() {
    number = owner.SiblingIndex() + 1;
    anim = owner.Need<Animator>("");
    pattern = owner.Need("pattern");
    flying = owner.Need("smokeball");
}

/// It aims at the frog.
void SmokeLauncher::Enabled() {
    owner.SetTurn(TurnOf(FrogBoss::The()->owner.Position() - owner.Position()));
    pattern->SetActive(false);
    flying->SetActive(false);
    ball = 0;
    Charge(false);
}

void SmokeLauncher::PatternAnimSequence(char made) {
    constexpr float small = 0.7f, grows = 0.6f, fades = 0.2f;
    auto& picture = *pattern->Get<Sprite>();
    picture.Show(made == rock ? "frogfight/sign_rock" : "frogfight/sign_venom");
    picture.alpha = 1;
    pattern->SetTurn(0);
    pattern->SetLocalScale({small, small});
    pattern->SetActive(true);
    const auto fade = [&picture] { picture.Fade(0, fades).Curve(Ease::Out).RealTime(); };
    Tweens::Scale(*pattern, {1, 1}, grows).Curve(Ease::Out).RealTime().Then(fade);
}

void SmokeLauncher::Charge(bool on) { anim->SetFlag("charge", on); }

void SmokeLauncher::Shoot(char made) {
    ball = 10 * number + (made - '0');
    flying->Get<Sprite>()->Show(made == rock ? "frogfight/rock" : "frogfight/venom");
    anim->Trigger("shot");
    Sound::From(owner.Position(), "launcher");
    flight.Stop();
    // The report that a friend has stopped this ball may arrive before it is shot here. Then nobody else may meet it.
    const bool stopped = made != rock && std::ranges::count(Coop3Manager::The()->Hunters(), ball, &FrogHunter::result);
    if (stopped) return Burst(owner.Position());
    flight = Start(Fly());
}

Routine SmokeLauncher::Fly() {
    const float spins = ball % 10 == rock - '0' ? 300 : 0;  // degrees a second; venom has a tail and doesn't spin
    const Vec2 from = owner.Position();
    FrogBoss& frog = *FrogBoss::The();
    const Vec2 to = frog.owner.Position();
    flying->SetPosition(from);
    flying->SetTurn(TurnOf(to - from));
    flying->SetActive(true);
    for (float since = 0; since < flies; since += Clock::Frame()) {
        flying->SetPosition(Lerp(from, to, since / flies));
        flying->SetTurn(flying->Turn() + spins * Clock::Frame());
        co_await NextFrame();
    }
    Burst(to);
    frog.BigHitAnim();
}

void SmokeLauncher::Burst(Vec2 place) {
    Particles::Burst(ball % 10 == rock - '0' ? "rock_burst" : "venom_burst", place);
    flying->SetActive(false);
    ball = 0;
}

void SmokeLauncher::StopBall(int which, Vec2 place) {
    if (ball != which) return;
    flight.Stop();
    Sound::From(place, "burst");
    Burst(place);
}

// --- All of them ---

bool SmokeBalls::Exists(int ball) {
    const int launcher = ball / 10, made = ball % 10;
    return launcher >= 1 && launcher <= launchers && made >= 1 && made <= 3;
}

void SmokeBalls::M3CollidewithSmoke(int ball, Object* ant) {
    auto& launcher = SmokeLauncher::Of(ball / 10);
    launcher.StopBall(ball, ant ? ant->Position() : launcher.owner.Position());
}

void SmokeBalls::WipePoison() {
    constexpr float spreads = 1.5f;
    FrogBoss& frog = *FrogBoss::The();
    frog.health->immortal = true;
    frog.Stop();
    RoomLink::The()->HideShowCannons(false);
    Sound::Play("wipe");
    ShowScenery("wipepoison", true);
    Object& poison = *Stage::Find("wipepoison");
    poison.SetLocalScale({});
    Tweens::Scale(poison, {1, 1}, spreads).Curve(Ease::Out).RealTime();
}

namespace {

// Seconds since the banner came.
constexpr double launchersCome = 3, tells = 8, charges = 14, shoots = 15, eachVolley = 2.2, judged = 27, ends = 29;

/// The character of the variant that says what a launcher shoots in a volley.
char Sign(const std::string& all, int launcher, int volley) {
    return all[static_cast<size_t>((launcher - 1) * (volleys + 1) + volley)];
}

template <class Call>
void ForEachLauncher(const Call& call) {
    for (int launcher = 1; launcher <= launchers; ++launcher) call(SmokeLauncher::Of(launcher), launcher);
}

void EndSmoke(FrogBoss&) {
    ShowScenery("mecha3group", false);
    RoomLink::The()->HideShowCannons(true);
}

Routine Shoot(FrogBoss& frog, std::string all) {
    RoomLink::The()->HideShowCannons(false);
    MechaBanner::ShowMechaCue(MechaBanner::Smoke);
    co_await frog.Until(launchersCome);
    ShowScenery("mecha3group", true);
    for (int volley = 0; volley < volleys; ++volley) {
        co_await frog.Until(tells + volley);
        Sound::Play("notice");
        ForEachLauncher([&](auto& each, int number) { each.PatternAnimSequence(Sign(all, number, volley)); });
    }
    for (int volley = 0; volley < volleys; ++volley) {
        co_await frog.Until(charges + eachVolley * volley);
        ForEachLauncher([](auto& each, int) { each.Charge(true); });
        const double shot = shoots + eachVolley * volley;
        co_await frog.Until(shot);
        if (frog.Since() > shot + flies) continue;  // heard of too late
        ForEachLauncher([&](auto& each, int number) { each.Shoot(Sign(all, number, volley)); });
    }
    ForEachLauncher([](auto& each, int) { each.Charge(false); });
    co_await frog.Until(judged);
    Coop3Manager::The()->CheckIfMecha3IsSuccess();
    co_await frog.Until(ends);
    EndSmoke(frog);
    frog.Reach(FrogBoss::Progress::Mortal);
    co_await frog.Rest(4);
}

/// "11231-23111-11123-31121": what each launcher shoots, one character a volley.
std::string RandomMecha3Var() {
    std::string all;
    for (int launcher = 0; launcher < launchers; ++launcher) {
        std::string balls = "11231";
        Random::Shuffle(std::span(balls));
        all += (launcher ? "-" : "") + balls;
    }
    return all;
}

bool IsPattern(std::string_view text) {
    if (text.size() != launchers * (volleys + 1) - 1) return false;
    for (size_t i = 0; i < text.size(); ++i) {
        const bool between = i % (volleys + 1) == volleys;
        if (between ? text[i] != '-' : text[i] < rock || text[i] > '3') return false;
    }
    return true;
}

}  // namespace

constinit const FrogAct FrogAct::smoke{.code = Smoke,
                                       .play = Shoot,
                                       .clear = EndSmoke,
                                       .draw = RandomMecha3Var,
                                       .knows = IsPattern,
                                       .inSecondArena = true};
