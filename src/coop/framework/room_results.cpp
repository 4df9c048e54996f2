#include "coop/framework/room_results.h"

#include "coop/framework/coop_room.h"
#include "coop/framework/ready_check.h"
#include "coop/framework/room_chat.h"
#include "coop/framework/room_record.h"
#include "coop/framework/room_rules.h"
#include "coop/framework/squads.h"
#include "economy/ant_figure.h"
#include "economy/till.h"
#include "interface/colours.h"
#include "interface/game_window.h"
#include "interface/question.h"
#include "interface/sound_fxs.h"
#include "platform/sound/sound.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "texts/lang.h"
#include "units/bonuses.h"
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
             {"frogcoop", "frogdefeated", "honeydew"}};

const char* Headline(RoomResults::Why why) {
    switch (why) {
        case RoomResults::LeaderLeft:
            return "leadersurr";
        case RoomResults::TimeIsUp:
            return "timeup";
        case RoomResults::LeaderLost:
            return "leaderoff";
        default:
            return rooms[RoomRules::Now().number - 1].won;
    }
}

/// Very rarely, and only to whom it is missing.
bool DrawCostume() {
    constexpr int lucky = 455, all = 1001, perPetLevel = 10;
    const RoomRules& rules = RoomRules::Now();
    if (Puntos.skins2unlocked.at(static_cast<size_t>(rules.costume))) return false;
    const int tickets = all - perPetLevel * static_cast<int>(PetLevelWith(PetStat::RoomCostume));
    return Puntos.*rules.costumeWon = Random::Whole(0, tickets) == lucky;
}

/// Today's win that pays, if it is still open, is taken with this.
bool TakeToday() {
    const RoomRules& rules = RoomRules::Now();
    if (!rules.Counts()) return false;
    const bool feast = Puntos.xcrabcoop;
    int& tries = feast ? Puntos.xcrabtries : Puntos.*(CoopRoom::The()->OfClan() ? rules.clantries : rules.tries);
    if (tries) return false;
    tries = 1;
    return Puntos.*(feast ? &GameState::returnfromxcrabwin : rules.won) = true;
}

}  // namespace

void RoomResults::Created() {
    const auto& room = rooms[RoomRules::Now().number - 1];
    const Object& panel = owner.Need("resultpanel");
    panel.Need<Label>("resternesttx").Say(room.place);
    panel.Need<Image>("rewards/resrew/icon").Show(Join({"icon/", room.prize}));
    panel.Need<Button>("continuebt").pressed = [this] { ContinueBT(); };
    owner.Need<Label>("revive/revivebt/price").SetText(std::to_string(revgemcost));
    owner.Need<Button>("revive/revivebt").pressed = [this] { ClickRevAll(); };
}

/// Home is decided, one way or the other: nothing is bought any more.
void RoomResults::Leaving() {
    StopRoutines();
    Music::Stop();
    GameWindow::CloseAll();
    owner.Need("revive").SetActive(false);
}

// --- The squad lives again ---

bool RoomResults::CanRevive() const {
    const Squads& squads = *Squads::The();
    return CoopRoom::The()->IsIn() && ReadyCheck::The()->Fights() && squads.Full() > 0 && squads.Own() == 0;
}

void RoomResults::Frame() {
    Object& revive = owner.Need("revive");
    revive.SetActive(CanRevive());
    if (!revive.Active()) return;
    const bool rich = Puntos.gems >= revgemcost;
    revive.Need<Label>("gems/gemtx").SetText(std::to_string(Puntos.gems));
    revive.Need<Label>("revivebt/price").colour = rich ? paperColour : alarmColour;
    revive.Need<Button>("revivebt").pressable = rich && !Steering::The()->owner.Get<Fighter>()->dead;
}

void RoomResults::ClickRevAll() {
    SoundFxs::MenuClick();
    const auto revive = [this] {
        return Till::Close({
            .price = {{&StockState::gems, revgemcost}},
            .possible = [this](auto&) { return CanRevive(); },
            .give =
                [] {
                    Squads::The()->Revive();
                    ++Puntos.cooprevs;
                },
        });
    };
    owner.Need<Question>("revivepanel")
        .Ask({.text = Fill(Lang.confrev, {{"$num", Squads::The()->Full()}, {"$am", revgemcost}}),
              .gems = revgemcost,
              .confirm = revive});
}

// --- The end ---

void RoomResults::Win(bool counts) {
    ReadyCheck::The()->StopClock();
    RoomChat::The()->Close();
    if (counts && CoopRoom::The()->Leads()) Start(TellAll());
}

/// Whoever leads stays until it is told, or he would give up for all of them.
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
    shown = why;
    CoopRoom::The()->FallSilent();
    if (why == LeaderLost) CoopRoom::The()->CloseClansRoom();
    Clock::scale = 0;
    Object& panel = owner.Need("resultpanel");
    auto& headline = panel.Need<Label>("resulttx");
    headline.Say(Headline(why));
    headline.colour = why == Won ? headline.colour : alarmColour;
    panel.Need<Image>("picture").Show(why == Won ? Join({"room/won_", rooms[RoomRules::Now().number - 1].prize})
                                                 : "room/lost");
    if (why == Won) TakePrize();
    panel.SetActive(true);
}

/// What the player brings home; Homecoming pays it.
void RoomResults::TakePrize() const {
    constexpr int richClan = 12;
    Sound::Play("victory");
    const Object& rewards = owner.Need("resultpanel/rewards");
    if (RoomRules::Now().number == 1) {
        Puntos.termitesoff = true;
        Puntos.tertimelast = 0;
        rewards.Need("teroff").SetActive(true);
    }
    if (!TakeToday() || Puntos.xcrabcoop) return;
    rewards.Need("queenskin").SetActive(DrawCostume());
    rewards.Need<AntFigure>("queenskin/ant").outfit = {.costume = RoomRules::Now().costume};
    rewards.Need<Label>("resrew/resrewtx").SetText(std::to_string(RoomRules::Now().Prize().amount));
    if (!CoopRoom::The()->OfClan()) return;
    const bool points = Puntos.tempclanlv < richClan;
    rewards.Need(points ? "xprew" : "clresrew").SetActive(true);
    rewards.Need<Label>("xprew/xprewtx").SetText(std::to_string(Puntos.coopclanxp));
    rewards.Need<Label>("clresrew/clresrewtx").SetText(std::to_string(Puntos.coopclan12res));
}

void RoomResults::ContinueBT() {
    SoundFxs::MenuClick();
    owner.Need<Button>("resultpanel/continuebt").pressable = false;
    constexpr double seconds = 5;
    CoopRoom& room = *CoopRoom::The();
    if (room.Leads()) room.CloseClansRoom();
    if (shown == LeaderLost) room.Record().Remove();  // he does not come back for it
    room.GoHome(seconds);
}
