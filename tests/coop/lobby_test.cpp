#include "coop/lobby/lobby.h"

#include <gmock/gmock.h>

#include <spdlog/fmt/fmt.h>

#include "coop/framework/room_rules.h"
#include "coop/lobby/boosters.h"
#include "coop/lobby/entry_panel.h"
#include "coop/lobby/extra_speeds.h"
#include "coop/lobby/requirements.h"
#include "coop/lobby/room_panel.h"
#include "economy/gem_shop.h"
#include "interface/alerts.h"
#include "interface/game_window.h"
#include "persistence/online.h"
#include "persistence/save_data.h"
#include "platform/services/outside_clock.h"
#include "platform/widgets/interface.h"
#include "platform/widgets/label.h"
#include "server/epoch.h"
#include "server/room_forms.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/clan.h"
#include "state/colony.h"
#include "state/coop.h"
#include "state/creatures.h"
#include "state/events.h"
#include "state/garden.h"
#include "state/raid.h"
#include "state/skins.h"
#include "state/statistics.h"
#include "state/stocks.h"
#include "tests/coop/room_fixture.h"
#include "texts/limits.h"
#include "texts/news.h"
#include "texts/quests.h"
#include "texts/rooms.h"
#include "texts/shortages.h"
#include "units/bonuses.h"

using testing::FloatNear;

namespace {

/// Anna's home map. Her colony has all that any room requires.
class LobbyTest : public RoomTest {
protected:
    void SetUp() override {
        RoomTest::SetUp();
        Set("CoopEnable", 1);
        Set("Coop/shards", 1);
        Puntos.coop.coopon = Puntos.coop.crabon = Puntos.coop.frogon = Puntos.coop.coopshards = 1;
        for (ChamberProgress& chamber : Puntos.chambers.all) chamber.level = 8;
        Puntos.colony.antsoldierpop = 9;
        Puntos.raid.pherobdaily = 3;
        Puntos.stock.leafammount = Puntos.stock.seedammount = 500;
        Puntos.stock.insectammount = 250;
        Puntos.stock.resineammount = 2500;
        Stage::OpenScene("Scene01");
        Run(0.1);
        Online::SaveSrvTime();
        Soon(ServerTime::Known);
        CloseRooms();  // anybody still in one has left it by now
    }
    static void CloseRooms() {
        for (const char* instance : {"bdclist", "bdcf", "bdcp", "bdc"}) Services::Put(instance, "Rooms", {});
        Services::Put("cl1", "Clans", {});
    }
    void TearDown() override {
        CloseRooms();
        Set("CoopEnable", 0);
        Set("Coop/shards", 3);
    }
    static void Set(const std::string& setting, Data value) { Services::Put("us1", "MyVars/" + setting, value); }

    /// A lobby as its leader would have listed it.
    static void List(const std::string& code, const RoomListing& listing) {
        Services::Put("bdclist", "Rooms/" + code, listing.Written());
    }
    /// Ben opens a room. He comes first: a room without players is removed.
    static void OpenBensRoom(const char* instance, const std::string& code, int open, Data heard = Data::ServerTime()) {
        const std::string room = "Rooms/" + code;
        Services::Put(instance, room + "/Online/ben888-Ben-00FF00-0", std::move(heard));
        Services::Put(instance, room + "/Lead", "ben888");
        Services::Put(instance, room + "/Open", open);
    }
    static bool Listed(const std::string& code) { return Services::Look("bdclist", "Rooms/" + code).Exists(); }
    static RoomPanel& Panel(int room) { return *Interface::Find("cooppanel" + std::to_string(room))->Get<RoomPanel>(); }
    static bool InRoom() { return Stage::Scene() == "CoopRoom"; }
};

}  // namespace

