/*
 * Carries out the steps of a script, either with touches and keys as a player would or by changing
 * the state of the game directly. Each step is a function that takes the parsed words, returns
 * when it has succeeded and throws StepFailed with a reason when it hasn't; `until` turns such a
 * failure into another try. For touches, a path or a place of the map becomes a point on the
 * screen, and Player runs the game's frames while the finger is down. The table at the end ties
 * the words of a script to these functions, and StepKinds hands it out.
 */
#include "tools/drive/steps.h"

#include <cmath>

#include <spdlog/fmt/fmt.h>

#include "coop/fighters/boss_health.h"
#include "coop/fighters/coop_boss.h"
#include "coop/fighters/frog/frog_boss.h"
#include "coop/framework/room_link.h"
#include "coop/framework/room_rules.h"
#include "coop/framework/shared_room.h"
#include "homemap/creature_spawning.h"
#include "homemap/follow_player.h"
#include "homemap/move_player.h"
#include "interface/timers.h"
#include "platform/adverts/adverts.h"
#include "platform/input/keyboard.h"
#include "platform/input/touch.h"
#include "platform/picture/camera.h"
#include "platform/picture/canvas.h"
#include "platform/picture/map_drawing.h"
#include "platform/picture/textures.h"
#include "platform/picture/window.h"
#include "platform/services/accounts.h"
#include "platform/services/services.h"
#include "platform/stage/clock.h"
#include "platform/stage/pool.h"
#include "platform/stage/stage.h"
#include "platform/widgets/drag.h"
#include "platform/widgets/interface.h"
#include "platform/widgets/joystick.h"
#include "platform/widgets/label.h"
#include "platform/widgets/slider.h"
#include "platform/widgets/text_field.h"
#include "state/account.h"
#include "state/coop.h"
#include "state/events.h"
#include "state/raid.h"
#include "state/shops.h"
#include "state/species.h"
#include "tools/drive/fight.h"
#include "tools/drive/listing.h"
#include "tools/drive/misfits.h"
#include "tools/drive/player.h"
#include "units/body.h"
#include "units/fighter.h"
#include "units/steering.h"

