#include "tools/drive/fight.h"

#include <spdlog/fmt/fmt.h>

#include "platform/input/touch.h"
#include "platform/physics/collider.h"
#include "platform/physics/physics.h"
#include "platform/picture/canvas.h"
#include "platform/picture/window.h"
#include "platform/stage/clock.h"
#include "platform/stage/random.h"
#include "platform/stage/stage.h"
#include "platform/widgets/interface.h"
#include "platform/widgets/joystick.h"
#include "platform/widgets/label.h"
#include "tools/drive/chores.h"
#include "tools/drive/danger.h"
#include "tools/drive/losses.h"
#include "tools/drive/player.h"
#include "units/fighter.h"
#include "units/hazard.h"
#include "units/steering.h"
#include "units/walls.h"

namespace {

constexpr double thinks = 0.1;  // seconds from one decision to the next

// Seconds without a sign of it, until a blow is over; if he is out of sight meanwhile, as long as that since the last
// one.
constexpr double calm = 0.25, unseen = 7;
// And without an enemy, until it looks for another one or gives up.
constexpr double hesitates = 2, leaves = 150;

// Map units.
constexpr float turning = 9.5f;          // as far as anything reaches that turns
constexpr float near = 2.5f, aside = 5;  // from an enemy: where soldiers can be sent at him, and where one watches them
constexpr float spits = 6.5f;            // so far
constexpr float wide = 0.7f;             // so far from danger is safe
constexpr Vec2 margin{3, 3};             // of the screen, where one doesn't see what happens beside somebody

bool Alive(const Fighter& fighter) { return !fighter.dead && fighter.How() == Fighter::State::Ground; }

float Size(const Fighter& fighter) {
    const auto* collider = fighter.owner.Get<Collider>();
    return collider ? collider->Outline().size.x : 0;
}
/// An ant is nobody to send an army at: soldiers fight those by themselves.
bool IsAnt(const Fighter& fighter) { return Size(fighter) < 1.5f; }
/// What is larger is more important, however near the small ones are.
float Matters(const Fighter& enemy, Vec2 here) { return 8 * Size(enemy) - Distance(enemy.owner.Position(), here); }

/// To the next hall of a boss, or into a foreign nest.
bool LeadsOn(const Object& area) { return area.Name().starts_with("doornext") || area.Name() == "INredanthill"; }

/// Beside the ant, one points to what is far away.
const Object* Arrow() {
    const Object* shown = nullptr;
    for (const Object* part : Steering::The()->owner.Children()) {
        if (part->NameHas("antarrow") && part->Active()) shown = part;
    }
    return shown;
}

bool IsDoor(const Object& area) {
    const auto& door = Steering::The()->rules.door;
    return LeadsOn(area) || (door && door(area));
}

/// No wall stands between the two, nor any other door than this one.
bool Open(Vec2 from, Vec2 to, const Object* through) {
    constexpr float reach = 0.5f;
    for (Vec2 place = to; place != from; place = StepToward(place, from, reach)) {
        if (Distance(BesideWalls(place, reach), place) > 0.01f) return false;
        const auto leadsAway = [&](const Collider* met) { return &met->owner != through && IsDoor(met->owner); };
        if (std::ranges::any_of(Physics::InCircle(place, reach), leadsAway)) return false;
    }
    return true;
}

/// The water on the shortest way.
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

class Fighting {
public:
    /// The number that friends have agreed on: see Chores.
    explicit Fighting(int number) : chores(number) {}

    /// Where the thumb pulls the joystick, for every frame.
    Vec2 Thumb();
    /// What only a finger on the map does, for which it lets go of the joystick.
    void Tap();
    /// Nobody has been there for a while.
    bool Over() const { return Clock::Real() > met + leaves; }

private:
    void Look();
    /// Goes where it has not looked.
    void Search();
    void FindDoor(const Area& view);
    void TakeTime();
    /// Soldiers can bite on, and still be away when the blow falls.
    bool HasTime() const;
    void Command();
    Vec2 Wish() const;
    void Choose();
    bool Strikes() const { return Clock::Real() < over; }
    bool Threatened(const Fighter& soldier) const { return danger.Away(soldier.owner.Position()) < 0.4f; }