TEST_F(LobbyTest, TheFirstThingThatIsMissingIsTold) {
    const struct {
        int room;
        int* has;
        int amount;
        Text why;
    } cases[] = {
        {1, &Puntos.coop.tertries, 1, Lang::limitreached},
        {2, &Puntos.coop.crabtries, 1, Lang::limitreached},
        {3, &Puntos.coop.frogtries, 1, Lang::limitreached},
        {1, &Puntos.chambers[Chamber::Resin].level, 0, Lang::q71},
        {2, &Puntos.chambers[Chamber::Creatures].level, 0, Lang::needslavechamber},
        {3, &Puntos.chambers[Chamber::Honeydew].level, 0, Lang::q56},
        {1, &Puntos.chambers[Chamber::Queen].level, 1, Lang::nosoldiers},
        {2, &Puntos.colony.antsoldierpop, 5, Lang::nosoldiers},
        {1, &Puntos.raid.pherobdaily, 2, Lang::notenough},
        {2, &Puntos.stock.leafammount, 499, Lang::notenough},
        {3, &Puntos.stock.resineammount, 2499, Lang::notenough},
        {4, &Puntos.events.xcrabtries, 1, Lang::limitreached},
        {4, &Puntos.events.xcrabbar, 3, Lang::maxrewards},
        {4, &Puntos.events.totalxcrabs, 8, Lang::maxrewards},
        {4, &Puntos.chambers[Chamber::Creatures].level, 0, Lang::needslavechamber},
    };
    for (const auto& [room, has, amount, why] : cases) {
        EXPECT_TRUE(Requirements::Met(room)) << room;
        const int before = std::exchange(*has, amount);
        EXPECT_FALSE(Requirements::Met(room));
        EXPECT_EQ(Told(), std::string(why));
        *has = before;
    }
    Puntos.chambers[Chamber::Queen].level = 7;
    Requirements::Met(3);
    EXPECT_EQ(Told(), "Upgrade the Queen's chamber to level 8");
    Puntos.chambers[Chamber::Queen].level = 8;

    Puntos.coop.boostextra = true;
    EXPECT_TRUE(Requirements::Met(1));
    Puntos.colony.antsoldierpop = 8;
    EXPECT_FALSE(Requirements::Met(1));

    Puntos.coop.frogtries = 1;
    Puntos.coop.frogpractice = true;
    Puntos.raid.pherobdaily = Puntos.stock.resineammount = 0;
    EXPECT_TRUE(Requirements::Met(3));
    Puntos.coop.frogpracticecounter = 3;
    EXPECT_FALSE(Requirements::Met(3));
}

TEST_F(LobbyTest, BoostersAreReservedAndNotPaid) {
    const auto press = [](std::string_view button) {
        Boosters::Press(*std::ranges::find(Boosters::All(), button, &Boosters::Row::button));
    };
    Puntos.stock.gems = 125;
    for (const char* booster : {"b1", "b2", "b3"}) press(booster);
    EXPECT_EQ(Told(), std::string(Lang::notenoughgems));
    EXPECT_TRUE(Puntos.coop.boostextra && Puntos.coop.boostspeed && !Puntos.coop.boostspit);
    EXPECT_EQ(Puntos.coop.boostaccgems, 125);
    press("b1");
    press("b3");
    EXPECT_EQ(Puntos.coop.boostaccgems, 100);
    Boosters::DeactivateBoosters(Boosters::Soldiers);
    EXPECT_EQ(Puntos.coop.boostaccgems, 0);
    EXPECT_EQ(Puntos.stock.gems, 125);

    press("bf3");
    EXPECT_EQ(Told(), std::string(Lang::removedaphid));
    Puntos.garden.activepet = std::make_shared<Pet>(Pet{.stat1 = static_cast<int>(PetStat::HiveFinds)});
    press("bf3");
    EXPECT_EQ(Told(), std::string(Lang::petcannothelp)) << "it would double nothing";
    Puntos.garden.activepet->stat2 = static_cast<int>(PetStat::RoomCostume);
    Puntos.skins.skins2unlocked.at(static_cast<size_t>(RoomRules::Of(3).costume)) = 1;
    press("bf3");
    EXPECT_FALSE(Puntos.coop.boostaphid) << "the costume is won already";
    Puntos.garden.activepet->stat2 = static_cast<int>(PetStat::RoomRewards);
    press("bf3");
    EXPECT_EQ(Puntos.coop.boostaccgems, 75);
    press("bf3");
    Puntos.coop.frogpractice = true;
    press("bf1");
    EXPECT_EQ(Told(), std::string(Lang::cantactivateintestmode));
    EXPECT_EQ(Puntos.coop.boostaccgems, 0);
}

