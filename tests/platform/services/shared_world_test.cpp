/*
 * Plays against a served world and checks which writes it accepts. The raid, founding and gift
 * tests prepare their data with Put, straight in the world, then write through the database as a
 * signed-in player and compare how that ended: Done, Refused by the world, or Cancelled by the
 * writer's own function. Look shows what the world holds afterwards. The last test hosts its world
 * with a certificate, restarts the game for one address after another, and then compares the log.
 */
#include "../../server/log.h"
#include "../../server/records.h"
#include "platform/services/client.h"
#include "server/epoch.h"
#include "tools/passing_certificate.h"
#include "world_fixture.h"

// What the server of a shared world grants to the games that play in it.

namespace {

class SharedWorldTest : public WorldTest {};
INSTANTIATE_TEST_SUITE_P(, SharedWorldTest, testing::Values(true));

class SecureWorldTest : public FolderTest {
protected:
    ~SecureWorldTest() override {
        Services::Stop();
        Network::Stop();
    }
    /// Whether the configuration can be read from the world within a short time.
    bool Reaches(const std::string& server, const std::string& authority) {
        Services::Start({.folder = folder / "player", .server = server, .authority = authority});
        const Answer<Reading> read = Database::Open("local:us1").At("MyVars").Read();
        // At most 500 rounds, so half a second or somewhat more, with a fresh try in rounds 0,
        // 100, 200, 300 and 400.
        for (int i = 0; i < 500 && !read.Ready(); ++i) {
            if (i % 100 == 0) Services::SetOffline(false);  // so that it tries again without a pause
            Services::DeliverAnswers();
            Services::EndOfFrame();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return read.Ready() && read.Get().value.Exists();
    }
};

}  // namespace

TEST_P(SharedWorldTest, AReportNeedsARaid) {
    World& world = TheWorld();
    world.Put("us1", "SocNicks/anna", SignIn().id);
    const std::string ben = Long("ben888"), dora = Long("dora44");
    for (const std::string& id : {ben, dora}) world.Put("bdm", "Match/" + id, *Data::FromJson(R"({"log":5,"elo":1})"));
    world.Put("bdp", "PVP/" + ben + "/DefVars/Workers", 5);
    const int64_t now = (world.Now() + from1900To1970) / 1000;
    const auto write = [](const std::string& instance, const std::string& path, const Data& value) {
        return Wait(Database::Open("local:" + instance).At(path).SetAndWait(value)).how;
    };
    const auto leave = [&](const char* number) {
        return write("bdp", "PVP/" + ben + "/PendAttacks/" + number, Report({{"TimeStamp", now}}));
    };
    EXPECT_EQ(leave("0"), Ended::Refused);
    EXPECT_EQ(write("bdm", "Match/" + ben + "/uat", now), Ended::Done);
    world.faults.clockShift = 10'000;  // a raid takes at least this long
    // Turning to dora ends the raid on ben: his mark goes back to 0, and one report on him is
    // accepted. That report uses up the raid, so a second is refused.
    EXPECT_EQ(write("bdm", "Match/" + dora + "/uat", now), Ended::Done);
    EXPECT_EQ(world.Look("bdm", "Match/" + ben + "/uat").Whole(), 0);
    EXPECT_EQ(leave("0"), Ended::Done);
    EXPECT_EQ(leave("1"), Ended::Refused);
}

TEST_P(SharedWorldTest, TwoFoundersCannotTakeTheSameName) {
    // The same server under another name: the port is kept from the colon on, and the client
    // treats localhost as a place of its own.
    const std::string other = "localhost" + address.substr(address.find(':'));  // a second connection
    const Account anna = SignIn(Provider::Google);
    // Must happen before cleo signs in, while the first connection's introduction is still anna's.
    // The read then waits until the second connection answers.
    Client::For(other).IntroduceAs(Client::For("local").Introduction());
    Wait(Database::Open(other + "/cl1").At("names/antlords").Read());
    const Account cleo = SignIn(Provider::Apple);
    ASSERT_NE(anna.id, cleo.id);
    for (const std::string& id : {anna.id, cleo.id}) TheWorld().Put("bdp", "PVP/" + id + "/DefVars/Workers", 5);
    TheWorld().Put("us1", "SocNicks/anna", anna.id);
    TheWorld().Put("us1", "SocNicks/cleo", cleo.id);
    // Slow answers let both foundings start while the name still looks free to each.
    TheWorld().faults.delay = 20;

    const auto found = [&](const std::string& link, const std::string& name, const std::string& id,
                           const std::string& nick) {
        const DataNode root = Database::Open(link + "/cl1"), taken = root.At("names/antlords");
        const int64_t now = (TheWorld().Now() + from1900To1970) / 1000;
        const Data record = FoundingOf(id, nick, now).Written();
        // The function can run after found has returned, so it holds copies of everything,
        // including name and id, which may be temporaries. A founder who sees the name taken
        // returns no puts, which ends as Cancelled rather than Refused.
        return Database::Agree({taken}, [=](const std::vector<Data>& stands) -> std::vector<Put> {
            if (stands[0].Exists()) return {};
            return {{root / "Clans" / name, record},
                    {root / "PubClans" / name, ClanRecords::PublicEntry(record)},
                    {root / "Notis" / id / "hasclan", 1},
                    {taken, name}};
        });
    };
    // Both are under way before either is awaited. The spellings differ but share the key
    // names/antlords, which keeps the winner's spelling.
    const Answer<Ended> hers = found(other, "Antlords", anna.id, "Anna"),
                        theirs = found(address, "antLORDS", cleo.id, "Cleo");
    const auto first = Wait(hers).how, second = Wait(theirs).how;
    EXPECT_NE(first, second);
    EXPECT_TRUE(first == Ended::Done || second == Ended::Done);
    EXPECT_TRUE(first == Ended::Cancelled || second == Ended::Cancelled);
    const std::string name = first == Ended::Done ? "Antlords" : "antLORDS";
    EXPECT_EQ(TheWorld().Look("cl1", "names/antlords").Text(), name);
    for (const char* list : {"Clans", "PubClans"}) {
        const Data all = TheWorld().Look("cl1", list);
        // The four puts stand or fall together, so the loser must leave no half-made clan in
        // either list.
        EXPECT_EQ(all.Children().size(), 1u);
        EXPECT_TRUE(all[name].Exists());
    }
}

TEST_P(SharedWorldTest, RefusedFoundingsDoNotCount) {
    const Account anna = SignIn();
    TheWorld().Put("us1", "SocNicks/anna", anna.id);
    TheWorld().Put("bdp", "PVP/" + anna.id + "/DefVars/Workers", 5);
    const DataNode root = Database::Open("local:cl1");
    const int64_t now = (TheWorld().Now() + from1900To1970) / 1000;
    const auto found = [&](const char* registered) {
        // The clan is Antlords each time; with "Others" the registered name disagrees with it, and
        // the whole write is refused.
        const std::vector<Put> puts{{root.At("Clans/Antlords"), FoundingOf(anna.id, "Anna", now).Written()},
                                    {root.At("names/antlords"), registered}};
        return Wait(Database::Agree({}, [puts](const auto&) { return puts; })).how;
    };
    for (int i = 0; i < 4; ++i) EXPECT_EQ(found("Others"), Ended::Refused);
    EXPECT_FALSE(TheWorld().Look("notes", "Founded").Exists());
    EXPECT_EQ(found("Antlords"), Ended::Done);
}

TEST_P(SharedWorldTest, GiftsAndPricesAreComparedWithTheValuesBeforeTheWrite) {
    const Account anna = SignIn();
    Data record = FoundingOf(anna.id, "Anna", seconds).Written();
    const std::string ben = Long("ben888");
    record.Put("Membs/" + ben, ClanRecords::Written(Larva("Ben")));
    record.Put("Dons/" + ben, "Ben-2-0-100");
    for (const char* goods : {"Food", "Leaf", "Seed"}) record.Put(std::string("Upds/") + goods, 250'000);
    TheWorld().Put("cl1", "Clans/Antlords", record);
    const DataNode root = Database::Open("local:cl1").At("Clans/Antlords"), news = root / "Upds",
                   don = root / "Membs" / ben / "don", dons = root / "Dons" / ben;
    const auto agree = [](std::vector<Put> puts) {
        return Wait(Database::Agree({}, [puts](const auto&) { return puts; })).how;
    };
    // Both places must tell the same sum: 60 in don against 50 in Dons is refused, 60 against 60
    // passes. With 2_100 the gift reaches the 100 at the end of the entry, and the entry goes in
    // the same write.
    EXPECT_EQ(agree({{don, "2_60"}, {dons, "Ben-2-50-100"}}), Ended::Refused);
    EXPECT_EQ(agree({{don, "2_60"}, {dons, "Ben-2-60-100"}}), Ended::Done);
    EXPECT_EQ(agree({{don, "2_100"}, {dons, {}}}), Ended::Done);

    const int64_t now = (TheWorld().Now() + from1900To1970) / 1000;
    const Put food{news / "Food", 0}, perk{news / "clhp", now}, soldiers{news / "clshp", now};
    EXPECT_EQ(agree({food}), Ended::Refused);
    EXPECT_EQ(agree({perk, food}), Ended::Refused) << "there is no such perk";
    // The stores already read 0 in this write, so the price has to be measured against the 250'000
    // that stood in each before.
    EXPECT_EQ(agree({soldiers, food, {news / "Leaf", 0}, {news / "Seed", 0}}), Ended::Done);
    EXPECT_EQ(TheWorld().Look("cl1", news.Path() + "/Seed").Whole(), 0);
}

TEST_F(SecureWorldTest, TheGameTalksOnlyToAWorldThatProvesItsName) {
    std::filesystem::create_directories(folder / "world");
    const PassingCertificate own(folder);
    const std::string certificate = own.certificate;
    World world(folder / "world");
    const std::string port = std::to_string(Host(world, {.certificate = certificate, .key = own.key}));
    const std::string named = "wss://localhost:" + port, other = "wss://127.0.0.1:" + port, closed = "localhost:1";
    const Log log;
    EXPECT_TRUE(Reaches(named, certificate));
    EXPECT_FALSE(Reaches(named, "")) << "nobody vouches for the certificate";
    EXPECT_FALSE(Reaches(other, certificate)) << "it names another place";
    EXPECT_FALSE(Reaches(closed, ""));
    EXPECT_TRUE(Reaches("localhost:" + port, "")) << "its host has always played there";

    // Made in the same folder, this one takes the place of the first while the server runs.
    const PassingCertificate renewed(folder);
    std::this_thread::sleep_for(std::chrono::milliseconds(1100));  // the server looks once a second
    EXPECT_TRUE(Reaches(named, certificate));
    // Ends the hosting while world, a local of this test, still exists, and before the log is
    // read.
    Network::Stop();
    const auto none = [](const std::string& place, const char* why) {
        return "No connection to " + place + ": " + why + '\n';
    };
    EXPECT_EQ(log.Take(), none(named, "this machine doesn't trust its certificate: self-signed certificate") +
                              none(other, "this machine doesn't trust its certificate: IP address mismatch") +
                              none(closed, "Connection refused") + "The certificate was renewed\n")
        << "each reason is told once, however often the game tries";
}
