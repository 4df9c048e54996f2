#include "tools/drive/fight.h"

#include <spdlog/fmt/fmt.h>

#include "platform/input/touch.h"
#include "platform/physics/collider.h"
#include "platform/picture/canvas.h"
#include "platform/picture/window.h"
#include "platform/stage/clock.h"
#include "platform/stage/stage.h"
#include "platform/widgets/interface.h"
#include "platform/widgets/joystick.h"
#include "platform/widgets/label.h"
#include "tools/drive/chores.h"
#include "tools/drive/danger.h"
#include "tools/drive/losses.h"
#include "tools/drive/player.h"
#include "tools/drive/search.h"
#include "units/fighter.h"
#include "units/steering.h"

namespace {

constexpr double thinks = 0.1;  // seconds from one decision to the next

// A blow is over after `calm` seconds without a sign of it. But if it reaches far and the enemy is out of sight, it may
// last for `unseen` seconds after its warning.
constexpr double calm = 0.25, unseen = 7;
// Seconds without an enemy until the player looks for another one, or gives up.
constexpr double hesitates = 2, givesUp = 150;

// Map units.
constexpr float turning = 9.5f;          // the farthest reach of attacks that turn
constexpr float near = 2.5f, aside = 5;  // from an enemy: to send soldiers, and to watch them fight
constexpr float spits = 6.5f;            // how far an ant can spit
constexpr float wide = 0.7f;             // a safe distance from danger
constexpr float step = 0.8f;             // between the places to choose from
constexpr Vec2 margin{3, 3};             // edges of the screen, where the surroundings of an enemy are cut off

bool Alive(const Fighter& fighter) { return !fighter.dead && fighter.How() == Fighter::State::Ground; }

float Size(const Fighter& fighter) {
    const auto* collider = fighter.owner.Get<Collider>();
    return collider ? collider->Outline().size.x : 0;
}
/// The army isn't sent at ants: soldiers attack them by themselves.
bool IsAnt(const Fighter& fighter) { return Size(fighter) < 1.5f; }
/// How important an enemy is: size counts more than distance.
float Matters(const Fighter& enemy, Vec2 here) { return 8 * Size(enemy) - Distance(enemy.owner.Position(), here); }

/// The puddle that is the smallest detour on the way there.
const Object* WaterBetween(Vec2 here, Vec2 there) {
    const Object* found = nullptr;
    const auto way = [=](const Object* one) {
        return Distance(one->Position(), here) + Distance(one->Position(), there);
    };
    for (const Object* one : Stage::InScene()) {
        if (one->Name() == "Puddle" && (!found || way(one) < way(found))) found = one;
    }
    return found;
}

/// The seconds left on the screen's clock; empty if there is none.
std::optional<int> TimeLeft() {
    for (const Object* object : Stage::InScene()) {
        const auto* label = object->Get<Label>();
        int minutes = 0, seconds = 0;
        if (label && std::sscanf(label->Text().c_str(), "Time left: %d:%d", &minutes, &seconds) == 2) {
            return 60 * minutes + seconds;
        }
    }
    return {};
}

class Fighting {
public:
    /// `number` is the player's number among friends: see Chores.
    explicit Fighting(int number) : chores(number), raids(TimeLeft().has_value()) {}

    /// Call this in every frame: returns the direction in which to pull the joystick.
    Vec2 Thumb();
    /// Plants a paralysing plant with a tap on the map. Call this while the joystick isn't held.
    void Tap();
    /// Whether there has been no enemy for so long that the fight must be over.
    bool Over() const { return Clock::Real() > met + givesUp; }

private:
    void Look();
    void LookAround(const Area& view);
    void TakeTime();
    /// Whether the soldiers can go on biting, and still get away before the blow falls.
    bool HasTime() const;
    void Command();
    void Attack();
    Vec2 Crowd() const;
    /// Whether the soldiers are near enough to go through a door together. In a raid, an ant that goes alone dies
    /// before its army comes.
    bool Gathered();
    Vec2 Wish();
    float Cost(Vec2 place, float far, float enough) const;
    void Choose();
    bool Strikes() const { return Clock::Real() < over; }
    bool Threatened(const Fighter& soldier) const { return danger.Away(soldier.owner.Position()) < 0.4f; }

    Danger danger;
    Losses losses;
    Search search;
    Chores chores;
    std::optional<Vec2> chore;  // where the player has to be, according to `chores`
    const bool raids;           // only in raids, the clock runs from the beginning

