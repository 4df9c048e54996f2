#include "clans/member_editor.h"

#include "platform/widgets/drop_down.h"
#include "platform/widgets/text_field.h"
#include "state/account.h"
#include "state/clan.h"
#include "state/colony.h"
#include "tests/clans/clan_fixture.h"

namespace {

class MemberEditorTest : public ClanTest {
protected:
    static Object& Editor() { return Social().Need("memeditpanel"); }
    static void Edit(const std::string& id) { Editor().Need<MemberEditor>("").EditMember(id); }
    static Data Record(const std::string& id, const std::string& key = "") {
        return Clans("Clans/Antlords/Membs/" + id + '/' + key);
    }
    /// Adds a member to the clan that Anna's game has already loaded.
    static void Join(const std::string& id, int rank) {
        ClanMember member = Ben(rank);
        member.nick = id;
        Services::Put("cl1", "Clans/Antlords/Membs/" + id, ClanRecords::Written(member));
        Soon([&] { return ClanMirror::Find(id); });
    }
    static void GiveRank(int option) {
        Editor().Need<DropDown>("dropmem").Set(option);
        Press("memeditpanel/save");
    }
    static bool WasSaid(const std::string& line) {
        const Data chat = Clans("Clans/Antlords/chat");
        return chat.Json().find(line) != std::string::npos;
    }
};

}  // namespace

TEST_F(MemberEditorTest, RanksDecideWhoMayEditAMember) {
    Rule(ClanRank::Major);
    struct {
        int mine;
        std::string who;
        int his;
        bool opens, kicks, rules;
    } const cases[] = {
        {ClanRank::Queen, "ben888", ClanRank::Supermajor, true, true, true},
        {ClanRank::Queen, Puntos.account.fbid, ClanRank::Queen, true, false, false},
        {ClanRank::Supermajor, "ben888", ClanRank::Worker, true, true, false},
        {ClanRank::Supermajor, "ben888", ClanRank::Major, false, false, false},
        {ClanRank::Major, "ben888", ClanRank::Queen, false, false, false},
        {ClanRank::Major, Puntos.account.fbid, ClanRank::Major, true, false, false},
        {ClanRank::Worker, Puntos.account.fbid, ClanRank::Worker, false, false, false},
        {ClanRank::Larva, "ben888", ClanRank::Larva, false, false, false},
    };
    for (const auto& [mine, who, his, opens, kicks, rules] : cases) {
        SCOPED_TRACE(std::to_string(mine) + " edits " + std::to_string(his));
        Puntos.clan.clanrank = mine;
        ClanMirror::Find(who)->rank = his;
        Edit(who);
        ASSERT_EQ(Editor().Active(), opens);
        if (!opens) {
            EXPECT_EQ(Told(), "You don't have permission");
            continue;
        }
        EXPECT_EQ(Editor().Need("dropmem").Active(), rules);
        EXPECT_EQ(Editor().Need<Button>("transferbt").pressable, rules);
        EXPECT_EQ(Editor().Need<Button>("kickbt").pressable, kicks);
        Editor().Need<GameWindow>("").Close();
    }
}

TEST_F(MemberEditorTest, TheQueenGivesRanksButOnlyTwoSupermajors) {
    Rule(ClanRank::Queen);
    Join("cleo5", ClanRank::Supermajor);
    Join("dora5", ClanRank::Major);
    Edit("ben888");
    GiveRank(0);
    Soon([] { return Record("ben888", "rank").Whole() == ClanRank::Supermajor; });
    Soon([] { return !Editor().Active(); });
    Soon([] { return WasSaid("-4-Ben-0"); });

    Edit("dora5");
    Press("memeditpanel/memcolbt");
    auto& digits = Social().Need<TextField>("pickcolorpanel/hexinput");
    digits.finished("12345");
    EXPECT_EQ(Told(), "Invalid code");
    EXPECT_EQ(digits.Text(), "");
    digits.finished("ff8800");
    Press("pickcolorpanel/ok");
    GiveRank(0);
    EXPECT_EQ(Told(), "Limit reached");
    Soon([] { return Record("dora5", "col").Text() == "FF8800"; });
    EXPECT_EQ(Record("dora5", "rank").Whole(), ClanRank::Major);
    EXPECT_FALSE(WasSaid("-4-dora5-0"));
}

