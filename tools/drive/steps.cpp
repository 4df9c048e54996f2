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

Object& Named(const std::string& path) {
    Object* object = Interface::Find(path);
    if (!object) throw StepFailed("there is no \"" + path + "\"");
    return *object;
}

// --- Fingers ---

Vec2 AimAt(const std::string& path) {
    const Interface::Aim aim = Interface::PressPath(path);
    if (!aim.obstacle.empty()) throw StepFailed(aim.obstacle);
    return aim.screen;
}

void Press(const Step& step) { Player::Touch(AimAt(step[0])); }

void DragTo(const Step& step) {
    const Vec2 from = AimAt(step[0]);
    if (!Drag::Around(&Named(step[0]))) throw StepFailed("it cannot be dragged");
    const auto* goal = Named(step[1]).Get<Widget>();
    if (!goal || !goal->owner.InScene()) throw StepFailed("\"" + step[1] + "\" is hidden, or no widget");
    const Vec2 to = Canvas::ToScreen(goal->Place().middle);
    float way = 0;
    Player::Pull(from, 0.4, [&] { return Lerp(from, to, way = std::min(way + 0.1f, 1.0f)); });
}

/// Pulls the knob to and fro, by half as much each time, until it stands right.
void PullSlider(const Slider& slider, float wanted) {
    const Area place = slider.Place();
    float x = 0, leap = place.size.x / 2;
    const auto finger = [&] { return Canvas::ToScreen(place.middle + Vec2{x, 0}); };
    Player::Pull(finger(), 0.3, [&] {
        leap /= 2;
        if (slider.Value() != wanted) x += slider.Value() < wanted ? leap : -leap;
        return finger();
    });
    if (slider.Value() != wanted) throw StepFailed(fmt::format("it stands at {:g}", slider.Value()));
}

void Type(const Step& step) {
    const Object& object = Named(step[0]);
    if (const auto* slider = object.Get<Slider>()) {
        AimAt(step[0]);
        return PullSlider(*slider, std::strtof(step[1].c_str(), nullptr));
    }
    const auto* field = object.Get<TextField>();
    if (!field) throw StepFailed("\"" + object.Path() + "\" is no text field");
    Press(step);
    Keyboard::Type({KeyPress::SelectAll, ""});
    Keyboard::Type({KeyPress::Delete, ""});
    Keyboard::Type(step[1]);
    Keyboard::Type({field->lines > 1 ? KeyPress::Escape : KeyPress::Enter, ""});
    Player::RunFrame();
}

/// Where a finger touches this place of the map.
Vec2 OnScreen(Vec2 map) {
    const Camera* camera = Camera::The();
    if (!camera) throw StepFailed("there is no map");
    const Area view = camera->View();
    if (!view.Has(map)) {
        throw StepFailed(fmt::format("it lies off the screen, which shows x {:.1f} to {:.1f}, y {:.1f} to {:.1f}",
                                     view.Left(), view.Right(), view.Bottom(), view.Top()));
    }
    const Vec2 screen = camera->ToScreen(map);
    if (const Widget* front = Interface::At(screen)) {
        throw StepFailed("it is covered by \"" + front->owner.Path() + "\"");
    }
    return screen;
}

void Tap(const Step& step) { Player::Touch(OnScreen({step.Number(0), step.Number(1)})); }

Object& Ant() {
    const Steering* ant = Steering::The();
    if (!ant || ant->owner.Get<Fighter>()->dead) throw StepFailed("there is no ant to steer");
    return ant->owner;
}

/// As far as the ant gets with one tap; somewhat less than the camera shows around it.
constexpr float stride = 3.5f;
/// Seconds. It takes less than one, unless the game stands still meanwhile, as when friends' pictures are loaded.
constexpr double patience = 15;

void PullJoystick(const Joystick& joystick, double seconds, const std::function<Vec2()>& direction) {
    const Area place = joystick.Place();
    Player::Pull(Canvas::ToScreen(place.middle), seconds,
                 [&] { return Canvas::ToScreen(place.middle + direction() * place.size / 2); });
}

[[noreturn]] void GetsNoFurther() {
    const Vec2 here = Ant().Position();
    throw StepFailed(fmt::format("it got no further than {:.2f} {:.2f}", here.x, here.y));
}

