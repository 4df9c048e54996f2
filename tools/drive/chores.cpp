#include "tools/drive/chores.h"

#include <cmath>
#include <limits>

#include "coop/fighters/frog/coop_poison_puddle.h"
#include "coop/fighters/frog/frog_fly.h"
#include "platform/physics/collider.h"
#include "platform/picture/animation.h"
#include "platform/picture/particles.h"
#include "platform/picture/sprite.h"
#include "platform/stage/clock.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "platform/widgets/follow.h"
#include "platform/widgets/image.h"
#include "units/steering.h"
#include "units/walls.h"

namespace {

constexpr int launchers = 4;

Vec2 Here() { return Steering::The()->owner.Position(); }

/// Whether a sign hangs over the player's own ant.
bool IsMeant(const char* sign) {
    const Object* found = Stage::Find(sign);
    const Follow* follow = found ? found->Get<Follow>() : nullptr;
    return follow && follow->Target() == &Steering::The()->owner;
}

const Object* Launcher(int which) { return Stage::Find("launcher" + std::to_string(which)); }
bool Shines(const Object& sign) { return sign.InScene() && sign.Get<Sprite>()->alpha > 0.5f; }

bool IsIn(const std::vector<Disc>& any, Vec2 place) {
    return std::ranges::any_of(any, [=](const Disc& one) { return one.Has(place); });
}

/// How far the frog sprays around itself, or is about to; 0 if it doesn't.
float Sprays(const Object& frog) {
    constexpr float first = 9, second = 14;  // arena
    const Object* spray = Stage::Find("shoot");
    const bool flies = spray && !spray->Get<Particles>()->Over();
    return !flies && !Stage::Find("bend") ? 0 : frog.Position().y > 0 ? first : second;
}

/// A safe place at a cannon: it can also be used by an ant that stands beside it.
std::optional<Vec2> Beside(Vec2 cannon, const std::function<bool(Vec2)>& safe) {
    constexpr float side = 0.9f, apart = 45;
    if (safe(cannon)) return cannon;
    for (float turn = 0; turn < 360; turn += apart) {
        const Vec2 place = cannon + Turned({side, 0}, turn);
        if (safe(place)) return place;
    }
    return {};
}

/// The nearest safe place that is out of reach of an attack from `middle`.
Vec2 Around(Vec2 middle, float reach, const std::function<bool(Vec2)>& safe) {
    constexpr float beside = 1, apart = 10;
    const Vec2 here = Here(), away = (here - middle).Unit() * (reach + beside);
    Vec2 best = here;
    float least = std::numeric_limits<float>::max();
    for (float turn = 0; turn < 360; turn += apart) {
        const Vec2 place = middle + Turned(away, turn);
        if (Distance(place, here) >= least || !safe(place) || WallBetween(here, place)) continue;
        least = Distance(place, here);
        best = place;
    }
    return best;
}

/// Where to bring poison. All have agreed on the edges of the second arena, behind its cannons, where it is in nobody's
/// way.
Vec2 WhereNobodyStands(const std::function<bool(Vec2)>& safe) {
    constexpr Vec2 edges[] = {{9, -12.5f},  {17, -12.5f}, {20, -12.5f}, {23, -12.5f}, {26, -12.5f},
                              {29, -12.5f}, {32, -12.5f}, {24, -33.5f}, {31, -33.5f}, {39, -20},
                              {39, -23},    {39, -26},    {39, -29},    {39, -32}};
    const auto costs = [&](Vec2 place) { return Distance(place, Here()) + (safe(place) ? 0.0f : 100.0f); };
    return *std::ranges::min_element(edges, {}, costs);
}

}  // namespace

void Chores::Watch() {
    WatchFrog();
    WatchShield();
    WatchPoison();
    if (Launcher(1)) WatchBalls();
    if (Stage::Find("tonguetelepos")) WatchRows();
}

bool Chores::Aims() const {
    constexpr float good = 28;  // points to both sides
    const Object* arrow = Stage::Find("arrowbar");
    return arrow && std::abs(arrow->LocalPosition().x) < good;
}

std::optional<Vec2> Chores::Foe() const {
    const Object* frog = Own("Cannon") ? Stage::Find("boss") : nullptr;
    return frog ? std::optional(frog->Position()) : std::nullopt;
}