TEST_F(LobbyTest, ReservedGemsBuyNothingElse) {
    Puntos.stock.gems = 400;
    Puntos.coop.tertries = 1;
    Interface::Find("socialpanel")->SetActive(true);
    EntryPanel::The()->OpenCard(1);
    Boosters::Press(Boosters::All()[0]);
    Panel(1).ClickReset();
    EXPECT_EQ(Told(), std::string(Lang::notenoughgems));
    Interface::Find("cooppanel1")->Need<GameWindow>("").Close();
    EXPECT_EQ(Puntos.coop.boostaccgems, 0) << "closing the panel resets its boosters";
    Panel(1).ClickReset();
    EXPECT_TRUE(GemShop::The()->owner.Active());
}

TEST_F(LobbyTest, WhatIsBeingSpentPaysForNoRoom) {
    Interface::Find("socialpanel")->SetActive(true);
    EntryPanel::The()->OpenCard(1);
    for (const auto& [stock, says] :
         {std::pair(&Puntos.stock.leafammount, Lang::notenough), {&Puntos.stock.gems, Lang::notenoughgems}}) {
        Puntos.stock.leafammount = 500;
        Puntos.stock.gems = 75;
        Till::Close({.price = {{stock, 1}}, .give = [] {}});
        if (!Puntos.coop.boostextra) Boosters::Press(Boosters::All()[0]);
        const Handler left = Lobby::The()->Create(1, false);
        Soon([&] { return left.Ready() || SaveData::MapCloses(); });
        ASSERT_FALSE(SaveData::MapCloses());
        EXPECT_EQ(Told(), std::string(says));
    }
}

TEST_F(LobbyTest, ASearchEndsWithItsWindowAndReservesNothing) {
    const std::string clan = "Clans/Sandpit/";
    Services::Put("cl1", clan + "Membs/" + Puntos.account.fbid + "/rank", 5);
    Puntos.clan.hasclan = true;
    Puntos.clan.clanname = "Sandpit";
    Puntos.clan.clanrank = 5;
    Puntos.stock.gems = 75;
    Stage::OpenScene("Scene01");
    Run(0.1);
    constexpr double slow = 0.5;
    const struct {
        std::function<void()> begin;
        int answers;  // until the player is on the way
    } ways[] = {{[] { Lobby::The()->FindPublicLobby(1); }, 2},
                {[] { Lobby::The()->Create(1, false); }, 3},
                {[] { Lobby::The()->EnterClansRoom(1); }, 5}};
    Interface::Find("socialpanel")->SetActive(true);
    Services::FollowGameClock(OutsideClock::Now());  // so that slow answers come in time, however fast the test runs
    Services::SetLag(slow);
    for (const auto& way : ways) {
        for (int answered = 0; answered < way.answers; ++answered) {
            EntryPanel::The()->OpenCard(1);
            Boosters::Press(Boosters::All()[0]);
            way.begin();
            for (int frame = 0; frame < 60 * slow * (answered + 0.5); ++frame) {
                Stage::RunFrame(1.0 / 60);
                Services::WaitForAnswers();
            }
            EXPECT_TRUE(Lobby::The()->Busy());
            Panel(1).owner.Need<GameWindow>("").Close();
            EXPECT_FALSE(Lobby::The()->Busy());
            EXPECT_EQ(Puntos.coop.boostaccgems, 0);
        }
    }
    Services::SetLag(0);
    Run(3);
    EXPECT_EQ(Stage::Scene(), "Scene01");
    Soon([&] { return Services::Look("cl1", clan + "Upds/Dung").Whole() == 0; });
}

