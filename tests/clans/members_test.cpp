/*
 * Checks the clan's member list in the social panel: its sort button, the times shown in its rows
 * and the attack button of a row. A test takes a rank with Rule, adds players through the service
 * with Join, presses buttons by their paths and reads the labels back with Order. Members exist
 * twice, as records at the service and in ClanMirror, which follows with a delay, so the tests
 * wait before they look.
 */
#include "clans/members.h"

#include "interface/press.h"
#include "platform/services/device.h"
#include "state/clan.h"
#include "state/colony.h"
#include "state/dungeon.h"
#include "tests/clans/clan_fixture.h"

namespace {

class MembersTest : public ClanTest {
protected:
    static Object& List() { return Social().Need("clanpanel/yesclanpanel/members"); }
    // A space follows every name, the last one too, so the expected strings also end with a space.
    static std::string Order() {
        std::string nicks;
        for (size_t i = 0; i < Puntos.clan.clmembers.size(); ++i) {
            nicks += List().Need<Label>(std::to_string(i) + "/name").Text() + ' ';
        }
        return nicks;
    }
    static void Join(const ClanMember& member) {
        Services::Put("cl1", "Clans/Antlords/Membs/" + member.id, ClanRecords::Written(member));
        // First the mirror has to know the member; the moment after that is for the rows, whose
        // labels Order reads.
        Soon([&] { return ClanMirror::Find(member.id); });
        Run(0.1);
    }
};

}  // namespace

TEST_F(MembersTest, TheListHasSevenOrders) {
    Rule(ClanRank::Queen);  // Anna 1200, Ben 1000
    const int64_t now = ServerTime::Seconds();
    Join({"m1", "édith", ClanRank::Supermajor, 5000, 2, "FFFFFF", 7, 3, now - 7200});
    Join({"m2", "Zoe", ClanRank::Worker, 900, 12, "FFFFFF", 3, 9, now - 1800});
    ClanMember& ben = *ClanMirror::Find("ben888");
    ben.last = now - 259'300;  // three days
    ben.xp = 1;
    ben.pts = 7;  // as many as édith, who stays before him
    ben.qc = 6;
    // One string for each press. The eighth equals the first, because the button starts again
    // after seven orders. In the second, 5000, 1200, 1000 and 900 give édith, Anna, Ben, Zoe.
    const char* const orders[] = {
        "Anna Ben édith Zoe ", "édith Anna Ben Zoe ", "édith Ben Zoe Anna ", "Zoe édith Ben Anna ",
        "Zoe Ben Anna édith ", "Anna Zoe édith Ben ", "Anna édith Zoe Ben ", "Anna Ben édith Zoe ",
    };
    for (const char* order : orders) {
        Press("clanpanel/yesclanpanel/sortbt");
        EXPECT_EQ(Order(), order) << Settings::Whole("clansort");
    }
    // After the eighth press the rows are by name again, so row 1 is Ben, 2 édith and 3 Zoe. Her
    // 1800 seconds are less than an hour and show nothing.
    const auto away = [](const char* row) { return List().Need<Label>(std::string(row) + "/lasttx").Text(); };
    EXPECT_EQ(away("1"), "3d");
    EXPECT_EQ(away("2"), "2h");
    EXPECT_EQ(away("3"), "");
}

TEST_F(MembersTest, FromTheFireAntsNestNobodySetsOutForAnotherFight) {
    Rule(ClanRank::Queen);
    Press("clanpanel/yesclanpanel/sortbt");  // by name: Anna, Ben
    for (const bool inNest : {true, false}) {
        Puntos.dungeon.dungeon = inNest;
        for (const auto& [tab, fight] :
             {std::pair("coop", "cooppanel/cards/0"), {"clan", "clanpanel/yesclanpanel/members/1/atkbt"}}) {
            Social().Need<Tabs>("").Show(tab);
            EXPECT_NE(Social().Need<Button>(fight).pressable, inNest) << fight;
        }
    }
}

TEST_F(MembersTest, ARaidOfFriendsIsCalledOffWithTheWindow) {
    Rule(ClanRank::Queen);
    Press("clanpanel/yesclanpanel/sortbt");  // by name: Anna, Ben
    Puntos.colony.antsoldierpop = 5;
    Press("clanpanel/yesclanpanel/members/1/atkbt");
    Social().Need<GameWindow>("").Close();
    // The leading colons reach the global Press, which the fixture's helper of the same name hides
    // here.
    Soon([] { return !::Press::Any(); });
    Run(0.1);
    EXPECT_FALSE(SaveData::MapCloses());
}

TEST_F(MembersTest, OthersAreShownAsTheyAreNow) {
    Rule(ClanRank::Worker);
    Join({"m1", "Zoe", ClanRank::Larva, 900, 5, "FFFFFF", 0, 0, ServerTime::Seconds()});
    Services::Put("cl1", "Clans/Antlords/Membs/m1/nick", "Zora");
    Services::Put("cl1", "Clans/Antlords/Membs/m1/rank", int{ClanRank::Major});
    Social().Need<Tabs>("").Show("chat");
    Social().Need<Tabs>("").Show("clan");
    // The rank was written after the nick, so once it has arrived the new name is expected as
    // well.
    Soon([] { return ClanMirror::Find("m1")->rank == ClanRank::Major; });
    Run(0.1);
    EXPECT_NE(Order().find("Zora"), std::string::npos);
}
