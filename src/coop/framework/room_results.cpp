#include "coop/framework/room_results.h"

#include "coop/fighters/frog/frog_boss.h"
#include "coop/fighters/frog/smoke_balls.h"
#include "coop/framework/coop_room.h"
#include "coop/framework/fight_course.h"
#include "coop/framework/presence.h"
#include "coop/framework/ready_check.h"
#include "coop/framework/room_chat.h"
#include "coop/framework/room_record.h"
#include "coop/framework/room_rules.h"
#include "coop/framework/squads.h"
#include "coop/rooms/frog_lives.h"
#include "economy/ant_figure.h"
#include "economy/till.h"
#include "events/christmas_crab.h"
#include "interface/colours.h"
#include "interface/game_window.h"
#include "interface/question.h"
#include "interface/sound_fxs.h"
#include "platform/sound/sound.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "state/clan.h"
#include "state/coop.h"
#include "state/statistics.h"
#include "state/stocks.h"
#include "texts/lang.h"
#include "texts/rooms.h"
#include "units/fighter.h"
#include "units/steering.h"

static const Behaviour known("RoomResults", Behaviour::Adds<RoomResults>);

namespace {

constexpr int revgemcost = 75;

/// By room: what the panel is called, how it tells of a win, and its pictures.
constexpr struct {
    const char *place, *won, *prize;
} rooms[] = {{"ternest", "tqdefeated", "resin"},
             {"crabcoop", "crabdefeated", "parts"},
             {"frogcoop", "frogdefeated", "honeydew"},
             {"crabcoop", "crabdefeated", "xcrab"}};

const auto& RoomNow() { return rooms[RoomRules::Now().IsChristmas() ? 3 : RoomRules::Now().number - 1]; }

const char* Headline(RoomResults::Why why) {
    switch (why) {
        case RoomResults::LeaderLeft:
            return "leadersurr";
        case RoomResults::TimeIsUp:
            return "timeup";
        case RoomResults::LeaderLost:
            return "leaderoff";
        case RoomResults::Failed:
            return SharedRoom::The()->Watches() ? "failed" : "coopfailed";
        case RoomResults::Poisoned:
            return "coopfailed";
        default:
            return RoomNow().won;
    }
}

/// What gems bring back to life.
struct Fallen {
    const char *icon, *says;
    bool (*all)();  ///< has it fallen, and may it come back?
    std::string (*question)();
    void (*rises)();
};

constexpr Fallen squad{.icon = "icon/soldier",
                       .says = "revive",
                       .all = [] { return Squads::The()->Full() > 0 && Squads::The()->Own() == 0; },
                       .question =
                           [] {
                               return Fill(Lang::confrev, {{"$num", Squads::The()->Full()}, {"$am", revgemcost}});
                           },
                       .rises = [] { Squads::The()->Revive(); }};
constexpr Fallen ant{.icon = "icon/ant",
                     .says = "reviveplayer",
                     .all = [] { return FrogLives::The()->CanRevive(); },
                     .question =
                         [] {
                             return Fill(Lang::confrevplayer, {{"$am", revgemcost}});
                         },
                     .rises = [] { FrogLives::The()->ReviveRoom3(); }};

const Fallen& WhoFalls() { return RoomRules::Now().soldiers ? squad : ant; }

/// Soldiers come back beside their ant. Where it lies dead, they would die at once.
bool SoldiersMustWait() { return RoomRules::Now().soldiers && Steering::The()->owner.Get<Fighter>()->dead; }

}  // namespace

void RoomResults::Created() {
    const Object& panel = owner.Need("resultpanel");
    panel.Need("rewards/resrew").SetActive(!RoomRules::Now().IsChristmas());
    panel.Need<Image>("rewards/resrew/icon").Show(Join({"icon/", RoomNow().prize}));
    panel.Need<Button>("continuebt").pressed = [this] { ContinueBT(); };
    const Object& revive = owner.Need("revive/revivebt");
    revive.Need<Label>("price").SetText(std::to_string(revgemcost));
    revive.Need<Label>("revivebttx").Say(WhoFalls().says);
    revive.Need<Button>("").pressed = [this] { ClickRevAll(); };
    for (const char* picture : {"revive/revivebt/whom", "revivepanel/whom"}) {
        owner.Need<Image>(picture).Show(WhoFalls().icon);
    }
}

/// The run is over, one way or another: nothing can be bought any more.
void RoomResults::Leaving() {
    StopRoutines();
    Music::Stop();
    GameWindow::CloseAll();
    owner.Need("revive").SetActive(false);
}

// --- The fallen live again ---

/// Not in the last seconds either, when the boss is already dead.
bool RoomResults::CanRevive() const {
    return CoopRoom::The()->IsIn() && FightCourse::The()->ClockRuns() && WhoFalls().all();
}

