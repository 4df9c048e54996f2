#include "clans/finding.h"

#include "clans/join.h"
#include "platform/widgets/list.h"
#include "platform/widgets/text_field.h"
#include "state/clan.h"
#include "tests/clans/clan_fixture.h"

namespace {

class FindingTest : public ClanTest {
protected:
    static void Open() {
        Social().Need<GameWindow>("").Open();
        Social().Need<Tabs>("").Show("search");
        Run(0.1);
    }
    static void Search(const char* name) {
        auto& field = Social().Need<TextField>("searchpanel/sentrada");
        field.Edit();
        field.SetText(name);
        field.Finish();
    }
    static std::string Names() {
        std::string names;
        for (const Object* row : Social().Need<List>("searchpanel/searchers").Entries())
            names += row->Need<Label>("name").Text() + ' ';
        return names;
    }
};

}  // namespace

TEST_F(FindingTest, TheStrongestComeFirstAsTheyAreNow) {
    for (int i = 0; const char* name : {"Antlords", "Diggers", "Broken", "Champions"}) {
        Found(name);
        Services::Put("cl1", "PubClans/" + std::string(name) + "/Score", 1000 * ++i);
    }
    Services::Put("cl1", "PubClans/Broken/Lv", "x");
    Open();
    Soon([] { return Names() == "Champions Diggers Antlords "; });
    EXPECT_FALSE(Social().Need("searchpanel/sloadtx").Active());

    // A clan that was asked can't be asked again, also after other tabs were opened.
    Services::Put("cl1", "PubClans/Diggers/Any", 1);
    Services::Put("cl1", "Clans/Diggers/Any", 1);
    Social().Need<Tabs>("").Show("clan");
    Open();
    Soon([] { return Puntos.clan.clsearchers[1]->any == 1; });
    Run(0.1);
    Press("searchpanel/searchers/1/Join");
    EXPECT_EQ(Told(), "Request sent!");
    Social().Need<Tabs>("").Show("clan");
    Open();
    EXPECT_FALSE(Social().Need("searchpanel/searchers/1/Join").Active());
    EXPECT_TRUE(Social().Need("searchpanel/searchers/0/Join").Active());
}

TEST_F(FindingTest, ALateAnswerHidesNoOtherClansButton) {
    for (int score = 3000; const char* name : {"Antlords", "Diggers"}) {
        Found(name);
        Services::Put("cl1", "Clans/" + std::string(name) + "/Any", 1);
        Services::Put("cl1", "PubClans/" + std::string(name) + "/Any", 1);
        Services::Put("cl1", "PubClans/" + std::string(name) + "/Score", score -= 1000);
    }
    Open();
    Soon([] { return Names() == "Antlords Diggers "; });
    Press("searchpanel/searchers/0/Join");
    Services::Put("cl1", "PubClans/Diggers/Score", 9000);
    Social().Need<Tabs>("").Show("clan");
    Open();
    Soon([] { return Names() == "Diggers Antlords "; });
    EXPECT_EQ(Told(), "Request sent!");
    EXPECT_TRUE(Social().Need("searchpanel/searchers/0/Join").Active());
}

TEST_F(FindingTest, AClanIsFoundInUpperOrLowerCase) {
    Found("Antlords");
    Open();
    Search("");
    Run(0.1);
    EXPECT_FALSE(Stage::FindAlsoInactive("toast")->Active()) << "nothing was asked for";
    Search("жы");
    EXPECT_EQ(Told(), "Name must contain at least 3 characters");
    Search("Nobody");
    EXPECT_EQ(Told(), "Clan not found");
    Search("ANTlords");
    Soon([] { return Social().Need("searchpanel/resultpanel").Active(); });
    EXPECT_EQ(Social().Need<Label>("searchpanel/resultpanel/clan/name").Text(), "Antlords");
    EXPECT_EQ(Social().Need<Label>("searchpanel/resultpanel/clan/mn/mntx").Text(), "1/10");
    Press("searchpanel/resultpanel/clear");
    EXPECT_FALSE(Social().Need("searchpanel/resultpanel").Active());
}

// Every press on a button needs a reaction.
TEST_F(FindingTest, PressingAgainWhileOfflineShowsTheWarning) {
    Found("Antlords");
    Found("Diggers");
    Open();
    Soon([] { return Names().size() > 10; });
    const Answer<bool> first = Joining::Through(Joining::Accepted, {.name = "Antlords"});
    Services::SetOffline(true);
    Run(0.1);
    EXPECT_FALSE(first.Ready());
    Press("searchpanel/searchers/1/Join");
    Soon([] { return Online::Shown() == Online::Warning::Offline; });
    Services::SetOffline(false);
    Soon([] { return Puntos.clan.hasclan; });
}