    double next = 0;             // when to decide again
    double met = Clock::Real();  // when there was last an enemy
    double reached = 0;          // when there was last one on the ground
    Vec2 here = Steering::The()->owner.Position(), goal = here;
    const Fighter* enemy = nullptr;
    Vec2 there = here;  // where the enemy was last seen
    bool left = false;  // it has just walked off the screen
    std::vector<const Fighter*> soldiers;
    std::vector<Vec2> ants, large;  // places of the enemies on the screen
    const Object* door = nullptr;   // the door to take when no enemy is left
    const Object* water = nullptr;  // to drink from
    bool plants = false;            // a paralysing plant is ready to be planted

    bool sent = false;                // the soldiers are attacking the enemy
    float stray = 3;                  // how far they are from the player's ant otherwise
    double gathered = 0;              // when enough of them were last around the ant
    double offered = 0;               // when they could last be sent at the enemy, or it was too far away to try
    const Fighter* spared = nullptr;  // an enemy that they can't be sent at before others are dead

    double warned = -unseen;  // when a warning of a blow was last shown
    double over = 0;          // when that blow will be over
    float reach = 0;          // of that blow, in any direction, as the enemy may turn
    float struck = 0;         // reach of the latest blow
    double since = 0;         // when the present warning appeared; 0: there is none
    double lasts = 0;         // how long the shortest warning took; 0 before the first
};

// The same buttons have different names in different scenes.
constexpr std::array attack{"touchmenu/menu/attack", "attackbt"};
constexpr std::array retreat{"touchmenu/menu/retreat", "retirebt", "cancelatkbt"};

bool Offers(const char* button) { return Interface::PressPath(button).obstacle.empty(); }

bool Press(const char* button) {
    const Interface::Aim aim = Interface::PressPath(button);
    if (aim.obstacle.empty()) Player::Touch(aim.screen);
    return aim.obstacle.empty();
}

Vec2 Fighting::Thumb() {
    danger.Watch();
    losses.Watch();
    const Steering* ant = Steering::The();
    if (!ant || !Camera::The()) return {};
    constexpr float leap = 5;
    const Vec2 before = std::exchange(here, ant->owner.Position());
    if (Distance(before, here) > leap) {  // through a door
        search.Enter(here, std::exchange(spared, nullptr));
        chores.Enter();
        there = here;
        met = Clock::Real();
    }
    if (Clock::Real() >= next) {
        next = Clock::Real() + thinks;
        Look();
        Command();
        Choose();
    }
    chores.Watch();
    if (chores.Aims()) Press("cannonbt");
    const Vec2 way = goal - here;
    return way.Length() < 0.2f ? Vec2{} : way.Unit();
}

/// Finds the most important enemy, and all others on the screen. In a raid, flying enemies will land, so it is worth
/// waiting for them for a while.
void Fighting::LookAround(const Area& view) {
    constexpr double lands = 12;  // seconds
    const Fighter* before = std::exchange(enemy, nullptr);
    constexpr float steady = 3;  // map units by which another enemy must be nearer
    const auto matters = [&](const Fighter* one) { return Matters(*one, here) + (one == before ? steady : 0); };
    soldiers.clear();
    ants.clear();
    large.clear();
    left = false;
    for (const Fighter* one : Fighter::All()) {
        const Vec2 place = one->owner.Position();
        if (one == before) left = Alive(*one) && !view.Has(place);
        if (one->dead || !view.Has(place)) continue;
        if (one->Whose() == Side::Ours) {
            if (!Alive(*one) || &one->What() == &Kind::Player) continue;
            soldiers.push_back(one);
            const float away = Distance(place, here);
            if (!sent && Distance(here, goal) < 0.2f && away < 5) stray += (1.6f * away - stray) * 0.003f;
        } else if (Alive(*one)) {
            const bool works = raids && &one->What() == &Kind::RedWorker;  // the soldiers kill those by themselves
            if (!works && one != spared && (!enemy || matters(one) > matters(enemy))) enemy = one;
            (IsAnt(*one) ? ants : large).push_back(place);
        } else if (raids && one->How() == Fighter::State::Flying && Clock::Real() < reached + lands) {
            met = Clock::Real();
        }
    }
}

void Fighting::Look() {
    const Area view = Camera::The()->View(), clear{view.middle, view.size - margin * 2};
    LookAround(view);
    search.See(view);
    if (const auto foe = enemy ? std::optional(enemy->owner.Position()) : chores.Foe()) {
        there = *foe;
        met = reached = Clock::Real();
        search.Found(there);
    } else if (left) {
        search.Lost();
    }
    if (Strikes()) search.Stop();
    const bool alone = Clock::Real() > met + hesitates;
    if (alone) search.Go(here, view, met, spared);
    door = alone ? search.Door() : nullptr;
    TakeTime();
    const bool strikes = enemy && danger.Away(there) < 4;
    const bool threatened = std::ranges::any_of(soldiers, [this](const Fighter* one) { return Threatened(*one); });
    if (Strikes()) met = Clock::Real();
    const bool sees = enemy && clear.Has(there);
    const bool fears = !sees && reach > aside && Clock::Real() < warned + unseen;
    if (strikes || threatened || fears) over = Clock::Real() + calm;
    if (Clock::Real() > over + calm) reach = 0;
    const float turns = soldiers.empty() ? std::max(turning, danger.Farthest(there)) : turning;
    if (reach > 0) struck = reach;
    if (Strikes() && enemy) reach = std::max(reach, danger.Turns() ? turns : danger.Around(there));
}

void Fighting::TakeTime() {
    const double now = Clock::Real();
    if (danger.Warns()) warned = now;
    if (danger.Warns() && since == 0) {
        since = now;
        if (enemy) reach = 0;
    }
    if (danger.Warns() || since == 0) return;
    lasts = lasts > 0 ? std::min(lasts, now - since) : now - since;
    since = 0;
}

bool Fighting::HasTime() const {
    constexpr float speed = 3.5f;  // of soldiers, map units a second
    constexpr double reacts = 1;   // seconds until all of them have turned round
    float way = 0;
    const float free = std::min(danger.Away(goal), Distance(goal, there) - reach);
    for (const Fighter* one : soldiers) way = std::max(way, Distance(one->owner.Position(), goal) - free);
    return danger.Warns() && Clock::Real() < since + lasts - way / speed - reacts;
}

void Fighting::Command() {
    if (Strikes()) {
        if (!HasTime()) std::ranges::any_of(retreat, Press);
    } else if (enemy) {
        Attack();
    }
    if (!enemy || Strikes()) offered = Clock::Real();
    if (!enemy && std::ranges::any_of(attack, Offers)) spared = nullptr;
    if (door && Distance(door->Position(), here) < aside && Gathered()) Press("lavenderbt");
    sent = std::ranges::any_of(retreat, Offers);
    // Without soldiers, the ant drinks water and spits it.
    const bool full = Offers("spitbt");
    if (full && enemy && Distance(here, there) < spits) Press("spitbt");
    water = soldiers.empty() && !full ? WaterBetween(here, there) : nullptr;
    chore = chores.Place([this](Vec2 place) { return danger.Away(place) > wide; });
}

void Fighting::Attack() {
    Press("deployallbt");
    const bool ant = IsAnt(*enemy);
    if (!ant && !plants) plants = Press("parabt");
    const bool could = std::ranges::any_of(attack, Press) || sent || ant || Distance(here, there) > near + wide;
    if (could) offered = Clock::Real();
    if (raids && Clock::Real() > offered + hesitates) spared = enemy;
}

/// The place where the plant's cloud reaches most of the large enemies.
Vec2 Fighting::Crowd() const {
    constexpr float spreads = 4;
    Vec2 best = there;
    ptrdiff_t most = 0;
    for (const Vec2 one : large) {
        for (const Vec2 other : large) {
            const Vec2 between = (one + other) / 2;
            const auto reached =
                std::ranges::count_if(large, [=](Vec2 each) { return Distance(each, between) < spreads; });
            if (reached > most) best = between;
            most = std::max(most, reached);
        }
    }
    return best;
}

void Fighting::Tap() {
    const Vec2 place = Camera::The()->ToScreen(Crowd());
    if (plants && !Interface::At(place)) Player::Touch(place);
    plants = plants && Interface::At(place);
}

bool Fighting::Gathered() {
    constexpr double patience = 6;  // seconds
    constexpr float together = 6;
    const auto follows = [](const Fighter* one) { return !one->dead && &one->What() == &Kind::SoldierArmy; };
    const auto all = std::ranges::count_if(Fighter::All(), follows);
    const auto around = std::ranges::count_if(
        soldiers, [&](const Fighter* one) { return follows(one) && Distance(one->owner.Position(), here) < together; });
    if (2 * around >= all || !raids) gathered = Clock::Real();
    return Clock::Real() < gathered + 0.2 || Clock::Real() > gathered + patience;
}

Vec2 Fighting::Wish() {
    if (door) return Gathered() ? door->Position() : here;
    if (chore) return *chore;
    if (water) return water->Position();
    if (const auto corner = search.Corner()) return *corner;
    const float close = soldiers.empty() ? spits - 0.5f : raids ? near - 0.3f : near;
    const float away = Strikes() ? std::max(reach, 3.0f) : sent || (enemy && IsAnt(*enemy) && !raids) ? aside : close;
    return there + (here - there).Unit() * away;
}

/// How bad it is to go straight to a place at the distance `far`. Stops counting when the cost is more than `enough`,
/// since the place won't be chosen then.
float Fighting::Cost(Vec2 place, float far, float enough) const {
    const bool flees = danger.AwayFromAll(here) < wide;
    const float crossing = flees || danger.Warns() ? 5 : 50;  // after the warning, the blow falls on the marked ground
    const float together = soldiers.empty() ? wide : stray;   // the soldiers come along
    float cost = (flees ? 3 : 0.2f) * far;
    for (float way = far; way >= 0 && cost < enough; way -= step) {
        const Vec2 ground = StepToward(here, place, way);
        const float away = danger.AwayFromAll(ground);
        if (way < far && away < wide) cost += chores.Kills(ground) ? 300 : crossing;
        if (way == far && away < together) cost += away < wide ? 120 : 20;
    }
    for (const Vec2 ant : ants) cost += 4 * std::max(0.0f, near - Distance(ant, place));
    if (chore) return cost;
    // While soldiers attack the enemy, it may strike again, as far as before. The ant keeps out of that reach, unless
    // it is too far.
    const float apart = reach > 0 ? reach + stray : sent && struck < aside - 1 ? struck + 1 : 0;
    const Area view{place, Camera::The()->View().size - margin * 2};
    cost += 5 * std::max(0.0f, apart - Distance(place, there));
    return cost + ((enemy || Strikes()) && !water && !view.Has(there) ? 10 : 0);
}

/// Chooses a goal that is as near as possible to `Wish`, out of danger, and quickly reached.
void Fighting::Choose() {
    constexpr float farthest = 16, around = 15, doorway = 2;
    if (door && Distance(door->Position(), here) < doorway) return void(goal = door->Position());
    const Vec2 wish = chores.WayTo(Wish());
    float least = std::numeric_limits<float>::max();
    for (float far = 0; far < farthest; far += step) {
        for (float turn = 0; turn < 360; turn += around) {
            const Vec2 place = here + Turned({far, 0}, turn);
            const float missing = Distance(place, wish), cost = missing + Cost(place, far, least - missing);
            if (cost >= least || !Search::Open(here, place, door)) continue;
            least = cost;
            goal = place;
        }
    }
}

/// Zooms out with the mouse wheel, as far as possible.
void ZoomOut() {
    Touches::Move(0, Window::Size() / 2);
    Player::RunFrame();
    Touches::Turn(-9);
    Player::Wait(0.5);
}

}  // namespace