std::optional<Vec2> Chores::Place(const std::function<bool(Vec2)>& looksSafe) const {
    const Object* cannon = Own("Cannon");
    const Object* frog = Stage::Find("boss");
    if (!cannon || !frog) return {};
    const auto safe = [&](Vec2 place) { return looksSafe(place) && !IsIn(pools, place); };
    if (const Object* leaf = Own("Leaf")) return leaf->Position();
    if (const auto place = BesideFly()) return place;
    if (const auto place = InTheWay(safe)) return place;
    if (const auto place = OffTheRows(safe)) return place;
    if (IsMeant("arrow")) {
        const auto logs = Stage::WithTag("FrogLog");
        const auto away = [](const Object* log) { return Distance(log->Position(), Here()); };
        const Vec2 log = (*std::ranges::min_element(logs, {}, away))->Position();
        return log + (log - frog->Position()).Unit() * 2;
    }
    constexpr double comes = 4.8;  // seconds after the mark; then the player walks away from the puddle
    if (marked > 0 && Clock::Real() < marked + comes) return WhereNobodyStands(safe);
    // An ant that takes a cannon loses the water that it has drunk.
    const float far = Sprays(*frog);
    const bool shoots = !spits && Distance(cannon->Position(), frog->Position()) > far;
    if (const auto place = shoots ? Beside(cannon->Position(), safe) : std::nullopt) return place;
    return far > 0 ? std::optional(Around(frog->Position(), far, safe)) : std::nullopt;
}

Vec2 Chores::WayTo(Vec2 place) const {
    constexpr float logs = 6, bites = 2;
    std::vector<Disc> around = pools;
    const Object* frog = Stage::FirstWithTag("FrogLog") ? Stage::Find("boss") : nullptr;
    if (frog) around.push_back({frog->Position(), std::max(logs, Sprays(*frog))});
    if (const Object* fly = Stage::Find("fly")) around.push_back({fly->Position(), bites});
    return FirstTurn(Here(), place, around);
}

const Object* Chores::Own(const char* kind) const {
    constexpr float farthest = 26;  // anything farther away is in the other arena
    const Object* found = entered ? Stage::Find(kind + std::to_string(number)) : nullptr;
    return found && Distance(found->Position(), Here()) < farthest ? found : nullptr;
}

/// Players 4 and 5 spit at the shield all the time. The others help them when it has grown.
void Chores::WatchShield() {
    constexpr float grown = 0.6f, gone = 0.25f;
    const Object* bar = Stage::Find("HPBarShield");
    if (!bar) return;
    const float shield = bar->Get<Image>()->fill;
    spits = number == 4 || number == 5 || shield > (spits ? gone : grown);
}

void Chores::WatchPoison() {
    constexpr float ant = 0.5f;
    marked = !IsMeant("poisonicon") ? 0 : marked > 0 ? marked : Clock::Real();
    pools.clear();
    poison.clear();
    for (const Object* pool : Stage::InScene()) {
        if (!pool->Get<CoopPoisonPuddle>()) continue;
        pools.push_back({pool->Position(), pool->Get<Collider>()->Outline().size.x / 2 + ant});
        if (pool->Name() == "Poison") poison.push_back(pools.back());
    }
}

bool Chores::Kills(Vec2 place) const { return IsIn(poison, place); }

// --- The fly ---

/// The player's small frog is the one beside the player's cannon, which has another number.
void Chores::WatchFrog() {
    const Object* before = std::exchange(small, Stage::Find("Colorfrog" + std::to_string((number + 3) % 8 + 1)));
    if (!small) return;
    const bool now = small->Get<Animator>()->Flag("black");
    if (std::exchange(dark, now) != now || !before) turned = Clock::Real();
}

/// The fly flies straight at the player. When the small frog has the same shade as the fly, it has to be between the
/// two. Until then, the player leads the fly past it.
std::optional<Vec2> Chores::BesideFly() const {
    constexpr float touches = 1.6f, speed = 2, beyond = 2.8f, past = 5;
    constexpr double stays = 2;  // seconds of the same shade
    const Object* fly = Stage::Find("fly");
    if (!fly || !small) return {};
    const Vec2 way = small->Position() - fly->Position();
    const double arrives = Clock::Real() - turned + (way.Length() - touches) / speed;
    const bool then = dark != (static_cast<int>(arrives / stays) % 2 == 1);
    const bool wants = then == fly->Get<FrogFly>()->dark;
    const Vec2 aside = Turned(way.Unit() * past, 90), there = fly->Position();
    const Vec2 left = there + aside, right = there - aside;
    if (wants) return small->Position() + way.Unit() * beyond;
    return Distance(left, Here()) < Distance(right, Here()) ? left : right;
}

