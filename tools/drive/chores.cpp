#include "tools/drive/chores.h"

#include <cmath>
#include <limits>

#include "coop/fighters/frog/frog_fly.h"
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

}  // namespace

void Chores::Watch() {
    WatchFrog();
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
    if (const Object* leaf = Nearby(Own("Leaf"))) return leaf->Position();
    if (const auto place = BesideFly()) return place;
    if (const auto place = InTheWay(safe)) return place;
    if (const auto place = OffTheRows()) return place;
    if (IsMeant("arrow")) {
        const auto logs = Stage::WithTag("FrogLog");
        const auto away = [](const Object* log) { return Distance(log->Position(), Here()); };
        const Vec2 log = (*std::ranges::min_element(logs, {}, away))->Position();
        return log + (log - frog->Position()).Unit() * 2;
    }
    // Where nobody needs to stand.
    if (IsMeant("poisonicon")) return frog->Position() + Vec2{34, Here().y > frog->Position().y ? 10.0f : -8.0f};
    const Object* shield = Stage::Find("HPBarShield");
    if (shield && shield->Get<Image>()->fill > 0.5f) return {};
    return cannon->Position();
}

// --- The fly ---

/// Whoever runs past a fly's nose is caught.
static Vec2 AroundIt(Vec2 fly, Vec2 goal) {
    constexpr float wide = 2, wider = 3.5f;
    const Vec2 here = Here(), way = goal - here;
    const float share = std::clamp(Dot(fly - here, way) / std::max(way.Squared(), 0.01f), 0.0f, 1.0f);
    const Vec2 aside = here + way * share - fly;
    return share > 0 && aside.Length() < wide ? fly + aside.Unit() * wider : goal;
}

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
    const Vec2 beside = Distance(left, Here()) < Distance(right, Here()) ? left : right;
    return AroundIt(there, wants ? small->Position() + way.Unit() * beyond : beside);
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
    constexpr float nearest = 6, farthest = 24;
    constexpr Vec2 aside{0, 2};
    const auto own = static_cast<size_t>(number) - 1;
    if (!Launcher(1)) return {};
    const Ball ball = own < venom.size() ? venom[own] : Ball{-1, 1};
    const bool next = shot == ball.volley;
    const Vec2 from = Launcher(ball.launcher)->Position(), way = (Stage::Find("boss")->Position() - from).Unit();
    for (float far = nearest; far < farthest; ++far) {
        const Vec2 place = from + way * far + (next ? Vec2{} : aside);
        if (safe(place)) return place;
    }
    return {};
}

// --- Rows ---

void Chores::WatchRows() {
    const auto& rows = Stage::Find("tonguetelepos")->Children();
    for (size_t row = 0; row < rows.size(); ++row) {
        if (Shines(*rows[row]) && (order.empty() || order.back() != row)) order.push_back(row);
    }
    const Object* tongue = Stage::Find("tonguetele");
    if (tongue && tongue->Position().y != lick) {
        lick = tongue->Position().y;
        ++licked;
    }
    if (tongue || licked == 0) return;
    order.clear();
    licked = 0;
    lick = 0;
}

/// In the nearest row that is not swept now, and better not next either.
std::optional<Vec2> Chores::OffTheRows() const {
    if (order.empty()) return {};
    const auto& rows = Stage::Find("tonguetelepos")->Children();
    const auto away = [](const Object* row) { return std::abs(row->Position().y - Here().y); };
    const size_t now = licked > 0 ? order[std::min(licked, order.size()) - 1] : rows.size();
    const size_t next = licked < order.size() ? order[licked] : rows.size();
    float least = std::numeric_limits<float>::max();
    Vec2 best;
    for (size_t row = 0; row < rows.size(); ++row) {
        const float between = now < rows.size() ? (rows[now]->Position().y - Here().y) * (rows[now]->Position().y - rows[row]->Position().y) : 1;
        const float cost = away(rows[row]) + (row == now || between < 0 ? 100.0f : 0.0f) + (row == next ? 20.0f : 0.0f);
        if (cost >= least) continue;
        least = cost;
        best = {Here().x, rows[row]->Position().y};
    }
    return best;
}
