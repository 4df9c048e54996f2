/*
 * Checks how players get into a clan: officers answer requests or invite by name, and a player
 * without a clan answers invitations. Requests lie under the clan and notices under the player,
 * and a notice is how one side tells the other of its decision. The tests write such records as
 * other players would, press the buttons and then read the service again, often to see that
 * nothing was written.
 */
#include "clans/requests.h"

#include "platform/widgets/list.h"
#include "platform/widgets/text_field.h"
#include "state/account.h"
#include "state/clan.h"
#include "tests/clans/clan_fixture.h"

namespace {

class RequestsTest : public ClanTest {
protected:
    // Ben's record serves as a pattern; the nick and an empty colour replace his own.
    static void Ask(const std::string& id, const std::string& nick) {
        ClanMember player = Ben(0);
        player.nick = nick;
        player.col = "";
        Services::Put("cl1", "Clans/Antlords/Reqs/" + id, ClanRecords::Written(player));
    }
    static bool Asks(const std::string& id) { return Clans("Clans/Antlords/Reqs/" + id).Exists(); }
    static Data Notice(const std::string& path) { return Clans("Notis/" + path); }
    static bool Marked(const char* mark) { return Stage::FindAlsoInactive(mark)->Get<Label>()->Text() == "!"; }
    // Counts active rows, since a list may hold inactive ones too. A bool adds 0 or 1.
    static size_t Rows(const char* list) {
        size_t active = 0;
        for (const Object* row : Social().Need<List>(list).Entries()) active += row->Active();
        return active;
    }
    // Goes through the three steps of typing. SetText alone counts as an edit, and the search for
    // the player comes with Finish.
    static void Rename(const char* typed) {
        auto& name = Social().Need<TextField>("invitepanel/invientrada");
        name.Edit();
        name.SetText(typed);
        name.Finish();
    }
    static bool Tips(const char* tip) { return Social().Need<Label>("invitepanel/invitiptx").Text() == tip; }
};

}  // namespace

TEST_F(RequestsTest, OfficersAcceptAndRejectRequests) {
    Rule(ClanRank::Major);
    Press("clanpanel/yesclanpanel/about/reqbt");
    EXPECT_EQ(Told(), "There are no requests");
    for (const char* id : {"cleo", "dora", "emil", "fred"}) Ask(id, id);
    // Dora has already been accepted by another clan and Emil has one, so two different notices
    // must both block an acceptance.
    Services::Put("cl1", "Notis/dora/reqaccepted/Diggers", 1);
    Services::Put("cl1", "Notis/emil/hasclan", 1);
    Soon([] { return Marked("reqexclam") && Marked("icoexclamgreen") && ClanMirror::The()->Requests().size() == 4; });
    Press("clanpanel/yesclanpanel/about/reqbt");
    EXPECT_EQ(Rows("reqpanel/requests"), 4);
    Press("reqpanel/requests/0/Accept");
    Soon([] { return !Asks("cleo"); });
    EXPECT_EQ(Notice("cleo/reqaccepted/Antlords").Whole(), 1);
    for (const std::string taken : {"dora", "emil"}) {
        // Requests come in the order of their ids, so whoever is next moves up to row 0. The press
        // has to wait until the row shows that player.
        Soon([&] { return ClanMirror::The()->Requests().front().id == taken; });
        Run(0.1);
        Press("reqpanel/requests/0/Accept");
        EXPECT_EQ(Told(), "The player is already in a clan");
        // The useless request is removed, and no acceptance is written.
        EXPECT_FALSE(Asks(taken) || Notice(taken + "/reqaccepted/Antlords").Exists());
    }
    Soon([] { return ClanMirror::The()->Requests().size() == 1; });
    Run(0.1);
    Press("reqpanel/requests/0/Reject");
    // With the last request answered, the mark goes out and the panel closes by itself.
    Soon([] { return !Marked("reqexclam") && !Social().Need<GameWindow>("reqpanel").IsOpen(); });
    EXPECT_FALSE(Asks("fred") || Notice("fred").Exists());
}