// --- Balls ---

void Chores::WatchBalls() {
    const bool shines = Shines(*Launcher(1)->Child("pattern"));
    bool fly = false;
    for (int each = 1; each <= launchers; ++each) {
        const Object& launcher = *Launcher(each);
        const auto* sign = launcher.Child("pattern")->Get<Sprite>();
        if (shines && !tells && sign->Shown().name.ends_with("venom")) venom.push_back({told, each});
        fly = fly || launcher.Child("smokeball")->InScene();
    }
    told += shines && !tells;
    shot += flies && !fly;
    tells = shines;
    flies = fly;
}

/// The distance to the path of the nearest ball that isn't the player's own.
float Chores::OffTheWays(Vec2 place, int own) const {
    float nearest = std::numeric_limits<float>::max();
    for (int each = 1; each <= launchers; ++each) {
        const Vec2 from = Launcher(each)->Position(), way = (Stage::Find("boss")->Position() - from).Unit();
        if (each != own) nearest = std::min(nearest, std::abs(Dot(place - from, Turned(way, 90))));
    }
    return nearest;
}

/// In the path of the player's ball when it is the next one to be shot; before and after that, beside the path. The
/// other balls must fly past.
std::optional<Vec2> Chores::InTheWay(const std::function<bool(Vec2)>& safe) const {
    constexpr float nearest = 3, farthest = 24, aside = 2, clear = 1.7f;
    if (!Launcher(1)) return {};
    const auto own = static_cast<size_t>(number) - 1;
    const Ball ball = own < venom.size() ? venom[own] : Ball{-1, 3};
    const Object& launcher = *Launcher(ball.launcher);
    const bool next = shot == ball.volley && (!flies || launcher.Child("smokeball")->InScene());
    const Vec2 from = launcher.Position(), way = (Stage::Find("boss")->Position() - from).Unit();
    std::optional<Vec2> best;
    for (float far = nearest; far < farthest; far += 0.5f) {
        for (const float side : {-aside, aside}) {
            const Vec2 there = from + way * far, beside = there + Turned(way, 90) * side;
            if (!safe(there) || !safe(beside) || OffTheWays(there, ball.launcher) < clear ||
                OffTheWays(beside, 0) < clear)
                continue;
            const Vec2 place = next ? there : beside;
            if (!best || Distance(place, Here()) < Distance(*best, Here())) best = place;
        }
    }
    return best;
}

// --- Rows ---

void Chores::WatchRows() {
    const auto& rows = Stage::Find("tonguetelepos")->Children();
    for (size_t row = 0; row < rows.size(); ++row) {
        if (Shines(*rows[row]) && (order.empty() || order.back() != row)) order.push_back(row);
    }
    const Object* tongue = Stage::Find("tonguetele");
    if (!tongue) {
        if (passed > 0) order.clear();
        passed = 0;
        tip = 0;
        return;
    }
    const float before = std::exchange(tip, tongue->Position().x + tongue->Need<Sprite>("lick").size.x);
    if (before > Here().x && tip <= Here().x) ++passed;
}

/// Near the edge between two rows, on the side that isn't swept next, and not too near the frog's mouth.
std::optional<Vec2> Chores::OffTheRows(const std::function<bool(Vec2)>& safe) const {
    constexpr float room = 13, beside = 0.9f;
    if (order.empty()) return {};
    const auto& rows = Stage::Find("tonguetelepos")->Children();
    const float farthest = rows[0]->Position().x + rows[0]->Get<Sprite>()->size.x / 2 - 1, nearest = farthest - room;
    const size_t below = Here().y < (rows[1]->Position().y + rows[2]->Position().y) / 2 ? 0 : 2;
    const float edge = (rows[below]->Position().y + rows[below + 1]->Position().y) / 2;
    const auto next = std::find_if(order.begin() + static_cast<std::ptrdiff_t>(std::min(passed, order.size())),
                                   order.end(), [=](size_t row) { return row / 2 == below / 2; });
    const bool up = next != order.end() && *next == below;
    const Vec2 here{std::clamp(Here().x, nearest, farthest), edge + (up ? beside : -beside)};
    for (float away = 0; away < farthest - nearest; away += 0.5f) {
        for (const Vec2 place : {here + Vec2{away, 0}, here - Vec2{away, 0}}) {
            const bool there = place.x >= nearest && place.x <= farthest;
            if (there && safe(place) && safe({place.x, 2 * edge - place.y})) return place;
        }
    }
    return here;
}