void Fight(const Step& step) {
    const auto* joystick = Stage::First<Joystick>();
    if (!joystick) throw StepFailed("there is no joystick: the options have a switch for it");
    ZoomOut();
    Fighting player(static_cast<int>(step.Number(1)));
    constexpr double atOnce = 0.5, patience = 4;  // seconds
    const double begun = Clock::Real();
    double free = begun;  // when no window last covered the joystick
    std::optional<int> limit;
    while (Clock::Real() < begun + step.Number(0) && !player.Over() && !Stage::Find("resultpanel")) {
        const bool dead = Steering::The()->owner.Get<Fighter>()->dead;
        if (dead) Press("window/ok");
        if (dead || Offers("joystick")) free = Clock::Real();
        if (Clock::Real() > free + patience) break;
        if (!limit) limit = TimeLeft();
        const Area place = joystick->Place();
        Player::Pull(Canvas::ToScreen(place.middle), atOnce,
                     [&] { return Canvas::ToScreen(place.middle + player.Thumb() * place.size / 2); });
        player.Tap();
    }
    if (limit) {
        fmt::print("      fought {} of {} s\n", *limit - TimeLeft().value_or(0), *limit);
    } else {
        fmt::print("      fought {:.0f} s\n", Clock::Real() - begun);
    }
}