void RoomResults::Frame() {
    Object& revive = owner.Need("revive");
    revive.SetActive(CanRevive());
    if (!revive.Active()) return;
    const bool rich = Puntos.stock.gems >= revgemcost;
    revive.Need<Label>("gems/gemtx").SetText(std::to_string(Puntos.stock.gems));
    revive.Need<Label>("revivebt/price").colour = rich ? paperColour : alarmColour;
    revive.Need<Button>("revivebt").pressable = rich && !SoldiersMustWait();
    owner.Need<Button>("revivepanel/confirm").pressable = !SoldiersMustWait();
}

void RoomResults::ClickRevAll() {
    SoundFxs::MenuClick();
    const auto revive = [this] {
        return Till::Close({
            .price = {{&Puntos.stock.gems, revgemcost}},
            .possible = [this](auto&) { return CanRevive() && !SoldiersMustWait(); },
            .give =
                [] {
                    WhoFalls().rises();
                    ++Puntos.statistics.cooprevs;
                },
        });
    };
    owner.Need<Question>("revivepanel").Ask({.text = WhoFalls().question(), .gems = revgemcost, .confirm = revive});
}

// --- The end ---

void RoomResults::Win() {
    constexpr double unheard = 10;  // seconds
    won = true;
    BookPrize();
    FightCourse::The()->StopClock();
    RoomChat::The()->Close();
    if (CoopRoom::The()->Leads()) return void(Start(TellAll()));
    After(unheard, [this] { ShowResult(Won); });
}

void RoomResults::BookPrize() {
    if (!won || prize.paid) return;
    prize = RoomPrize::Book();
    if (shown) ShowPrize();
}

/// The leader can't leave before everybody has been told: that would close the room for all of them.
Routine RoomResults::TellAll() {
    constexpr double silence = 3;
    GameWindow::CloseAll();
    owner.Need<Button>("optionsbt").pressable = false;
    co_await RealSeconds(silence);
    RoomRecord::chat.Put(CoopRoom::The()->Record(), {.kind = RoomLine::Ended, .code = RoomLine::Won});
    ShowResult(Won);
}

void RoomResults::ShowResult(Why why) {
    if (shown || !CoopRoom::The()->IsIn()) return;
    CoopRoom::The()->FallSilent();
    if (why == LeaderLost || Presence::The()->MissesLeader()) CoopRoom::The()->CloseClansRoom();
    if (why == Won && !std::exchange(won, true)) BookPrize();  // others saw the boss fall first
    shown = won ? Won : why;
    if (won) {
        Sound::Play("victory");
        ShowPrize();
    }
    ReadyCheck::The()->CutShort();
    Start(Tell(owner.Need("resultpanel"), *shown));
}

Routine RoomResults::Tell(Object& panel, Why why) {
    constexpr double spreads = 3;
    const FrogBoss* frog = FrogBoss::The();
    if (why == Poisoned && frog && frog->smoke) {
        frog->smoke->WipePoison();
        co_await RealSeconds(spreads);
    }
    Clock::scale = 0;
    const auto& room = RoomNow();
    panel.Need<Label>("resternesttx").Say(room.place);
    auto& headline = panel.Need<Label>("resulttx");
    headline.Say(Headline(why));
    headline.colour = why == Won ? headline.colour : alarmColour;
    panel.Need<Image>("picture").Show(why == Won ? Join({"room/won_", room.prize}) : "room/lost");
    panel.SetActive(true);
}

void RoomResults::ShowPrize() const {
    constexpr int richClan = 12;
    const Object& rewards = owner.Need("resultpanel/rewards");
    rewards.Need("teroff").SetActive(RoomRules::Now().number == 1);
    if (!prize.paid) return;
    if (RoomRules::Now().IsChristmas()) {
        rewards.Need<Label>("xrewobj/text").SetText(Join({"+1/", ChristmasCrab::xprogress}));
        return rewards.Need("xrewobj").SetActive(true);
    }
    if (RoomRules::Now().number == 3) {
        for (const char* also : {"sagerew", "frogoff"}) rewards.Need(also).SetActive(true);
    }
    rewards.Need("queenskin").SetActive(prize.costume);
    rewards.Need<AntFigure>("queenskin/ant").outfit = {.costume = RoomRules::Now().costume};
    rewards.Need<Label>("resrew/resrewtx").SetText(std::to_string(prize.amount));
    if (!CoopRoom::The()->OfClan()) return;
    const bool points = Puntos.clan.tempclanlv < richClan;
    rewards.Need(points ? "xprew" : "clresrew").SetActive(true);
    rewards.Need<Label>("xprew/xprewtx").SetText(std::to_string(Puntos.coop.coopclanxp));
    rewards.Need<Label>("clresrew/clresrewtx").SetText(std::to_string(Puntos.coop.coopclan12res));
}

void RoomResults::ContinueBT() {
    SoundFxs::MenuClick();
    owner.Need<Button>("resultpanel/continuebt").pressable = false;
    constexpr double seconds = 5;
    CoopRoom& room = *CoopRoom::The();
    if (room.Leads()) room.CloseClansRoom();
    if (shown == LeaderLost) room.Record().Remove();  // the leader won't come back to it
    room.GoHome(seconds);
}