    Danger danger;
    Losses losses;
    Chores chores;
    std::optional<Vec2> chore;  // where that is
    double next = 0, met = Clock::Real();
    bool plants = false;  // it has a plant in hand that paralyses
    Vec2 here = Steering::The()->owner.Position(), goal = here;
    const Fighter* enemy = nullptr;
    const Object* door = nullptr;   // which leads on, when nobody is left
    const Object* water = nullptr;  // to drink from
    std::vector<const Fighter*> soldiers;
    std::vector<Vec2> ants;          // of the others
    std::vector<Vec2> searched;      // places where it has looked for somebody
    Vec2 seen = here, there = here;  // where the enemy was last, and where it looks for him
    double warned = -unseen;         // when a blow of his was last to fall,
    double walked = 0;               // until then, and it has stood there since
    Vec2 stood = here;
    double over = 0;    // and when that will be over
    float reach = 0;    // of that blow, from him; he may turn
    double since = 0;   // his warning shows,
    double lasts = 0;   // and that is how long the shortest took: 0 before the first
    bool sent = false;  // soldiers are at him;
    float stray = 3;    // otherwise they are so far around their ant
};

// The same in each place, under other names.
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
    if (Distance(before, here) > leap) {  // through a door: one comes into a hall from above
        seen = there = here - Vec2{0, 10};
        met = Clock::Real();
        searched.clear();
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

void Fighting::Look() {
    const Area view = Camera::The()->View();
    enemy = nullptr;
    soldiers.clear();
    ants.clear();
    for (const Fighter* one : Fighter::All()) {
        if (!Alive(*one) || !view.Has(one->owner.Position())) continue;
        if (one->Whose() != Side::Ours) {
            if (!enemy || Matters(*one, here) > Matters(*enemy, here)) enemy = one;
            if (IsAnt(*one)) ants.push_back(one->owner.Position());
        } else if (&one->What() != &Kind::Player) {
            soldiers.push_back(one);
            const float away = Distance(one->owner.Position(), here);
            if (!sent && Distance(here, goal) < 0.2f && away < 5) stray += (1.6f * away - stray) * 0.003f;
        }
    }
    const Area clear{view.middle, view.size - margin * 2};
    if (enemy) {
        there = seen = enemy->owner.Position();
        met = Clock::Real();
        searched.clear();
    }
    if (const auto foe = enemy ? std::nullopt : chores.Foe()) {
        there = seen = *foe;
        met = Clock::Real();
        searched.clear();
    }
    const bool arrived = searched.empty() ? clear.Has(there) : Distance(there, here) < 2;
    if (Strikes() || Distance(stood, here) > 0.5f) {
        walked = Clock::Real();
        stood = here;
    }
    const bool looked = arrived || Clock::Real() > walked + 1;
    if (looked && Clock::Real() > met + hesitates) Search();
    FindDoor(view);
    TakeTime();
    const bool strikes = enemy && danger.Away(there) < 4;
    const bool threatened = std::ranges::any_of(soldiers, [this](const Fighter* one) { return Threatened(*one); });
    if (Strikes()) met = Clock::Real();
    const bool sees = enemy && clear.Has(there);
    const bool fears = !sees && reach > aside && Clock::Real() < warned + unseen;
    if (strikes || threatened || fears) over = Clock::Real() + calm;
    if (Clock::Real() > over + calm) reach = 0;
    const float turns = soldiers.empty() ? std::max(turning, danger.Farthest(there)) : turning;
    if (Strikes() && enemy) reach = std::max(reach, danger.Turns() ? turns : danger.Around(there));
}

void Fighting::Search() {
    constexpr size_t nearby = 8;  // places
    constexpr float overlooks = 12, farthest = 24, apart = 2, around = 10;
    searched.push_back(here);
    searched.push_back(there);  // maybe something stands before it
    const Object* arrow = Arrow();
    if (arrow && (arrow->Name() == "antarrow" || searched.size() > nearby)) {
        there = here + Turned({around, 0}, arrow->Turn());
        return;
    }
    float best = std::numeric_limits<float>::lowest();
    for (float turn = 0; turn < 360; turn += around) {
        for (float far = apart; far < farthest; far += apart) {
            const Vec2 place = here + Turned({far, 0}, turn);
            if (!Open(here + Turned({far - apart, 0}, turn), place, nullptr)) break;
            float unseen = overlooks;
            for (const Vec2 before : searched) unseen = std::min(unseen, Distance(place, before));
            const float promises = unseen - 0.1f * Distance(place, seen);
            if (promises <= best) continue;
            best = promises;
            there = place;
        }
    }
}

void Fighting::FindDoor(const Area& view) {
    door = nullptr;
    if (Clock::Real() < met + hesitates) return;
    for (const Object* area : Stage::InScene()) {
        if (LeadsOn(*area) && view.Has(area->Position())) door = area;
    }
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
    constexpr double reacts = 1;   // seconds, all of them together
    float way = 0;
    const float free = std::min(danger.Away(goal), Distance(goal, there) - reach);
    for (const Fighter* one : soldiers) way = std::max(way, Distance(one->owner.Position(), goal) - free);
    return danger.Warns() && Clock::Real() < since + lasts - way / speed - reacts;
}

void Fighting::Command() {
    if (Strikes()) {
        if (!HasTime()) std::ranges::any_of(retreat, Press);
    } else if (enemy) {
        Press("deployallbt");
        if (!IsAnt(*enemy) && !plants) plants = Press("parabt");
        std::ranges::any_of(attack, Press);
    }
    sent = std::ranges::any_of(retreat, Offers);
    // Who has no soldiers drinks, and spits.
    const bool full = Offers("spitbt");
    if (full && enemy && Distance(here, there) < spits) Press("spitbt");
    water = soldiers.empty() && !full ? WaterBetween(here, there) : nullptr;
    chore = chores.Place([this](Vec2 place) { return danger.Away(place) > wide; });
}

void Fighting::Tap() {
    if (std::exchange(plants, false)) Player::Touch(Camera::The()->ToScreen(seen));
}

Vec2 Fighting::Wish() const {
    if (door) return door->Position();
    if (chore) return *chore;
    if (water) return water->Position();
    const float close = soldiers.empty() ? spits - 0.5f : near;
    const float away = Strikes() ? std::max(reach, 3.0f) : sent || (enemy && IsAnt(*enemy)) ? aside : close;
    return there + (here - there).Unit() * away;
}

/// As near as possible to where it wants to be, out of danger, and quickly.
void Fighting::Choose() {
    constexpr float farthest = 16, apart = 0.8f, around = 15, doorway = 2;
    if (door && Distance(door->Position(), here) < doorway) return void(goal = door->Position());
    const Vec2 wish = Wish();
    const bool flees = danger.AwayFromAll(here) < wide;
    const Vec2 view = Camera::The()->View().size - margin * 2;
    const float crossing = flees || danger.Warns() ? 5 : 50;  // what was marked is struck now
    const float together = soldiers.empty() ? wide : stray;   // they come the same way
    const bool watches = (enemy || Strikes()) && !chore && !water;
    float least = std::numeric_limits<float>::max();
    for (float far = 0; far < farthest; far += apart) {
        for (float turn = 0; turn < 360; turn += around) {
            const Vec2 place = here + Turned({far, 0}, turn);
            float cost = Distance(place, wish) + (flees ? 3 : 0.2f) * far;
            for (float way = far; way >= 0 && cost < least; way -= apart) {
                const Vec2 step = StepToward(here, place, way);
                const float away = danger.AwayFromAll(step);
                if (way < far && away < wide) cost += chores.Kills(step) ? 50 : crossing;
                if (way == far && away < together) cost += away < wide ? 120 : 20;
            }
            if (reach > 0) cost += 5 * std::max(0.0f, reach + stray - Distance(place, there));
            if (watches && !Area{place, view}.Has(there)) cost += 10;
            for (const Vec2 ant : ants) cost += 4 * std::max(0.0f, near - Distance(ant, place));
            if (cost >= least || !Open(here, place, door)) continue;
            least = cost;
            goal = place;
        }
    }
}

}  // namespace

/// Also what the clock says, where there is one.
void TellTime(double fought) {
    std::string clock;
    for (const Object* object : Stage::InScene()) {
        const auto* label = object->Get<Label>();
        if (label && label->Text().starts_with("Time left")) clock = ". " + label->Text();
    }
    fmt::print("      fought {:.0f} s{}\n", fought, clock);
}

/// As far as the wheel goes.
void ZoomOut() {
    Touches::Move(0, Window::Size() / 2);
    Player::RunFrame();
    Touches::Turn(-9);
    Player::Wait(0.5);
}

void Fight(const Step& step) {
    const auto* joystick = Stage::First<Joystick>();
    if (!joystick) throw StepFailed("there is no joystick: the options have a switch for it");
    ZoomOut();
    Fighting player(static_cast<int>(step.Number(1)));
    const Area place = joystick->Place();
    constexpr double atOnce = 0.5, patience = 4;  // seconds
    const double begun = Clock::Real();
    double free = begun;  // of a window over all
    while (Clock::Real() < begun + step.Number(0) && !player.Over()) {
        const bool dead = Steering::The()->owner.Get<Fighter>()->dead;
        if (dead) Press("window/ok");
        if (dead || Offers("joystick")) free = Clock::Real();
        if (Clock::Real() > free + patience) break;
        Player::Pull(Canvas::ToScreen(place.middle), atOnce,
                     [&] { return Canvas::ToScreen(place.middle + player.Thumb() * place.size / 2); });
        player.Tap();
    }
    TellTime(Clock::Real() - begun);
}