constexpr float there = 0.3f;  // the ant stops no closer in the hive

void WalkByJoystick(const Joystick& joystick, Vec2 goal) {
    const auto way = [goal] { return goal - Ant().Position(); };
    for (float left = way().Length(); left > there;) {
        PullJoystick(joystick, 0.5, [&] { return way().Length() > 1 ? way().Unit() : way(); });
        const float before = std::exchange(left, way().Length());
        if (left > std::max(there, before - there)) GetsNoFurther();
    }
}

void Walk(const Step& step) {
    const Vec2 goal{step.Number(0), step.Number(1)};
    if (const auto* joystick = Stage::First<Joystick>()) return WalkByJoystick(*joystick, goal);
    for (Vec2 next; next != goal;) {
        // The last two are equally long: a finger close to the ant would touch the ant.
        const float left = Distance(Ant().Position(), goal);
        next = StepToward(Ant().Position(), goal, left > stride ? std::min(left / 2, stride) : stride);
        double taps = 0;
        Player::Until(patience, [next, &taps] {
            if (Distance(Ant().Position(), next) <= there) return;
            // Again if it stays: somebody was under the finger.
            if (taps == 0 || (Clock::Real() >= taps && Distance(Ant().Position(), next) > 1)) {
                Player::Touch(OnScreen(next));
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
    Player::Pull(place(), seconds, [&] { return place() + Vec2{tremble = -tremble, 0}; });
}

void Lead(Vec2 direction, double seconds) {
    const auto* joystick = Stage::First<Joystick>();
    if (!joystick) return LeadAnt(direction, seconds);
    PullJoystick(*joystick, seconds, [direction] { return direction; });
}

void Steer(const Step& step) { Lead(Vec2{step.Number(0), step.Number(1)}.Unit(), step.Number(2)); }

void Follow(const Step& step) {
    constexpr double atOnce = 0.3;  // seconds
    for (double left = patience * 2;; left -= atOnce) {
        const Interface::Aim aim = Interface::PressPath(step[1]);
        if (aim.obstacle.empty()) return Player::Touch(aim.screen);
        if (left <= 0) throw StepFailed(aim.obstacle);
        const Object* ahead = Stage::FirstWithTag(step[0]);
        if (!ahead) throw StepFailed("there is none to follow");
        Lead((ahead->Position() - Ant().Position()).Unit(), atOnce);
    }
}

/// Blows as a soldier deals them.
void Strike(const Step& step) {
    Object* object = Stage::FirstWithTag(step[0]);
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
    if (!frog.Attack(static_cast<int>(step.Number(0)), step[1])) throw StepFailed("it has no such attack");
}

/// Of the two bosses of a room, the one who is there and alive.
void Attack(const Step& step) {
    if (FrogBoss* frog = FrogBoss::The(); frog && frog->owner.InScene()) return LetFrog(*frog, step);
    for (const int number : {2, 1}) {
        const BossHealth* health = BossHealth::Of(number);
        CoopBoss* boss = health && health->owner.InScene() ? health->owner.Get<CoopBoss>() : nullptr;
        if (!boss || health->Dead()) continue;
        if (!RoomLink::The()->Leads()) throw StepFailed("somebody else leads");
        const auto attack = static_cast<int>(step.Number(0)), variant = static_cast<int>(step.Number(1));
        if (!boss->Attack(attack, variant)) throw StepFailed("it has no such attack");
        return;
    }
    throw StepFailed("there is no boss who attacks");
}

/// The same until nobody who carries the tag is left.
void Fell(const Step& step) {
    const auto all = Stage::WithTag(step[0]);
    if (all.empty()) throw StepFailed("there is none to strike");
    for (const Object* one : all) {
        Fighter& fighter = *one->Get<Fighter>();
        for (int blow = fighter.currenthitpoints; blow >= 0; --blow) fighter.GettingHit();
    }
}

/// A wild creature or an ant of the colony; the player's own one is carried there.
void Put(const Step& step) {
    const Vec2 place{step.Number(1), step.Number(2)};
    if (step[0] == "Player") {
        Ant().SetPosition(place);
        if (MovePlayer::The()) {
            MovePlayer::The()->Enter(PlaceAt(place));
        } else {
            Puntos.account.whereisplayer = static_cast<int>(PlaceAt(place));
        }
        return FollowPlayer::JumpTo(place);
    }
    if (const Species* species = FindSpecies(step[0])) {
        if (!PlaceInsect(*species, place, std::numeric_limits<int>::max())) throw StepFailed("it is never wild");
        return;
    }
    Object* ant = Pool::TakeByTag(step[0]);
    if (!ant) ant = Stage::FirstWithTag(step[0]);  // a raid's creatures are all there from the start
    if (!ant) throw StepFailed("there are none");
    ant->SetPosition(place);
    ant->SetActive(true);
}

/// At once, for nothing, and wherever the player is.
void Raid(const Step& step) {
    Puntos.raid.botbattle = step[0] == "bot";
    Puntos.raid.testdef = step[0] == "test";
    Puntos.raid.currentenemyid = Puntos.raid.testdef ? Puntos.account.fbid : step[0];
    Stage::OpenScene("PVPScene");
}

/// At once, for nothing, and wherever the player is. Who comes first leads it.
void EnterRoom(const Step& step) {
    static constexpr std::string_view bosses[] = {"termites", "crab", "frog"};
    Puntos.events.xcrabcoop = step[0] == "snowcrab";
    const auto boss = std::ranges::find(bosses, Puntos.events.xcrabcoop ? "crab" : step[0]);
    if (boss == std::end(bosses)) throw StepFailed("rooms are termites, crab, snowcrab or frog");
    Puntos.coop.cooproom = static_cast<int>(boss - bosses) + 1;
    const RoomRules& rules = RoomRules::Now();
    const std::string record = std::string(rules.root) + '/' + step[1];
    const std::string leader = Services::Look(Puntos.events.xcrabcoop ? "bdxc" : "bdcf", record + "/Lead").Text();
    const bool leads = leader.empty() || leader == Puntos.account.fbid;
    Puntos.coop.coopmode = leads ? 2 : 4;
    Puntos.coop.cooprank = leads ? 1 : 4;
    Puntos.coop.coopbd = 1;
    Puntos.coop.coopname = step[1];
    Puntos.coop.coopleaderid = leads ? Puntos.account.fbid : leader;
    Stage::OpenScene(rules.scene);
    if (step.words.size() < 3 || step[2].empty()) return;
    Player::RunFrame();
    SharedRoom::The()->lobbylimit = static_cast<int>(step.Number(2));
}

void OpenSideEntrance(const Step& step) {
    if (!Player::KnowsScene(step[0], !Services::NeedsNetwork())) throw StepFailed("no such scene can be opened here");
    Player::OpenScene(step[0]);
}

void Disguise(const Step& step) {
    Timers* timers = Timers::The();
    if (!timers) throw StepFailed("there is no map");
    timers->StartBeeTimer();
    const auto whole = static_cast<float>(Puntos.shops.rsbeebonus[Puntos.shops.rsbeelv]);
    if (step.Number(0) < whole) timers->LoseBeeTime(whole - step.Number(0));
}

// --- Time ---

void Wait(const Step& step) { Player::Wait(step.Number(0)); }

void Until(const Step& step) {
    const Step wanted = Step::Read(step[1]);
    Player::Until(step.Number(0), [&] { wanted.kind->play(wanted); });
}

// --- Coming in ---

/// One after the other, each as soon as it holds: others may play at once.
void DoAll(std::initializer_list<std::string> lines) {
    for (const std::string& line : lines) Until(Step::Read("until 60 " + line));
}

void Join(const Step& step) {
    DoAll({"press startbt", "press google", "shown nickicons", "type entrada " + step[0], "press checkbt",
           "press confirmnickbt", "shown anthill", "hidden loadingpanel"});
}

void Enter(const Step&) { DoAll({"press startbt", "shown anthill", "hidden loadingpanel"}); }

void SetTimeScale(const Step& step) { Clock::scale = step.Number(0); }
void SkipTime(const Step& step) { Player::SkipTime(step.Number(0)); }

// --- Looking ---

/// All that can be read on an object and what is in it.
std::string TextOn(Object& object) {
    std::string text;
    for (Object* part : object.Everything()) {
        if (!part->InScene()) continue;
        const auto* label = part->Get<Label>();
        const auto* field = part->Get<TextField>();
        if (!label && !field) continue;
        text += (text.empty() ? "" : " ") + (label ? label->Text() : field->Text());
    }
    return text;
}

/// A widget without a picture of its own is seen by what is in it, and a label by its text.
bool Shown(const Object& object) {
    const auto* widget = object.Get<Widget>();
    const auto* label = object.Get<Label>();
    if (!object.InScene() || (widget && widget->alpha == 0) || (label && label->Text().empty())) return false;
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
    if (Distance(there, place) > step.Number(3)) {
        throw StepFailed(fmt::format("the nearest is at {:.2f} {:.2f}", there.x, there.y));
    }
}

void List(const Step& step) { PrintStage(step[0]); }

std::vector<std::string> MisfitsAt(const std::string& path) {
    return path.empty() ? Misfits() : MisfitsIn(Named(path));
}

void ListMisfits(const Step& step) {
    for (const std::string& misfit : MisfitsAt(step[0])) fmt::print("      {}\n", misfit);
}

void ExpectReadable(const Step& step) {
    std::string all;
    for (const std::string& misfit : MisfitsAt(step[0])) all += "\n      " + misfit;
    if (!all.empty()) throw StepFailed("these are not:" + all);
}

/// Game time runs ahead of the threads that load pictures: a first drawing tells which ones are needed.
void Shoot(const Step& step) {
    MapDrawing::DrawFrame(false);
    Textures::FinishLoading();
    Window::SaveScreenshot(step[0]);
}

// --- The kept tree ---

/// `$me` stands for the player's own id, which nobody knows beforehand, and `$room` for the room that he is in.
std::string WithOwnId(std::string path) {
    const Account* account = Accounts::Current();
    const std::pair<std::string_view, std::string> known[] = {{"$me", account ? account->id : ""},
                                                              {"$room", Puntos.coop.coopname}};
    for (const auto& [placeholder, name] : known) {
        const size_t place = path.find(placeholder);
        if (place == path.npos) continue;
        if (name.empty()) throw StepFailed("nobody is signed in");
        path.replace(place, placeholder.size(), name);
    }
    return path;
}

void Put(const std::string& instance, const std::string& path, const Data& value) {
    if (!Services::Put(instance, WithOwnId(path), value)) throw StepFailed("it was refused");
}

void GetData(const Step& step) { fmt::print("{}\n", Services::Look(step[0], WithOwnId(step[1])).Json()); }
void PutData(const Step& step) { Put(step[0], step[1], Data::FromJson(step[2]).value()); }
void Give(const Order& order) {
    if (!Player::Give(order)) throw StepFailed("only where several scripts play at once");
}
void OrderData(const Step& step) { Give({"set", step[0], WithOwnId(step[1]), Data::FromJson(step[2]).value()}); }
void DelayWorld(const Step& step) { Give({"delay", "", "", Data::FromJson(step[0]).value()}); }
void RemoveData(const Step& step) { Put(step[0], step[1], {}); }

void ExpectData(const Step& step) {
    const Data there = Services::Look(step[0], WithOwnId(step[1]));
    if (!(there == Data::FromJson(step[2]).value())) throw StepFailed("it holds " + there.Json());
}

// --- The device ---

void GoOffline(const Step&) { Player::SetOffline(true); }
void GoOnline(const Step&) { Player::SetOffline(false); }
void LookAway(const Step&) { Player::SetFocus(false); }
void LookBack(const Step&) { Player::SetFocus(true); }
void SetAdverts(const Step& step) {
    static constexpr std::string_view manners[] = {"works", "noload", "noshow"};
    const auto manner = std::ranges::find(manners, step[0]);
    if (manner == std::end(manners)) throw StepFailed("adverts are works, noload or noshow");
    Adverts::manner = static_cast<Adverts::Manner>(manner - manners);
}
void Restart(const Step&) {
    Player::Leave();
    throw GameOver();
}
void Kill(const Step&) { throw GameOver(); }

constexpr StepKind kinds[] = {
    {"join", "NAME", "a new player signs up, and comes to his colony", Join},
    {"enter", "", "from the title to the colony, for who has one", Enter},
    {"press", "PATH", "as a finger would: fails when it is hidden, covered or not pressable", Press},
    {"drag", "PATH PATH", "takes the first with a finger, and drops it on the middle of the second", DragTo},
    {"type", "PATH TEXT", "into a text field, and Enter; a slider is pulled to the number", Type},
    {"tap", "X Y", "a place of the map that is on the screen", Tap},
    {"walk", "X Y", "taps ahead of the ant, or pulls the joystick, until it stands there: name the corners", Walk},
    {"steer", "DX DY SECONDS", "leads the ant in a direction, with the joystick if there is one", Steer},
    {"follow", "TAG PATH",
     "leads the ant straight after the first one that carries the tag, until PATH can be pressed, and presses it",
     Follow},
    {"fight", "SECONDS [NUMBER]",
     "plays against whoever is on the screen, as a decent player who has the joystick. In the great frog's pond "
     "friends have numbers",
     Fight},
    {"strike", "TAG N", "so many blows at the first one that carries the tag", Strike},
    {"fell", "TAG", "the same until everybody has fallen who carries the tag", Fell},
    {"put", "TAG X Y", "an ant or a wild creature comes to a place; the player's own ant is carried there", Put},
    {"raid", "bot|test|ID", "opens the arena: against Dr.Quorril, the own colony, or the player with this id", Raid},
    {"room", "termites|crab|snowcrab|frog CODE [PLAYERS]",
     "opens a room of friends under this code, for as many as usual or so many, or joins the one that is open",
     EnterRoom},
    {"scene", "NAME", "opens a scene that no door leads to, as --scene does", OpenSideEntrance},
    {"attack", "N VARIANT", "the boss of a room of friends does that next; only who leads can say so", Attack},
    {"disguise", "SECONDS", "the player's ant is a bee for at most so long", Disguise},
    {"wait", "SECONDS", "", Wait},
    {"until", "SECONDS STEP", "tries the step again in every frame until it holds", Until},
    {"expect", "PATH TEXT", "it is shown, and this can be read on it", Expect},
    {"shown", "PATH", "", ExpectShown},
    {"hidden", "PATH", "", ExpectHidden},
    {"count", "TAG N", "so many objects of the stage carry the tag", Count},
    {"near", "TAG|NAME X Y R", "one of them is at most R away from a place", Near},
    {"db get", "INSTANCE PATH",
     "prints what is kept there; in a path $me is the player's own id, $room the name of his room", GetData},
    {"db put", "INSTANCE PATH JSON",
     "keeps it there. Part of a node that the game has not saved yet, such as Frog/Frogpts in a new colony, shuts the "
     "colony: its next start misses the rest",
     PutData},
    {"db order", "INSTANCE PATH JSON", "the same as the world's operator, when several scripts play at once",
     OrderData},
    {"db remove", "INSTANCE PATH", "", RemoveData},
    {"expectdb", "INSTANCE PATH JSON", "exactly this is kept there; null is nothing", ExpectData},
    {"clock", "SECONDS", "the machine sleeps: the world's clock jumps ahead, the game's does not", SkipTime},
    {"delay", "MILLISECONDS",
     "from now on the world answers everybody so much later, when several scripts play at once", DelayWorld},
    {"time", "SCALE", "the game runs so many times as fast", SetTimeScale},
    {"offline", "", "cuts the game off from every world", GoOffline},
    {"online", "", "", GoOnline},
    {"away", "", "the player works elsewhere: the window has lost its focus", LookAway},
    {"back", "", "", LookBack},
    {"adverts", "works|noload|noshow", "until the game ends", SetAdverts},
    {"restart", "", "leaves the game and starts it again on the same data", Restart},
    {"kill", "", "the same without a moment to finish anything", Kill},
    {"shot", "FILE.png", "writes what is on the screen", Shoot},
    {"misfits", "[PATH]",
     "prints which texts on the screen are cut, too small or lie over one another; or those of an object, hidden too",
     ListMisfits},
    {"readable", "[PATH]", "fails if there are any of them", ExpectReadable},
    {"list", "[PATH]", "prints what is on the stage: paths, tags, places, texts", List},
};

}  // namespace

std::span<const StepKind> StepKinds() { return kinds; }