namespace {

// A wrong path ends the step with a message here, so callers get a reference and needn't check for
// null. Under `until`, an object that doesn't exist yet merely costs another try.
Object& Named(const std::string& path) {
    Object* object = Interface::Find(path);
    if (!object) throw StepFailed("there is no \"" + path + "\"");
    return *object;
}

// --- Fingers ---

/// Waits until a finger is heard there: players read what has only just appeared.
Vec2 Ready(const std::function<Vec2()>& place) {
    constexpr int patience = 5 * 60;  // frames
    // `place` is asked again in each round, up to 300 times, so a widget that slides in is touched
    // where it is by then. If `place` itself throws, the waiting ends at once: the patience is for
    // things that can be aimed at but aren't heard yet.
    for (int frame = 0; frame < patience; ++frame) {
        const Vec2 screen = place();
        if (Interface::Hears(screen)) return screen;
        Player::RunFrame();
    }
    throw StepFailed("what lies there never stays for long enough to be pressed");
}

// The obstacle that PressPath reports becomes the failure of the step without any waiting. A
// script that wants to wait for a widget puts `until` before the step.
Vec2 AimAt(const std::string& path) {
    return Ready([&] {
        const Interface::Aim aim = Interface::PressPath(path);
        if (!aim.obstacle.empty()) throw StepFailed(aim.obstacle);
        return aim.screen;
    });
}

void Press(const Step& step) { Player::Touch(AimAt(step[0])); }

void DragTo(const Step& step) {
    const Vec2 from = AimAt(step[0]);
    if (!Drag::Around(&Named(step[0]))) throw StepFailed("it cannot be dragged");
    // The goal may be any widget in the scene, pressable or not, because the finger is lifted
    // there and doesn't press it.
    const auto* goal = Named(step[1]).Get<Widget>();
    if (!goal || !goal->owner.InScene()) throw StepFailed("\"" + step[1] + "\" is hidden, or no widget");
    const Vec2 to = Canvas::ToScreen(goal->Place().middle);
    float way = 0;
    // Each call moves the finger on by a tenth of the way. After ten calls `min` holds it on the
    // goal, so that rounding can't carry it past before it is lifted.
    Player::Pull(from, 0.4, [&] { return Lerp(from, to, way = std::min(way + 0.1f, 1.0f)); });
}

/// Pulls the knob to and fro, by half as much each time, until it stands right.
void PullSlider(const Slider& slider, float wanted) {
    const Area place = slider.Place();
    float x = 0, leap = place.size.x / 2;
    const auto finger = [&] { return Canvas::ToScreen(place.middle + Vec2{x, 0}); };
    Player::Pull(finger(), 0.3, [&] {
        // Halved before its first use: on a slider 80 wide, the finger moves by 20, 10, 5 and so
        // on. The sum stays below 40, half the width, so the finger can't leave the slider.
        leap /= 2;
        // The value is the one that the finger's last position has brought about, and once it is
        // right, the finger rests. The comparison is exact, so the script must name a number at
        // which the slider can really stand.
        if (slider.Value() != wanted) x += slider.Value() < wanted ? leap : -leap;
        return finger();
    });
    if (slider.Value() != wanted) throw StepFailed(fmt::format("it stands at {:g}", slider.Value()));
}

void Type(const Step& step) {
    const Object& object = Named(step[0]);
    if (const auto* slider = object.Get<Slider>()) {
        // The place isn't needed, but this makes the step fail if the slider is hidden or covered,
        // which PullSlider doesn't check.
        AimAt(step[0]);
        return PullSlider(*slider, std::strtof(step[1].c_str(), nullptr));
    }
    const auto* field = object.Get<TextField>();
    if (!field) throw StepFailed("\"" + object.Path() + "\" is no text field");
    Press(step);
    // The old content is selected and deleted first, or the new text would be added to it. Both
    // come after the press, which gives the field the focus.
    Keyboard::Type({KeyPress::SelectAll, ""});
    Keyboard::Type({KeyPress::Delete, ""});
    Keyboard::Type(step[1]);
    // In a field of several lines, Enter can stand for a line break, so such a field is left with
    // Escape.
    Keyboard::Type({field->lines > 1 ? KeyPress::Escape : KeyPress::Enter, ""});
    Player::RunFrame();
}

/// Where on the screen this place of the map is, if a finger can touch it.
Vec2 OnScreen(Vec2 map) {
    const Camera* camera = Camera::The();
    if (!camera) throw StepFailed("there is no map");
    const Area view = camera->View();
    // Compared in the units of the map, before the place is converted. The message gives the
    // borders of the view, so that whoever writes the script can see how far to walk first.
    if (!view.Has(map)) {
        throw StepFailed(fmt::format("it lies off the screen, which shows x {:.1f} to {:.1f}, y {:.1f} to {:.1f}",
                                     view.Left(), view.Right(), view.Bottom(), view.Top()));
    }
    const Vec2 screen = camera->ToScreen(map);
    // A widget in front would take the touch, and the map would get nothing.
    if (const Widget* front = Interface::At(screen)) {
        throw StepFailed("it is covered by \"" + front->owner.Path() + "\"");
    }
    return screen;
}

void TapMap(Vec2 map) {
    // The point is worked out again in each round of waiting, since the camera may move meanwhile.
    // A place that is off the screen or covered fails at once.
    Player::Touch(Ready([map] { return OnScreen(map); }));
}

void Tap(const Step& step) { TapMap({step.Number(0), step.Number(1)}); }

void TapAgain(const Step& step) {
    constexpr double tap = 3.0 / 60;  // a tap takes three frames
    for (long left = std::lround(step.Number(0)); left > 0; --left) {
        // The tap takes 0.05 seconds itself, so "again 3 0.25" waits 0.2 seconds before each tap,
        // and the taps begin a quarter of a second apart. The pause comes first because an earlier
        // step has just tapped there.
        Player::Wait(step.Number(1) - tap);
        Player::Touch(Touches::Place());
    }
}

// Callers ask for the ant each time they need it instead of keeping it, so an ant that dies on the
// way ends the step. Whatever has Steering must have a Fighter too, as that isn't checked.
Object& Ant() {
    const Steering* ant = Steering::The();
    if (!ant || ant->owner.Get<Fighter>()->dead) throw StepFailed("there is no ant to steer");
    return ant->owner;
}

/// How far the ant walks with one tap; somewhat less than the camera shows around it.
constexpr float stride = 3.5f;
/// Seconds for one tap. The ant needs less than one, unless the game stands still meanwhile, for instance while
/// friends' pictures are loaded.
constexpr double patience = 15;

void PullJoystick(const Joystick& joystick, double seconds, const std::function<Vec2()>& direction) {
    const Area place = joystick.Place();
    // A direction of length 1 puts the finger on the rim: on a joystick 200 wide and high, {0.6,
    // 0.8} lies 60 and 80 from the middle. It is asked for at each call, so the course can change
    // while the finger is down.
    Player::Pull(Canvas::ToScreen(place.middle), seconds,
                 [&] { return Canvas::ToScreen(place.middle + direction() * place.size / 2); });
}

// If the ant has died, Ant() throws first, and the script reports that instead of a place.
[[noreturn]] void GetsNoFurther() {
    const Vec2 here = Ant().Position();
    throw StepFailed(fmt::format("it got no further than {:.2f} {:.2f}", here.x, here.y));
}

constexpr float there = 0.3f;  // in the hive, the ant may stop this far from its goal

void WalkByJoystick(const Joystick& joystick, Vec2 goal) {
    const auto way = [goal] { return goal - Ant().Position(); };
    for (float left = way().Length(); left > there;) {
        // Less than 1 from the goal, the knob is pulled only as far as the distance, 0.4 of the
        // full way at 0.4, so that the ant slows down and doesn't run past.
        PullJoystick(joystick, 0.5, [&] { return way().Length() > 1 ? way().Unit() : way(); });
        const float before = std::exchange(left, way().Length());
        // Half a second must bring the ant at least 0.3 closer unless it has arrived: from 2 away,
        // 1.6 is progress, but 1.8 means that it is stuck. Without this, a wall would keep the
        // loop running forever.
        if (left > std::max(there, before - there)) GetsNoFurther();
    }
}

void Walk(const Step& step) {
    const Vec2 goal{step.Number(0), step.Number(1)};
    if (const auto* joystick = Stage::First<Joystick>()) return WalkByJoystick(*joystick, goal);
    for (Vec2 next; next != goal;) {
        // The last two steps are equally long, since a finger close to the ant would touch the ant itself.
        const float left = Distance(Ant().Position(), goal);
        // From 10 away, the steps are 3.5, 3.25 and 3.25. With no more than a stride left, the
        // whole stride is allowed, so that StepToward yields the goal itself; the loop ends by
        // comparing with exactly that.
        next = StepToward(Ant().Position(), goal, left > stride ? std::min(left / 2, stride) : stride);
        double taps = 0;
        // Failing here means "not yet": the function is called again until it returns or the 15
        // seconds are over, and then the last failure tells where the ant stands.
        Player::Until(patience, [next, &taps] {
            if (Distance(Ant().Position(), next) <= there) return;
            // Taps again if the ant doesn't walk: another ant or a creature was under the finger.
            if (taps == 0 || (Clock::Real() >= taps && Distance(Ant().Position(), next) > 1)) {
                TapMap(next);
                // Set after the tap, so if TapMap throws because something covers the place, the
                // next call tries again without waiting 1.5 seconds.
                taps = Clock::Real() + 1.5;
            }
            GetsNoFurther();
        });
    }
}

/// Keeps a finger a little ahead of the ant. It trembles, as only a finger that moves leads the ant on.
void LeadAnt(Vec2 direction, double seconds) {
    constexpr float ahead = 1.5f;
    const auto place = [direction] { return OnScreen(Ant().Position() + direction * ahead); };
    float tremble = 1;
    // The sign of `tremble` changes with each call, which moves the finger even while the ant
    // stands still. If the point ahead slips off the screen or under a widget, OnScreen throws and
    // the step fails.
    Player::Pull(Ready(place), seconds, [&] { return place() + Vec2{tremble = -tremble, 0}; });
}

void Lead(Vec2 direction, double seconds) {
    const auto* joystick = Stage::First<Joystick>();
    if (!joystick) return LeadAnt(direction, seconds);
    PullJoystick(*joystick, seconds, [direction] { return direction; });
}

// Only the direction counts, not the length: "steer 3 4 2" does the same as "steer 0.6 0.8 2".
void Steer(const Step& step) { Lead(Vec2{step.Number(0), step.Number(1)}.Unit(), step.Number(2)); }

void Follow(const Step& step) {
    constexpr double atOnce = 0.3;  // seconds
    // Time is counted in pulls of 0.3 seconds, up to about 30 seconds. The path is tried before
    // each pull, so the ant doesn't move if it can be pressed already, and the last obstacle is
    // the reason given when time runs out.
    for (double left = patience * 2;; left -= atOnce) {
        const Interface::Aim aim = Interface::PressPath(step[1]);
        if (aim.obstacle.empty()) return Player::Touch(AimAt(step[1]));
        if (left <= 0) throw StepFailed(aim.obstacle);
        // Looked up anew before each pull, because the one ahead moves and may vanish on the way.
        const Object* ahead = Stage::FirstWithTag(step[0]);
        if (!ahead) throw StepFailed("there is none to follow");
        Lead((ahead->Position() - Ant().Position()).Unit(), atOnce);
    }
}

/// Deals the same blows as a soldier.
void Strike(const Step& step) {
    Object* object = Stage::FirstWithTag(step[0]);
    // BossHealth is looked for before Fighter. A tag that nobody has leaves both null and ends in
    // the message below. In either case the number of blows is fixed beforehand and doesn't depend
    // on who is still alive.
    if (BossHealth* boss = object ? object->Get<BossHealth>() : nullptr) {
        for (long blow = std::lround(step.Number(1)); blow > 0; --blow) boss->Strike(1);
        return;
    }
    Fighter* fighter = object ? Fighter::Of(*object) : nullptr;
    if (!fighter) throw StepFailed("there is none to strike");
    for (long blow = std::lround(step.Number(1)); blow > 0; --blow) fighter->GettingHit();
}

void LetFrog(FrogBoss& frog, const Step& step) {
    if (!RoomLink::The()->Leads()) throw StepFailed("somebody else leads");
    // The frog gets the variant as text, whereas a CoopBoss gets it as a number.
    if (!frog.Attack(static_cast<int>(step.Number(0)), step[1])) throw StepFailed("it has no such attack");
}

/// Lets the boss of a room attack. If it has two, it is the one that is there and alive.
void Attack(const Step& step) {
    if (FrogBoss* frog = FrogBoss::The(); frog && frog->owner.InScene()) return LetFrog(*frog, step);
    // The second boss comes first: as long as it is in the scene and alive, it attacks. If it is
    // missing, hidden or dead, the turn goes to the first.
    for (const int number : {2, 1}) {
        const BossHealth* health = BossHealth::Of(number);
        CoopBoss* boss = health && health->owner.InScene() ? health->owner.Get<CoopBoss>() : nullptr;
        if (!boss || health->Dead()) continue;
        // Asked only after a boss has been found, so in a room without one the script learns that,
        // whoever leads.
        if (!RoomLink::The()->Leads()) throw StepFailed("somebody else leads");
        const auto attack = static_cast<int>(step.Number(0)), variant = static_cast<int>(step.Number(1));
        if (!boss->Attack(attack, variant)) throw StepFailed("it has no such attack");
        return;
    }
    throw StepFailed("there is no boss who attacks");
}

/// Strikes everything that has the tag until it is dead.
void Fell(const Step& step) {
    const auto all = Stage::WithTag(step[0]);
    if (all.empty()) throw StepFailed("there is none to strike");
    for (const Object* one : all) {
        Fighter& fighter = *one->Get<Fighter>();
        // One blow more than there are hit points: 3 points bring 4 blows. The count is taken once
        // at the start, so the loop ends even if a blow takes nothing away.
        for (int blow = fighter.currenthitpoints; blow >= 0; --blow) fighter.GettingHit();
    }
}

/// Puts a wild creature or an ant at a place. The player's own ant is moved there.
void Put(const Step& step) {
    const Vec2 place{step.Number(1), step.Number(2)};
    if (step[0] == "Player") {
        Ant().SetPosition(place);
        // Moving the ant isn't enough, as the game also keeps which part of the map the player is
        // in. MovePlayer is told if it exists; otherwise the number goes straight into the
        // account.
        if (MovePlayer::The()) {
            MovePlayer::The()->Enter(PlaceAt(place));
        } else {
            Puntos.account.whereisplayer = static_cast<int>(PlaceAt(place));
        }
        // The camera must come along, since taps on the map are refused outside its view.
        return FollowPlayer::JumpTo(place);
    }
    // A name is first taken for a species, then for a tag in the pool, and last for a tag on the
    // stage. In the last case, one that is already there is moved.
    if (const Species* species = FindSpecies(step[0])) {
        if (!PlaceInsect(*species, place, std::numeric_limits<int>::max())) throw StepFailed("it is never wild");
        return;
    }
    Object* ant = Pool::TakeByTag(step[0]);
    if (!ant) ant = Stage::FirstWithTag(step[0]);  // a raid's creatures are all there from the start
    if (!ant) throw StepFailed("there are none");
    // Placed before it is switched on, so that it doesn't appear for a moment where it was last.
    ant->SetPosition(place);
    ant->SetActive(true);
}

/// Opens the arena at once and free of charge, wherever the player is.
void Raid(const Step& step) {
    // Both flags are written each time, so neither carries over from an earlier raid. For "test",
    // the enemy's id is the player's own. All three are set before the scene opens and can find
    // them.
    Puntos.raid.botbattle = step[0] == "bot";
    Puntos.raid.testdef = step[0] == "test";
    Puntos.raid.currentenemyid = Puntos.raid.testdef ? Puntos.account.fbid : step[0];
    Stage::OpenScene("PVPScene");
}

/// Opens the room at once and free of charge, wherever the player is. The first player to come leads it.
void EnterRoom(const Step& step) {
    static constexpr std::string_view bosses[] = {"termites", "crab", "frog"};
    // The snow crab shares the crab's room and number; this flag tells them apart, and also
    // selects the database below.
    Puntos.events.xcrabcoop = step[0] == "snowcrab";
    const auto boss = std::ranges::find(bosses, Puntos.events.xcrabcoop ? "crab" : step[0]);
    if (boss == std::end(bosses)) throw StepFailed("rooms are termites, crab, snowcrab or frog");
    // The number comes from the order of `bosses`: termites 1, crab and snowcrab 2, frog 3.
    // Changing that order would open the wrong rooms.
    Puntos.coop.cooproom = static_cast<int>(boss - bosses) + 1;
    const RoomRules& rules = RoomRules::Now();
    const std::string record = std::string(rules.root) + '/' + step[1];
    const std::string leader = Services::Look(Puntos.events.xcrabcoop ? "bdxc" : "bdcf", record + "/Lead").Text();
    // No leader is stored while nobody has opened the room. Finding the player's own id means that
    // they come back to a room they lead, so they get the leader's mode and rank again.
    const bool leads = leader.empty() || leader == Puntos.account.fbid;
    Puntos.coop.coopmode = leads ? 2 : 4;
    Puntos.coop.cooprank = leads ? 1 : 4;
    Puntos.coop.coopbd = 1;
    Puntos.coop.coopname = step[1];
    Puntos.coop.coopleaderid = leads ? Puntos.account.fbid : leader;
    Stage::OpenScene(rules.scene);
    if (step.words.size() < 3 || step[2].empty()) return;
    // The new scene gets a frame to set up its SharedRoom, which is used below without a check for
    // null.
    Player::RunFrame();
    SharedRoom::The()->lobbylimit = static_cast<int>(step.Number(2));
}

void OpenSideEntrance(const Step& step) {
    if (!Player::KnowsScene(step[0], Services::DistantHost().empty()))
        throw StepFailed("no such scene can be opened here");
    Player::OpenScene(step[0]);
}

void Disguise(const Step& step) {
    Timers* timers = Timers::The();
    if (!timers) throw StepFailed("there is no map");
    timers->StartBeeTimer();
    const auto whole = static_cast<float>(Puntos.shops.rsbeebonus[Puntos.shops.rsbeelv]);
    // The timer starts with the whole bonus of the player's level, and the surplus is taken away:
    // of 60 seconds with 20 wanted, 40 are lost. Asking for more than the whole changes nothing.
    if (step.Number(0) < whole) timers->LoseBeeTime(whole - step.Number(0));
}

// --- Time ---

void Wait(const Step& step) { Player::Wait(step.Number(0)); }

void Until(const Step& step) {
    // Read once, before the waiting, so a step that can't be read fails at once. Each try plays
    // the step from its beginning, so whatever a failed try has already done is done again.
    const Step wanted = Step::Read(step[1]);
    Player::Until(step.Number(0), [&] { wanted.kind->play(wanted); });
}

// --- Coming in ---

/// Plays steps one after the other, and repeats each until it succeeds: several games at a time may be slow.
void DoAll(std::initializer_list<std::string> lines) {
    // "press startbt" becomes "until 60 press startbt". Each line has its own 60 seconds.
    for (const std::string& line : lines) Until(Step::Read("until 60 " + line));
}

void Join(const Step& step) {
    // The order is that of the screens, as each line waits for what the one before brings up. The
    // last two make sure that the next step of the script finds the colony open and no longer
    // covered by the loading panel.
    DoAll({"press startbt", "press google", "shown nickicons", "type entrada " + step[0], "press checkbt",
           "press confirmnickbt", "shown anthill", "hidden loadingpanel"});
}

void Enter(const Step&) { DoAll({"press startbt", "shown anthill", "hidden loadingpanel"}); }

void SetTimeScale(const Step& step) { Clock::scale = step.Number(0); }
void SkipTime(const Step& step) { Player::SkipTime(step.Number(0)); }

// --- Looking ---

/// All text on an object and on everything in it.
std::string TextOn(Object& object) {
    std::string text;
    for (Object* part : object.Everything()) {
        if (!part->InScene()) continue;
        const auto* label = part->Get<Label>();
        const auto* field = part->Get<TextField>();
        if (!label && !field) continue;
        // Parts are joined with one space, so labels that read "Level" and "3" give "Level 3", and
        // `expect` can look for text that spans both. Parts outside the scene are left out.
        text += (text.empty() ? "" : " ") + (label ? label->Text() : field->Text());
    }
    return text;
}

/// A widget without a picture of its own is shown if something in it is, and a label if it has a text.
bool Shown(const Object& object) {
    const auto* widget = object.Get<Widget>();
    const auto* label = object.Get<Label>();
    // These hide an object whatever it contains: a widget with an alpha of 0 is hidden even if its
    // children aren't.
    if (!object.InScene() || (widget && widget->alpha == 0) || (label && label->Text().empty())) return false;
    // An object without a widget counts as shown once it is in the scene. A panel with no picture
    // counts because of, say, one label in it that has a text, at any depth.
    return !widget || widget->shown ||
           std::ranges::any_of(object.Children(), [](Object* part) { return Shown(*part); });
}

void Expect(const Step& step) {
    Object& object = Named(step[0]);
    if (!Shown(object)) throw StepFailed("it is hidden");
    const std::string text = TextOn(object);
    if (text.find(step[1]) == text.npos) throw StepFailed("it reads \"" + text + "\"");
}

void ExpectShown(const Step& step) {
    if (!Shown(Named(step[0]))) throw StepFailed("it is hidden");
}

void ExpectHidden(const Step& step) {
    if (Shown(Named(step[0]))) throw StepFailed("it is shown");
}

void Count(const Step& step) {
    const int there = Stage::CountTag(step[0]);
    if (there != std::lround(step.Number(1))) throw StepFailed(fmt::format("there are {}", there));
}

void Near(const Step& step) {
    const Vec2 place{step.Number(1), step.Number(2)};
    const Object* nearest = nullptr;
    for (const Object* object : Stage::InScene()) {
        if (object->Tag() != step[0] && object->Name() != step[0]) continue;
        const float distance = Distance(object->Position(), place);
        if (!nearest || distance < Distance(nearest->Position(), place)) nearest = object;
    }
    if (!nearest) throw StepFailed("there is none");
    const Vec2 there = nearest->Position();
    // Looking at the nearest is enough: if it is too far away, so are the others. A distance of
    // exactly R still passes.
    if (Distance(there, place) > step.Number(3)) {
        throw StepFailed(fmt::format("the nearest is at {:.2f} {:.2f}", there.x, there.y));
    }
}

void List(const Step& step) { PrintStage(step[0]); }

// An empty path, which is what leaving out the optional word amounts to, stands for the whole
// screen.
std::vector<std::string> MisfitsAt(const std::string& path) {
    return path.empty() ? Misfits() : MisfitsIn(Named(path));
}

void ListMisfits(const Step& step) {
    for (const std::string& misfit : MisfitsAt(step[0])) fmt::print("      {}\n", misfit);
}

void ExpectReadable(const Step& step) {
    // All misfits are gathered before the step fails, so that one run shows them all.
    std::string all;
    for (const std::string& misfit : MisfitsAt(step[0])) all += "\n      " + misfit;
    if (!all.empty()) throw StepFailed("these are not:" + all);
}

/// Game time runs ahead of the threads that load pictures. So the frame is drawn once to find out which pictures are
/// needed, and again after they are loaded.
void Shoot(const Step& step) {
    MapDrawing::DrawFrame(false);
    Textures::FinishLoading();
    Window::SaveScreenshot(step[0]);
}

// --- Saved data ---

/// `$me` stands for the player's own id, which the script can't know, and `$room` for the code of the player's room.
std::string WithOwnId(std::string path) {
    const Account* account = Accounts::Current();
    const std::pair<std::string_view, std::string> known[] = {{"$me", account ? account->id : ""},
                                                              {"$room", Puntos.coop.coopname}};
    for (const auto& [placeholder, name] : known) {
        const size_t place = path.find(placeholder);
        if (place == path.npos) continue;
        // An empty name would turn "$me/Frog" into "/Frog", a different node, so the step fails
        // instead. Paths without a placeholder get past this even when nobody is signed in.
        if (name.empty()) throw StepFailed("nobody is signed in");
        path.replace(place, placeholder.size(), name);
    }
    return path;
}

void Put(const std::string& instance, const std::string& path, const Data& value) {
    if (!Services::Put(instance, WithOwnId(path), value)) throw StepFailed("it was refused");
}

void GetData(const Step& step) { fmt::print("{}\n", Services::Look(step[0], WithOwnId(step[1])).Json()); }
// Text that isn't JSON throws from value() before anything is sent, so what is stored stays as it
// was.
void PutData(const Step& step) { Put(step[0], step[1], Data::FromJson(step[2]).value()); }
void Give(const Order& order) {
    if (!Player::Give(order)) throw StepFailed("only where several scripts play at once");
}
// The placeholders are filled in before the order is given, since "$me" means the player of this
// script.
void OrderData(const Step& step) { Give({"set", step[0], WithOwnId(step[1]), Data::FromJson(step[2]).value()}); }
void DelayWorld(const Step& step) { Give({"delay", "", "", Data::FromJson(step[0]).value()}); }
// Storing an empty value is what removes a node.
void RemoveData(const Step& step) { Put(step[0], step[1], {}); }

void ExpectData(const Step& step) {
    const Data there = Services::Look(step[0], WithOwnId(step[1]));
    // The whole value is compared, so a node with one more child than expected fails too.
    if (!(there == Data::FromJson(step[2]).value())) throw StepFailed("it holds " + there.Json());
}

// --- The device ---

void GoOffline(const Step&) { Player::SetOffline(true); }
void GoOnline(const Step&) { Player::SetOffline(false); }
// Scripts give milliseconds, while SetLag takes seconds: 250 becomes 0.25.
void LagBehind(const Step& step) { Services::SetLag(step.Number(0) / 1000); }
void LookAway(const Step&) { Player::SetFocus(false); }
void LookBack(const Step&) { Player::SetFocus(true); }
void SetAdverts(const Step& step) {
    static constexpr std::string_view manners[] = {"works", "noload", "noshow"};
    const auto manner = std::ranges::find(manners, step[0]);
    if (manner == std::end(manners)) throw StepFailed("adverts are works, noload or noshow");
    // The position in `manners` is cast to the enum, so both must list the manners in the same
    // order.
    Adverts::manner = static_cast<Adverts::Manner>(manner - manners);
}
void Restart(const Step&) {
    // Leave lets the game finish its work before the exception ends it; `kill` throws the same
    // exception without this.
    Player::Leave();
    throw GameOver();
}
void Kill(const Step&) { throw GameOver(); }

// To add a step, write a function that takes a Step and give it a row with its name, its words, a
// help text and the function. Words in square brackets are optional, so the function must cope
// without them. `Put` names two functions above; the row gets the one that takes a Step.
constexpr StepKind kinds[] = {
    {"join", "NAME", "signs up a new player and opens the new colony", Join},
    {"enter", "", "goes from the title screen to the colony of a player who has one", Enter},
    {"press", "PATH", "presses something with a finger; fails if it is hidden, covered or not pressable", Press},
    {"drag", "PATH PATH", "drags the first object with a finger, and drops it on the middle of the second", DragTo},
    {"type", "PATH TEXT", "types into a text field and presses Enter, or pulls a slider to the number", Type},
    {"tap", "X Y", "taps a place of the map, which must be on the screen", Tap},
    {"again", "N SECONDS",
     "taps where the last tap was, N more times, SECONDS apart, whatever lies there by now: like players in a hurry",
     TapAgain},
    {"walk", "X Y", "walks straight to a place, with taps or the joystick; a way around corners needs several steps",
     Walk},
    {"steer", "DX DY SECONDS", "leads the ant in a direction, with the joystick if there is one", Steer},
    {"follow", "TAG PATH",
     "leads the ant toward the first object with the tag until PATH can be pressed, and presses it", Follow},
    {"fight", "SECONDS [NUMBER]",
     "fights whatever is on the screen like a decent player, for at most SECONDS. Needs the joystick (see the game's "
     "options). Against the great frog, each friend needs a NUMBER of their own, from 1 to 8",
     Fight},
    {"strike", "TAG N", "deals N blows to the first object with the tag", Strike},
    {"fell", "TAG", "strikes everything that has the tag until it is dead", Fell},
    {"put", "TAG X Y", "puts an ant or a wild creature at a place; \"Player\" moves the player's own ant", Put},
    {"raid", "bot|test|ID", "opens the arena: against Dr.Quorril, the player's own colony, or the player with this id",
     Raid},
    {"room", "termites|crab|snowcrab|frog CODE [PLAYERS]",
     "joins the room of friends with this code, or opens it if there is none; PLAYERS is the most it can hold",
     EnterRoom},
    {"scene", "NAME", "opens a scene that players can't reach, as --scene does", OpenSideEntrance},
    {"attack", "N VARIANT", "starts this attack of the boss in a room of friends; only works for the room's leader",
     Attack},
    {"disguise", "SECONDS", "disguises the player's ant as a bee, for at most SECONDS", Disguise},
    {"wait", "SECONDS", "", Wait},
    {"until", "SECONDS STEP", "repeats the step in every frame until it succeeds", Until},
    {"expect", "PATH TEXT", "fails unless the object is shown and contains this text", Expect},
    {"shown", "PATH", "", ExpectShown},
    {"hidden", "PATH", "", ExpectHidden},
    {"count", "TAG N", "fails unless exactly N objects have the tag", Count},
    {"near", "TAG|NAME X Y R", "fails unless one of these objects is at most R away from the place", Near},
    {"db get", "INSTANCE PATH",
     "prints what is stored there. In a path, $me is the player's own id, and $room the code of the player's room",
     GetData},
    {"db put", "INSTANCE PATH JSON",
     "stores a value there. A node that the game has not saved yet, such as Frog in a new colony, must be written as a "
     "whole: with Frog/Frogpts alone, the colony can't be loaded again",
     PutData},
    {"db order", "INSTANCE PATH JSON",
     "the same with the operator's rights; only when several scripts play at the same time", OrderData},
    {"db remove", "INSTANCE PATH", "", RemoveData},
    {"expectdb", "INSTANCE PATH JSON", "fails unless exactly this value is stored there; null means nothing",
     ExpectData},
    {"clock", "SECONDS", "acts as if the machine had been asleep: the server's clock jumps ahead, the game's doesn't",
     SkipTime},
    {"delay", "MILLISECONDS",
     "from now on, the server answers everybody this much later; only when several scripts play at the same time",
     DelayWorld},
    {"time", "SCALE", "makes the game run SCALE times as fast", SetTimeScale},
    {"offline", "", "breaks the connection to the server, also when the player plays alone", GoOffline},
    {"online", "", "", GoOnline},
    {"lag", "MILLISECONDS",
     "from now on, everything that the server says reaches this player so much later, also when playing alone",
     LagBehind},
    {"away", "", "takes the focus from the game's window, as if the player had switched to another", LookAway},
    {"back", "", "", LookBack},
    {"adverts", "works|noload|noshow",
     "sets until the game ends whether adverts work, can't be loaded or can't be shown", SetAdverts},
    {"restart", "", "closes the game and starts it again with the same data", Restart},
    {"kill", "", "the same, but the game has no time to finish anything", Kill},
    {"shot", "FILE.png", "saves a screenshot", Shoot},
    {"misfits", "[PATH]",
     "prints all texts on the screen that are cut off, too small or overlap; or those in an object, hidden ones too",
     ListMisfits},
    {"readable", "[PATH]", "fails if `misfits` would print any text", ExpectReadable},
    {"list", "[PATH]", "prints the objects on the stage with their paths, tags, places and texts", List},
};

}  // namespace

// The table lasts as long as the program, so the span may be kept.
std::span<const StepKind> StepKinds() { return kinds; }
