#include "state/events.h"

#include "economy/deeds.h"
#include "events/activity_bar.h"
#include "events/creature_event.h"
#include "events/event_item.h"
#include "events/seasonal_events.h"
#include "homemap/map_records.h"
#include "homemap/move_player.h"
#include "persistence/map_records.h"
#include "platform/services/outside_clock.h"
#include "platform/widgets/list.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/home_map.h"
#include "state/species.h"
#include "state/statistics.h"
#include "state/stocks.h"
#include "tests/interface/signed_in_fixture.h"
#include "texts/common.h"
#include "texts/limits.h"
#include "units/fighter.h"
#include "units/steering.h"

namespace {

class EventsTest : public SignedInTest {
protected:
    /// As if the map had opened with these events. Halloween is 1, Christmas 2.
    static void Celebrate(int season, int creature = 0) {
        Puntos.events.evento = season;
        Puntos.events.eventcr = creature;
        SeasonalEvents::The()->Started();
        CreatureEvent::The()->Started();
        EventItem::The()->Started();
        SendCreatureAway();
    }
    /// The map opens with this record of Halloween.
    static void LayOut(const std::string& record) {
        LoadEventItem(*Data::FromJson(R"({"SourcesInMap": {"DeadInsects": ""}, "Event": {"Hal4": )" + record + "}}"));
    }
    static void LayOutBefore(int64_t seconds) {
        LayOut(R"({"Active": 1, "PumpTimer": )" + std::to_string(Puntos.account.nettime / 1000 - seconds) + "}");
    }
    static void SendCreatureAway() {
        if (Puntos.map.insectinmap) Puntos.map.insectinmap->SetActive(false);
        Puntos.map.insectinmap = nullptr;
    }
    static Button& Find(const char* path) { return *Interface::Find(path)->Get<Button>(); }
    /// Presses a button twice in a hurry, waits for the answer, and accepts that goods without room are lost.
    static void PressTwice(const char* path) {
        Button& button = Find(path);
        button.Press();
        button.Press();
        Run(1);
        if (Sees("claimquestion")) Press("claimquestion/confirm");
        Run(1);
        if (Sees("window/ok")) Press("window/ok");
    }
};

TEST_F(EventsTest, AFullBarBringsOneCreatureAndTwoADay) {
    Celebrate(1);
    Puntos.events.feasts[1].activity = 990;
    Puntos.events.feasts[1].total = 7;
    Puntos.events.feasts[1].daily = 0;
    Happened(Deed::AcornFound);
    EXPECT_EQ(Reads("buttons/eventbt/exclam"), "!");
    Press("eventbt");
    EXPECT_EQ(Reads("eventpanel/activity/bartx"), "1000/1000");

    PressTwice("eventpanel/activity/attractbt");
    ASSERT_TRUE(Puntos.map.insectinmap);
    EXPECT_EQ(Saved("Event/Hal4/Points"), 0);
    EXPECT_EQ(Saved("Event/Hal4/HDaily"), 1);
    EXPECT_EQ(Saved("Event/Hal4/Tot"), 8);

    Puntos.events.feasts[1].activity = 999;
    Happened(Deed::AdvertWatched);
    EXPECT_EQ(Told("eventpanel/activity/attractbt"), std::string(Lang::insectalreadyinmap));
    EXPECT_EQ(Puntos.events.feasts[1].activity, 1000);

    SendCreatureAway();
    PressTwice("eventpanel/activity/attractbt");
    Happened(Deed::AcornFound);
    EXPECT_EQ(Puntos.events.feasts[1].activity, 0);
    EXPECT_EQ(Puntos.events.feasts[1].daily, 2);
    EXPECT_EQ(Reads("eventpanel/activity/bartx"), std::string(Lang::max));
}

TEST_F(EventsTest, ItsWindowNamesTheRedColonyAlsoWhenThatHasFallen) {
    Celebrate(1);
    Press("eventbt");
    const auto lines = [] {
        return std::ranges::count_if(Interface::Find("activity/ways")->Get<List>()->Entries(), &Object::Active);
    };
    const auto before = lines();
    Stage::FirstWithTag("RedQueen")->Get<Fighter>()->Die();
    Run(1);
    EXPECT_EQ(Puntos.map.redqueen, 0);
    EXPECT_EQ(lines(), before);
}

TEST_F(EventsTest, EachDayBringsWhatThereIsRoomFor) {
    const struct {
        const char* what;
        int event, claimed, unlocked, chamber, stock;
        int* gift;
        int then, claimedThen;
    } cases[] = {
        {"as much as fits", 1, 2, 3, 6, 950, &Puntos.stock.insectammount, 1000, 3},
        {"what is too much already stays", 1, 2, 3, 6, 1200, &Puntos.stock.insectammount, 1200, 3},
        {"no chamber, no gift", 1, 2, 3, 0, 0, &Puntos.stock.insectammount, 0, 2},
        {"one a day", 1, 3, 3, 6, 0, &Puntos.stock.insectammount, 0, 3},
        {"gems need no chamber", 2, 9, 10, 0, 10, &Puntos.stock.gems, 210, 10},
    };
    for (const auto& row : cases) {
        Celebrate(row.event);
        const SeasonalEvent& event = *std::ranges::find(seasonalEvents, row.event, &SeasonalEvent::evento);
        Puntos.chambers[Chamber::Parts].level = Puntos.chambers[Chamber::Resin].level = row.chamber;
        *row.gift = row.stock;
        event.Progress().claimed = event.Progress().ticked = row.claimed;
        event.Progress().unlocked = row.unlocked;
        SeasonalEvents::The()->Show();
        if (!Sees("eventpanel")) Press("eventbt");
        PressTwice("eventpanel/claimbt");
        EXPECT_EQ(*row.gift, row.then) << row.what;
        EXPECT_EQ(event.Progress().claimed, row.claimedThen) << row.what;
    }
}

TEST_F(EventsTest, ANewPlayerFindsTheFirstDoorOpen) {
    Celebrate(1);
    Puntos.chambers[Chamber::Parts].level = 6;
    EXPECT_EQ(Reads("buttons/eventbt/exclam"), "!");
    Press("eventbt");
    PressTwice("eventpanel/claimbt");
    EXPECT_EQ(Saved("Event/Hal4/BD"), 1);
    EXPECT_EQ(Saved("Event/Hal4/BDClaim"), 1) << "the next one opens tomorrow";
    EXPECT_EQ(Puntos.stock.insectammount, 100);
}

TEST_F(EventsTest, OfflineNothingIsUsedUp) {
    Celebrate(1, 20);
    Puntos.chambers[Chamber::Parts].level = 6;
    Puntos.events.feasts[1].activity = Puntos.events.evtcractivity = ActivityBar::maxbar;
    Puntos.events.feasts[1].claimed = 2;
    Puntos.events.feasts[1].unlocked = 3;
    SeasonalEvents::The()->Show();
    CreatureEvent::The()->Show();
    Services::SetOffline(true);
    const std::pair<const char*, const char*> presses[] = {{"eventbt", "eventpanel/claimbt"},
                                                           {"eventbt", "eventpanel/activity/attractbt"},
                                                           {"evtcrbt", "evtcrpanel/activity/attractbt"}};
    for (const auto& [window, button] : presses) {
        if (!Sees(button)) Press(window);
        Press(button);
        Run(4);
        EXPECT_TRUE(Find(button).Pressable()) << button;
    }
    Services::SetOffline(false);
    EXPECT_EQ(Puntos.events.feasts[1].claimed, 2);
    EXPECT_EQ(Puntos.events.feasts[1].activity + Puntos.events.evtcractivity, 2 * ActivityBar::maxbar);
    EXPECT_FALSE(Puntos.map.insectinmap);
}

TEST_F(EventsTest, GemsFillTheRestOfACreaturesBar) {
    Celebrate(1, 20);
    Puntos.events.feasts[1].activity = Puntos.events.evtcractivity = 0;
    for (const Deed deed : {Deed::AcornFound, Deed::FeastPieceStored, Deed::RedColonyDefeated}) Happened(deed);
    EXPECT_EQ(Puntos.events.feasts[1].activity, 221);
    EXPECT_EQ(Puntos.events.evtcractivity, 225);

    Puntos.stock.gems = 1000;
    Press("evtcrbt");
    EXPECT_EQ(Reads("evtcrpanel/fill/buybt/fillgemtx"), "775");
    Press("evtcrpanel/fill/buybt");
    PressTwice("evtcrpanel/confirmPanel/confirm");
    EXPECT_EQ(Saved("Resources/Gems"), 225);
    EXPECT_EQ(Saved("Event/Creature/Points"), ActivityBar::maxbar);

    PressTwice("evtcrpanel/activity/attractbt");
    ASSERT_TRUE(Puntos.map.insectinmap);
    EXPECT_EQ(Saved("Event/Creature/Points"), 0);
    EXPECT_EQ(Saved("Event/Creature/Tot"), 1);
    EXPECT_EQ(Reads("evtcrpanel/fill/buybt/fillgemtx"), "1000");
}

TEST_F(EventsTest, FiveCreaturesOfChristmasAreAToken) {
    Celebrate(2);
    Press("eventbt");
    for (int creature = 1; creature <= 5; ++creature) {
        Puntos.events.feasts[2].daily = 0;
        Puntos.events.feasts[2].activity = ActivityBar::maxbar;
        SeasonalEvents::The()->Show();
        PressTwice("eventpanel/activity/attractbt");
        SendCreatureAway();
    }
    EXPECT_EQ(Saved("Event/Xmas4/Tokens"), 1);
    EXPECT_EQ(Saved("Event/Xmas4/Tokenpts"), 0);
}

TEST_F(EventsTest, TheFirstPumpkinLastsADayFromItsFirstUse) {
    Celebrate(1);
    LayOut("{}");
    ASSERT_TRUE(Puntos.map.pump1->Active());
    MovePlayer::The()->Enter(Place::Outside);
    Steering::The()->PutAt(Puntos.map.pump1->Position());
    Run(0.2);

    Puntos.events.lastday -= 1;
    Press("touchmenu/menu/source");
    Run(1);
    EXPECT_FALSE(Puntos.map.sourceleaf == Puntos.map.pump1) << "after midnight";
    EXPECT_EQ(Puntos.events.feasts[1].day, 0);
    Puntos.events.lastday += 1;

    PressTwice("touchmenu/menu/source");
    EXPECT_TRUE(Puntos.map.sourceleaf == Puntos.map.pump1);
    EXPECT_EQ(Saved("Event/Hal4/PumpDay"), 1);
    EXPECT_EQ(Saved("Event/Hal4/Active"), 1);
    EXPECT_EQ(Saved("Event/Hal4/source"), 1) << "workers go on there after the game was killed";
    Puntos.events.feasts[1].timer -= 90;
    Press("eventbt");
    Run(0.1);
    EXPECT_EQ(Reads("eventpanel/item/pumptimertx").substr(0, 7), "23h 58m");
}

TEST_F(EventsTest, OnASlowLineTheSourceThatWasChosenLastCounts) {
    Celebrate(1);
    LayOut("{}");
    MovePlayer::The()->Enter(Place::Outside);
    SlowDown(1);
    Object& leaf = *Stage::Find("leaf1");
    for (const Object* source : {Puntos.map.pump1.Get(), &leaf}) {
        Steering::The()->PutAt(source->Position());
        Run(0.2);
        Press("touchmenu/menu/source");
    }
    Run(4);
    EXPECT_TRUE(Puntos.map.sourceleaf == leaf);
}

TEST_F(EventsTest, APumpkinGoesWhenItsDayIsOver) {
    Celebrate(1);
    LayOutBefore(SavedItem::lasts - 400);
    Puntos.map.sourceleaf = Puntos.map.pump1;
    Run(1);
    EXPECT_TRUE(Puntos.map.pump1->Active());
    OutsideClock::Skip(400);  // the machine sleeps
    Run(1);
    EXPECT_FALSE(Puntos.map.pump1->Active());
    EXPECT_FALSE(Puntos.map.sourceleaf);
    EXPECT_EQ(Saved("Event/Hal4/Active"), 0);
}

TEST_F(EventsTest, ConfirmedTwiceAPumpkinIsPaidOnce) {
    Celebrate(1);
    LayOutBefore(SavedItem::lasts + 100);
    EXPECT_FALSE(Puntos.map.pump1->Active());
    Puntos.stock.gems = 2 * EventItem::price;
    const int spent = Puntos.statistics.gemspent;
    Press("eventbt");
    Press("eventpanel/item/buypumpbt");
    PressTwice("eventpanel/confirmPanel/confirm");
    EXPECT_TRUE(Puntos.map.pump1->Active());
    EXPECT_EQ(Saved("Resources/Gems"), EventItem::price);
    EXPECT_EQ(Puntos.statistics.gemspent, spent + EventItem::price);
    EXPECT_EQ(Saved("Event/Hal4/Active"), 1);
    EXPECT_FALSE(Find("eventpanel/item/buypumpbt").Pressable());
}

TEST_F(EventsTest, TheAnniversaryLeadsToItsCostumes) {
    Celebrate(5);
    Press("eventbt");
    Press("eventpanel/skinnew");
    EXPECT_TRUE(Sees("gempanel/skinpanel/costumes"));
    EXPECT_FALSE(Sees("eventpanel"));
}

}  // namespace