TEST_F(MemberEditorTest, TheQueenGoesOnToTheNextMemberAtOnce) {
    Rule(ClanRank::Queen);
    const std::array members{"ben888", "cleo5", "dora5"};
    for (const char* who : {"cleo5", "dora5"}) Join(who, ClanRank::Larva);
    for (const char* who : members) {
        Edit(who);
        GiveRank(0);
        Press("memeditpanel/close");
    }
    Edit("ben888");
    EXPECT_EQ(Told(), "Limit reached");
    const auto supermajors = [&] {
        return std::ranges::count(members, ClanRank::Supermajor, [](auto who) { return Record(who, "rank").Whole(); });
    };
    EXPECT_EQ(supermajors(), ClanRank::mostSupermajors);
    EXPECT_TRUE(Editor().Active()) << "it was opened since";
    Press("memeditpanel/save");
    EXPECT_FALSE(Editor().Active()) << "nobody has chosen another rank";
}

TEST_F(MemberEditorTest, TheChosenMemberIsKickedEvenIfTheListChanges) {
    Rule(ClanRank::Queen);
    Services::Put("cl1", "Clans/Antlords/Dons/ben888", "Ben-2-0-100");
    Services::Put("cl1", "Clans/Antlords/Membs/ben888/nick", "Benno");  // since the clan was loaded
    Services::Put("us1", "Ranking/Benno/Clan", "Antlords");
    Edit("ben888");
    Press("memeditpanel/kickbt");
    Join("aaron", ClanRank::Larva);
    Press("clanpanel/yesclanpanel/sortbt");
    Press("confirmpanel/confirm");
    Soon([] { return !Record("ben888").Exists(); });
    EXPECT_TRUE(Record("aaron").Exists());
    EXPECT_EQ(Clans("Notis/ben888").Json(), R"({"hasclan":0,"kicked":{"Antlords":"1"}})");
    EXPECT_FALSE(Clans("Clans/Antlords/Dons/ben888").Exists());
    Soon([] { return WasSaid("-5-Benno-0"); });
    Soon([] { return Services::Look("us1", "Ranking/Benno/Clan").Text() == " "; });
    Services::Put("us1", "Ranking/Benno", {});
    Soon([] { return !Editor().Active() && !Social().Need("confirmpanel").Active(); });
}

TEST_F(MemberEditorTest, HandingOverTheClanTakesATypedYes) {
    Rule(ClanRank::Queen);
    Services::Put("cl1", "Clans/Antlords/Membs/ben888/nick", "Benno");  // since the clan was loaded
    Edit("ben888");
    Press("memeditpanel/transferbt");
    auto& typed = Social().Need<TextField>("confirmpanel/confentrada");
    for (const char* text : {"", " yes", "YES"}) {
        EXPECT_TRUE(typed.owner.InScene());
        typed.SetText(text);
        Press("confirmpanel/confirm");
        EXPECT_EQ(typed.Text(), text == std::string("YES") ? "YES" : "");
    }
    Soon([] { return Clans("Clans/Antlords/Upds/Leader").Text() == "ben888"; });
    EXPECT_EQ(Record("ben888", "rank").Whole(), ClanRank::Queen);
    EXPECT_EQ(Record(Puntos.account.fbid, "rank").Whole(), ClanRank::Major);
    EXPECT_EQ(Clans("PubClans/Antlords/Lead").Text(), "Benno");
    Soon([] { return WasSaid("-9-Benno-0"); });
    Soon([] { return Puntos.clan.clanrank == ClanRank::Major; });
    Soon([] { return !Social().Need<Button>("clanpanel/yesclanpanel/about/cleditbt").pressable; });
}

TEST_F(MemberEditorTest, ARefusedRaidOfFriendsCanBeTriedAgain) {
    Rule(ClanRank::Larva);
    Puntos.colony.antsoldierpop = 0;
    Press("clanpanel/yesclanpanel/sortbt");  // by name: Anna, Ben
    auto& list = Social().Need("clanpanel/yesclanpanel/members");
    EXPECT_FALSE(list.Need<Button>("0/atkbt").pressable) << "the player's own colony";
    for (int i = 0; i < 2; ++i) {
        list.Need<Button>("1/atkbt").Press();
        EXPECT_EQ(Told(), "There are no soldier ants");
    }
}