TEST_F(LobbyTest, WhatMakesAntsFasterMultiplies) {
    const auto flower = [](FlowerBonus bonus, float percent) {
        auto made = std::make_shared<Flower>();
        made->type = static_cast<int>(bonus);
        made->percent = percent;
        return made;
    };
    Puntos.clan.clp2 = Puntos.clan.clp3 = true;
    CalculateExtraSpeeds();
    EXPECT_EQ(Puntos.coop.coopextrapspeed, 0);

    Puntos.clan.hasclan = true;  // 15 percent
    Puntos.garden.fbonus1 = flower(FlowerBonus::PlayerSpeed, 50);
    Puntos.garden.fbonus2 = flower(FlowerBonus::PlayerSpeed, 10);
    CalculateExtraSpeeds();
    EXPECT_THAT(Puntos.coop.coopextrapspeed, FloatNear(26.5f, 0.001f));
    EXPECT_THAT(Puntos.coop.coopextrasspeed, FloatNear(15, 0.001f));

    Puntos.clan.hasclan = false;
    Puntos.garden.fbonus1 = Puntos.garden.fbonus2 = nullptr;
    Puntos.garden.activepet = std::make_shared<Pet>();
    Puntos.garden.activepet->level = 5;
    Puntos.garden.activepet->stat1 = 7;
    Puntos.garden.activepet->stat2 = static_cast<int>(PetStat::PlayerSpeed);
    Puntos.coop.boostaphid = true;
    CalculateExtraSpeeds();
    EXPECT_THAT(Puntos.coop.coopextrapspeed, FloatNear(10, 0.001f));
}

TEST_F(LobbyTest, ASearchFindsTheOneRoomThatTakesStrangers) {
    const int64_t now = ServerTime::Seconds();
    List("000001", {10, 1, now});
    List("000002", {1, 0, now});
    List("000003", {1, 2, now});
    List("000004", {1, 1, now - RoomListing::keeps});
    List("000005", {1, 1, now - RoomListing::keeps + 60});
    Services::Put("bdclist", "Rooms/000006", "soon");
    OpenBensRoom("bdcf", "000005", 1);
    Lobby::The()->FindPublicLobby(1);
    EXPECT_TRUE(Lobby::The()->Busy());
    Soon(InRoom);
    EXPECT_EQ(Puntos.coop.coopname, "000005");
    EXPECT_EQ(Puntos.coop.coopleaderid, "ben888");
    EXPECT_EQ(std::tuple(Puntos.coop.coopmode, Puntos.coop.cooprank, Puntos.coop.coopbd), std::tuple(4, 4, 1));
    Soon([] { return !Listed("000004"); });
    EXPECT_TRUE(Listed("000003"));
}