TEST_F(RequestsTest, OfTwoAnswersTheFirstHolds) {
    Rule(ClanRank::Major);
    Ask("cleo", "Cleo");
    Soon([] { return !ClanMirror::The()->Requests().empty(); });
    // The mirror has seen the request, so Anna's game may still hold it when she accepts. What the
    // service says must decide.
    Services::Put("cl1", "Clans/Antlords/Reqs/cleo", {});  // another officer has rejected it
    RequestPanel::ClickReqAccept("cleo");
    // Leaves time for a wrong notice to arrive before its absence is checked.
    Run(1);
    EXPECT_FALSE(Notice("cleo").Exists());
}

TEST_F(RequestsTest, AWorkerAnswersAndInvitesNobody) {
    Rule(ClanRank::Worker);
    Ask("cleo", "Cleo");
    // The plus turns each lambda into a plain function pointer, which gives the list a single
    // element type.
    for (const auto press :
         {+[] { RequestPanel::ClickReqAccept("cleo"); }, +[] { RequestPanel::ClickReqReject("cleo"); },
          +[] { Press("clanpanel/yesclanpanel/about/invitebt"); }}) {
        press();
        EXPECT_EQ(Told(), "You don't have permission");
    }
    EXPECT_TRUE(Asks("cleo"));
}

TEST_F(RequestsTest, APlayerIsInvitedByName) {
    // The key is the name in small letters, and the part before the underscore is the id under
    // which notices are kept: cleo888.
    Services::Put("us1", "SocNicks/cleo", "cleo888_46000");
    Services::Put("us1", "SocNicks/dora", "dora888_46000");
    Services::Put("cl1", "Notis/dora888/hasclan", 1);
    Rule(ClanRank::Major);
    Press("clanpanel/yesclanpanel/about/invitebt");
    auto& confirm = Social().Need<Button>("invitepanel/inviconfirmbt");
    Rename("Nobody");
    Soon([] { return Tips("Player not found"); });
    EXPECT_FALSE(confirm.pressable);
    // Capitals make no difference to the search. The name is valid, and that Dora has a clan comes
    // out when the button is pressed.
    Rename("DORA");
    Soon([&] { return Tips("Valid name") && confirm.pressable; });
    confirm.Press();
    Soon([&] { return Tips("The player is already in a clan") && !confirm.pressable; });
    Rename("Cleo");
    Soon([&] { return confirm.pressable; });
    // After the name is edited, the player who was found before can't be invited any more.
    Social().Need<TextField>("invitepanel/invientrada").SetText("Cle");
    EXPECT_FALSE(confirm.pressable);
    Rename("Cleo");
    Soon([&] { return confirm.pressable; });
    // Whoever touches the field once more and then the button doesn't have to press that twice.
    Social().Need<TextField>("invitepanel/invientrada").Edit();
    Social().Need<TextField>("invitepanel/invientrada").Finish();
    EXPECT_TRUE(confirm.pressable);
    confirm.Press();
    EXPECT_EQ(Told(), "Invitation sent!");
    EXPECT_EQ(Notice("cleo888/invite/Antlords").Whole(), 1);
    // Dora, who was found earlier, must not get the invitation meant for Cleo.
    EXPECT_FALSE(Notice("dora888/invite").Exists() || Social().Need<GameWindow>("invitepanel").IsOpen());
}

TEST_F(RequestsTest, AnInvitationToNowhereHidesNoOther) {
    Found("Antlords");
    Found("Diggers");
    const std::string invites = Puntos.account.fbid + "/invite";
    // No clan called Gone was founded. Its invitation must be deleted without taking a row or
    // hiding the two good ones.
    for (const char* clan : {"Antlords", "Diggers", "Gone"}) Services::Put("cl1", "Notis/" + invites + '/' + clan, 1);
    ClanStart::The()->Init();
    Social().Need<GameWindow>("").Open();
    Social().Need<Tabs>("").Show("clan");
    Soon([] { return Rows("clanpanel/noclanpanel/invitations") == 2; });
    Soon([&] { return !Notice(invites + "/Gone").Exists(); });
    // Antlords is in row 0. After the rejection Diggers moves there, so the same row is pressed
    // again.
    Press("clanpanel/noclanpanel/invitations/0/Reject");
    Soon([] { return Rows("clanpanel/noclanpanel/invitations") == 1; });
    EXPECT_FALSE(Notice(invites + "/Antlords").Exists());
    Press("clanpanel/noclanpanel/invitations/0/Accept");
    EXPECT_EQ(Told(), "You joined Diggers!");
    // Joining a clan clears the remaining invitations too.
    EXPECT_FALSE(Notice(invites).Exists());
}
