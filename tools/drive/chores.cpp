#include "tools/drive/chores.h"

#include <cmath>
#include <limits>

#include "coop/fighters/frog/frog_fly.h"
#include "platform/physics/collider.h"
#include "platform/picture/animation.h"
#include "platform/picture/sprite.h"
#include "platform/stage/clock.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "platform/widgets/follow.h"
#include "platform/widgets/image.h"
#include "units/steering.h"

namespace {

constexpr int launchers = 4;

Vec2 Here() { return Steering::The()->owner.Position(); }

/// The map is larger than what he cares for at a time.
const Object* Nearby(const std::string& name) {
    constexpr float farthest = 26, gathering = 38;  // above this line all meet, and nobody fights
    const Object* found = Stage::Find(name);
    return found && Here().y < gathering && Distance(found->Position(), Here()) < farthest ? found : nullptr;
}

/// A sign hangs over his own ant.
bool IsMeant(const char* sign) {
    const Object* found = Stage::Find(sign);
    const Follow* follow = found ? found->Get<Follow>() : nullptr;
    return follow && follow->Target() == &Steering::The()->owner;
}

const Object* Launcher(int which) { return Stage::Find("launcher" + std::to_string(which)); }
bool Shines(const Object& sign) { return sign.InScene() && sign.Get<Sprite>()->alpha > 0.5f; }

/// Far from the frog, beside its second arena's cannons: whoever runs from it comes to neither.
Vec2 WhereNobodyStands(const std::function<bool(Vec2)>& safe) {
    constexpr Vec2 corners[] = {{26, -12.5f}, {29, -12.5f}, {32, -12.5f}, {31, -33.2f},
                                {21, -24},    {24, -24},    {27, -24}};
    const auto costs = [&](Vec2 place) { return Distance(place, Here()) + (safe(place) ? 0.0f : 100.0f); };
    return *std::ranges::min_element(corners, {}, costs);
}

/// The way to the goal leads so far around what stands in it.
Vec2 Around(Vec2 middle, float wide, Vec2 goal) {
    constexpr float wider = 1.5f;
    const Vec2 here = Here(), way = goal - here;
    const float share = std::clamp(Dot(middle - here, way) / std::max(way.Squared(), 0.01f), 0.0f, 1.0f);
    const Vec2 aside = here + way * share - middle;
    return share > 0 && share < 1 && aside.Length() < wide ? middle + aside.Unit() * (wide + wider) : goal;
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
    const Object* frog = Nearby(Own("Cannon")) ? Stage::Find("boss") : nullptr;
    return frog ? std::optional(frog->Position()) : std::nullopt;
}

std::optional<Vec2> Chores::Place(const std::function<bool(Vec2)>& safe) const {
    const Object* cannon = Nearby(Own("Cannon"));
    const Object* frog = Stage::Find("boss");
    if (!cannon || !frog) return {};
    constexpr float wide = 6;  // the logs lie around it
    if (const Object* leaf = Nearby(Own("Leaf"))) return Around(frog->Position(), wide, leaf->Position());
    if (const auto place = BesideFly()) return Around(frog->Position(), wide, *place);
    if (const auto place = InTheWay(safe)) return place;
    if (const auto place = OffTheRows()) return place;
    if (IsMeant("arrow")) {
        const auto logs = Stage::WithTag("FrogLog");
        const auto away = [](const Object* log) { return Distance(log->Position(), Here()); };
        const Vec2 log = (*std::ranges::min_element(logs, {}, away))->Position();
        return log + (log - frog->Position()).Unit() * 2;
    }
    if (IsMeant("poisonicon")) return WhereNobodyStands(safe);
    // While it sprays all around, either the water or the cannon is in its reach. Who holds a cannon has drunk in vain.
    constexpr float reach = 14, strong = 0.6f;
    const bool sprays = Stage::Find("bend") || frog->Need<Animator>("picture").Flag("spray");
    const bool shoots = sprays ? shield < strong && Distance(cannon->Position(), frog->Position()) > reach : !spits;
    return shoots && safe(cannon->Position()) ? std::optional(cannon->Position()) : std::nullopt;
}

/// Three wear its shield down all the time, and the others help them when it has grown.
void Chores::WatchShield() {
    constexpr float grown = 0.6f, gone = 0.25f;
    const Object* bar = Stage::Find("HPBarShield");
    if (!bar) return;
    shield = bar->Get<Image>()->fill;
    spits = (number >= 4 && number <= 6) || shield > (spits ? gone : grown);
}

void Chores::WatchPoison() {
    constexpr float ant = 0.5f;
    poison.clear();
    for (const Object* pool : Stage::InScene()) {
        if (pool->Name() != "Poison") continue;
        poison.push_back({pool->Position(), pool->Get<Collider>()->Outline().size.x / 2 + ant});
    }
}

bool Chores::Kills(Vec2 place) const {
    return std::ranges::any_of(poison, [=](const Pool& one) { return Distance(one.middle, place) < one.reach; });
}

// --- The fly ---

/// The one beside his cannon: they are counted from another corner.
void Chores::WatchFrog() {
    const Object* before = std::exchange(small, Stage::Find("Colorfrog" + std::to_string((number + 3) % 8 + 1)));
    if (!small) return;
    const bool now = small->Get<Animator>()->Flag("black");
    if (std::exchange(dark, now) != now || !before) turned = Clock::Real();
}

/// It comes straight after him: the small frog has to be between them when it is as dark as the fly. Until then he
/// leads it past.
std::optional<Vec2> Chores::BesideFly() const {
    constexpr float touches = 1.6f, speed = 2, beyond = 2.8f, past = 5, wide = 2;
    constexpr double stays = 2;  // seconds of the same shade
    const Object* fly = Stage::Find("fly");
    if (!fly || !small) return {};
    const Vec2 way = small->Position() - fly->Position();
    const double arrives = Clock::Real() - turned + (way.Length() - touches) / speed;
    const bool then = dark != (static_cast<int>(arrives / stays) % 2 == 1);
    const bool wants = then == fly->Get<FrogFly>()->dark;
    const Vec2 aside = Turned(way.Unit() * past, 90), there = fly->Position();
    const Vec2 left = there + aside, right = there - aside;
    const Vec2 beside = Distance(left, Here()) < Distance(right, Here()) ? left : right;
    return Around(there, wide, wants ? small->Position() + way.Unit() * beyond : beside);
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

/// Between two lanes, until his ball is the next one.
std::optional<Vec2> Chores::InTheWay(const std::function<bool(Vec2)>& safe) const {
    constexpr float nearest = 3, farthest = 8;  // beyond that the lanes are too close to stand between them
    constexpr float aside = 2;
    const auto own = static_cast<size_t>(number) - 1;
    if (!Launcher(1)) return {};
    const Ball ball = own < venom.size() ? venom[own] : Ball{-1, 1};
    const bool next = shot == ball.volley;
    const Vec2 from = Launcher(ball.launcher)->Position(), way = (Stage::Find("boss")->Position() - from).Unit();
    std::optional<Vec2> best;
    for (float far = nearest; far < farthest; far += 0.5f) {
        for (const float side : {-aside, aside}) {
            const Vec2 place = from + way * far + Vec2{0, next ? 0 : side};
            if (safe(place) && (!best || Distance(place, Here()) < Distance(*best, Here()))) best = place;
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

/// Beside the edge of two rows, far from its mouth: on the side that is not swept next.
std::optional<Vec2> Chores::OffTheRows() const {
    constexpr float far = 37, beside = 0.9f;
    if (order.empty()) return {};
    const auto& rows = Stage::Find("tonguetelepos")->Children();
    const size_t below = Here().y < (rows[1]->Position().y + rows[2]->Position().y) / 2 ? 0 : 2;
    const float edge = (rows[below]->Position().y + rows[below + 1]->Position().y) / 2;
    const auto next = std::find_if(order.begin() + static_cast<std::ptrdiff_t>(std::min(passed, order.size())),
                                   order.end(), [=](size_t row) { return row / 2 == below / 2; });
    const bool up = next != order.end() && *next == below;
    return Vec2{far, edge + (up ? beside : -beside)};
}