TEST_F(LobbyTest, ASearchBeginsAnywhereAndSkipsRoomsWhoseLeaderIsGone) {
    const int64_t now = ServerTime::Seconds(), since1970 = ServerTime::Milliseconds() - from1900To1970;
    for (int code = 0; code < 40; ++code) List(fmt::format("{:06X}", code), {10, 1, now});
    const auto open = [&](const std::string& code, int64_t silentFor) {
        List(code, {1, 1, now});
        OpenBensRoom("bdcf", code, 1, since1970 - silentFor);
    };
    open("700000", 42'000);
    open("700001", 0);
    open("700002", 42'000);
    Soon([] {
        if (Lobby::The() && !Lobby::The()->Busy()) Lobby::The()->FindPublicLobby(1);
        return InRoom();
    });
    EXPECT_EQ(Puntos.coop.coopname, "700001");
}

TEST_F(LobbyTest, AfterEveryFailureTheNextPressWorks) {
    const auto join = [](const char* code) {
        Lobby::The()->JoinByCode(1, code);
        const std::string told = Told();
        Soon([] { return !Lobby::The()->Busy(); });
        return told;
    };
    const int64_t now = ServerTime::Seconds();
    for (const char* code : {"", "12345", "1234567", "12345G", "Rooms/"}) {
        EXPECT_EQ(join(code), std::string(Lang::invalidcode)) << code;
    }
    EXPECT_EQ(join("A1B2C3"), std::string(Lang::invalidlobby));
    List("A1B2C3", {1, 0, now});
    EXPECT_EQ(join("A1B2C3"), std::string(Lang::invalidlobby));
    Soon([] { return !Listed("A1B2C3"); });

    List("A1B2C3", {1, 0, now});
    OpenBensRoom("bdcp", "A1B2C3", 0);
    EXPECT_EQ(join("A1B2C3"), std::string(Lang::lobbyfull));
    Soon([] { return !Listed("A1B2C3"); });

    List("A1B2C3", {1, 0, now});
    Services::Put("bdcp", "Rooms/A1B2C3/Open", 1);
    for (const auto& [setting, broken] : {std::pair("CoopEnable", Data(0)), std::pair("Coop/dungsegs", Data())}) {
        const Data sound = Services::Look("us1", std::string("MyVars/") + setting);
        Set(setting, broken);
        EXPECT_EQ(join("A1B2C3"), std::string(Lang::coopnotavailable)) << setting;
        Set(setting, sound);
    }
    Services::SetOffline(true);
    Lobby::The()->JoinByCode(1, "a1b2c3");
    Soon([] { return !Lobby::The()->Busy(); });
    Services::SetOffline(false);

    // The room is Anna's own: her game was killed.
    Services::Put("bdcp", "Rooms/A1B2C3/Lead", Puntos.account.fbid);
    Soon([] {
        if (Lobby::The()) Lobby::The()->JoinByCode(1, "a1b2c3");
        return InRoom();
    });
    EXPECT_EQ(std::tuple(Puntos.coop.coopmode, Puntos.coop.cooprank, Puntos.coop.coopbd), std::tuple(2, 1, 0));
}

TEST_F(LobbyTest, APrivateRoomIsFoundOnlyByItsCodeUntilItIsMadePublic) {
    Lobby::The()->Create(1, true);
    Soon(InRoom);
    const std::string code = Puntos.coop.coopname;
    Soon([&] { return Services::Look("bdcp", "Rooms/" + code + "/Open").Whole() == 1; });
    EXPECT_FALSE(Listed(code));
    CoopRoom::The()->MakeItPublic();
    Soon([&] { return Services::Look("bdclist", "Rooms/" + code).Text().starts_with("1-99-"); });

    OpenBensRoom("bdcp", "B00B1E", 1);
    Stage::OpenScene("Scene01");
    Run(0.1);
    Lobby::The()->JoinByCode(1, "b00b1e");
    Soon(InRoom);
    EXPECT_EQ(std::tuple(Puntos.coop.coopmode, Puntos.coop.coopbd), std::tuple(4, 0));
}

TEST_F(LobbyTest, TheCrabOfChristmasLivesApartAndIsAlwaysOpen) {
    Set("CrabEnable", 0);
    Puntos.coop.crabon = 0;
    Puntos.events.evento = 2;
    Lobby::The()->Create(RoomRules::christmas, false);
    Soon([] { return Stage::Scene() == "CoopRoom2"; });
    Soon([] { return Services::Look("bdxc", "List/Rooms2/" + Puntos.coop.coopname).Exists(); });
    EXPECT_TRUE(Services::Look("bdxc", "Rooms2/" + Puntos.coop.coopname + "/Open").Exists());
    EXPECT_FALSE(Services::Look("bdclist", "Rooms2/" + Puntos.coop.coopname).Exists());
    Set("CrabEnable", 1);
}

TEST_F(LobbyTest, OfTwoOfficersTheSecondJoinsTheFirst) {
    const std::string clan = "Clans/Sandpit/";
    for (const auto& [id, rank] : {std::pair(Puntos.account.fbid, 5), std::pair(std::string("ben888"), 1)}) {
        Services::Put("cl1", clan + "Membs/" + id + "/rank", rank);
    }
    Puntos.clan.hasclan = true;
    Puntos.clan.clanname = "Sandpit";
    Puntos.clan.clanrank = 5;
    Stage::OpenScene("Scene01");
    Run(0.1);
    EXPECT_TRUE(Lobby::The()->ClansRoomIsFor(1) && Lobby::The()->ClansRoomIsFor(2));
    const enum { Comes, WasKilled, HasOpenedNone } bens[] = {Comes, WasKilled, HasOpenedNone};
    for (const auto ben : bens) {
        const bool benIsQuicker = ben == Comes;
        Services::Put("cl1", clan + "Upds", {});
        if (ben != HasOpenedNone) {
            const char* upds = R"({"NewCode":"B00B1E","Cooplead":"ben888","Dung":1})";
            Services::Put("notes", "Opened/Sandpit", ben == Comes ? Data::ServerTime() : Data(1));
            Services::Put("cl1", clan + "Upds", *Data::FromJson(upds));
        }
        Lobby::The()->EnterClansRoom(1);
        Soon(InRoom);
        const Data news = Services::Look("cl1", clan + "Upds");
        EXPECT_EQ(news["Cooplead"].Text(), benIsQuicker ? "ben888" : Puntos.account.fbid);
        EXPECT_EQ(Puntos.coop.coopname, "Sandpit_" + news["NewCode"].Text());
        EXPECT_EQ(Puntos.coop.cooprank, benIsQuicker ? 0 : 1);
        EXPECT_EQ(Puntos.coop.coopclanleaderid, news["Cooplead"].Text());
        Stage::OpenScene("Scene01");
        Run(0.1);
    }
    Soon([&] { return Services::Look("cl1", clan + "Upds/Dung").Whole() == 0; });  // she is home again
}

TEST_F(LobbyTest, NobodyIsCalledToARoomWhoseLeaderIsGone) {
    const std::string clan = "Clans/Sandpit/";
    Services::Put("cl1", clan + "Membs/" + Puntos.account.fbid + "/rank", int{ClanRank::Larva});
    Puntos.clan.hasclan = true;
    Puntos.clan.clanname = "Sandpit";
    const Object& toast = *Interface::Find("toast");
    for (const bool isLed : {false, true}) {
        Services::Put("notes", "Opened/Sandpit", isLed ? Data::ServerTime() : Data(1));
        Services::Put("cl1", clan + "Upds", *Data::FromJson(R"({"NewCode":"B00B1E","Cooplead":"ben888","Dung":1})"));
        Lobby::The()->HearClan();
        if (isLed) {
            EXPECT_EQ(Told(), std::string(Lang::terlobbyopen));
        } else {
            Soon([&] { return Services::Look("cl1", clan + "Upds/Dung").Whole() == 0; });
            Run(0.5);
            EXPECT_FALSE(toast.Active());
        }
    }
}

TEST_F(LobbyTest, ManyWinsBringTheCreatureOnce) {
    Puntos.coop.crabbar = Puntos.coop.crabmaxbar;
    for (size_t i = 0; i < 12; ++i) Puntos.creatures.creatures.push_back(std::make_shared<DefInsect>());
    Interface::Find("socialpanel")->SetActive(true);
    EntryPanel::The()->OpenCard(2);
    Panel(2).AddEarned();
    Panel(2).AddEarned();
    Soon([] { return Puntos.statistics.crabsadded == 1; });
    EXPECT_EQ(Puntos.coop.crabbar, 0);
    ASSERT_EQ(Puntos.creatures.storedins.size(), 1u);
    EXPECT_EQ(Puntos.creatures.storedins[0]->type, 11);
}
