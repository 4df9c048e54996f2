#include "platform/services/client.h"
#include "platform/stage/stage.h"
#include "server/epoch.h"
#include "world_fixture.h"

class DatabaseTest : public WorldTest {};
INSTANTIATE_TEST_SUITE_P(, DatabaseTest, testing::Bool(),
                         [](const auto& info) { return info.param ? "Shared" : "Alone"; });

TEST_P(DatabaseTest, ReadsWhatWasWritten) {
    SignIn();
    const std::pair<Data, const char*> cases[] = {
        {40, "40"},
        {int64_t(9007199254740993), "9007199254740993"},
        {0.1f, "0.1"},
        {0.1 + 0.2, "0.30000000000000004"},
        {true, "true"},
        {"", R"("")"},
        {"a \"b\"\n\\ я", R"("a \"b\"\n\\ я")"},
        {*Data::FromJson(R"({"10":1,"9":2,"b":3,"-1":4,"a":{}})"), R"({"-1":4,"9":2,"10":1,"b":3})"},
        {*Data::FromJson(R"([5,null,[6]])"), R"({"0":5,"2":{"0":6}})"},
        {{}, "null"},
    };
    for (const auto& [value, json] : cases) {
        Colony().At("Garden/Seed").Set(value);
        const Reading read = Wait(Colony().At("Garden/Seed").Read());
        EXPECT_TRUE(read) << read.why;
        EXPECT_EQ(read.value.Json(), json);
    }
    EXPECT_FALSE(Wait(Colony().At("Garden").Read()).value.Exists()) << "a node without children does not exist";
}

TEST_P(DatabaseTest, ReplacesANumberByChildrenAndBack) {
    SignIn();
    for (const char* json : {"5", R"({"a":{"b":1}})", "6"}) {
        EXPECT_TRUE(Wait(Colony().At("Food").SetAndWait(*Data::FromJson(json))));
        EXPECT_TRUE(Wait(Colony().At("Food/x/y").SetAndWait(1)));
        EXPECT_EQ(Wait(Colony().At("Food/x/y").Read()).value.Json(), "1");
    }
    EXPECT_EQ(Wait(Colony().At("Food").Read()).value.Json(), R"({"x":{"y":1}})");
}

TEST_P(DatabaseTest, WritesNothingUnderAnInvalidKey) {
    SignIn();
    for (const char* key : {"", "a/b", "a\nb", "\x7f", "\xc2\x85", "\xff"}) {
        const DataNode node = Colony() / "Names" / key;
        node.Set(1);
        EXPECT_EQ(Wait(node.SetAndWait(1)).how, Ended::Failed) << key;
        EXPECT_EQ(Wait(node.Read()).how, Ended::Failed) << key;
    }
    EXPECT_FALSE(Wait(Colony().Read()).value.Exists());
}

TEST_P(DatabaseTest, RefusesTheWriteThatProbesForAServer) {
    const DataNode probe = Database::Open("local:us7").At("users/test/pInfo/testc");
    const Ended ended = Wait(probe.SetAndWait(1));
    EXPECT_EQ(ended.how, Ended::Refused);
    EXPECT_NE(ended.why.find("denied"), std::string::npos);
}

TEST_P(DatabaseTest, AFramesWritesArriveTogetherAndOneRefusalSparesTheOthers) {
    SignIn();
    std::vector<std::string> heard;
    (Colony() / "Leaf").OnValue(nullptr, [&](const Data& value) { heard.push_back(value.Json()); });
    ASSERT_TRUE(Until([&] { return heard.size() == 1; }));
    const Answer<Reading> read = (Colony() / "Leaf").Read();  // asked first, answered after the frame's writes
    Colony().At("Leaf/level").Set(1);
    Colony().At("pInfo/Cb").Set(5);
    Colony().At("Leaf/time").Set(2);
    EXPECT_EQ(Wait(read).value.Json(), R"({"level":1,"time":2})");
    EXPECT_EQ(heard, (std::vector<std::string>{"null", R"({"level":1,"time":2})"}));
    EXPECT_FALSE(Wait(Colony().At("pInfo/Cb").Read()).value.Exists());
}

TEST_P(DatabaseTest, OfflineTheLastValueOfEachPlaceWaits) {
    SignIn();
    Services::SetOffline(true);
    const Answer<Ended> first = Colony().At("Gems").SetAndWait(1);
    Frame();
    const Answer<Reading> read = Colony().At("Gems").Read();
    Colony().At("Gems").Set(2);
    Colony().At("Log").Set(3);
    for (int i = 0; i < 20; ++i) Frame();
    EXPECT_FALSE(first.Ready() || read.Ready());
    EXPECT_FALSE(Services::Busy()) << "nothing can come";

    Services::SetOffline(false);
    Colony().At("Log").Set(4);
    EXPECT_EQ(Wait(read).value.Json(), "2");
    EXPECT_TRUE(Wait(first));
    EXPECT_EQ(Wait(Colony().Read()).value.Json(), R"({"Gems":2,"Log":4})");
}

TEST_P(DatabaseTest, ALargeBacklogReachesABusyWorld) {
    SignIn();
    Services::SetOffline(true);
    Colony().At("Garden").Set(std::string(100'000, 'x'));
    Frame();
    TheWorld().faults.delay = 30;
    Services::SetOffline(false);
    EXPECT_EQ(Wait(Colony().At("Garden").Read()).value.Text().size(), 100'000);
}

TEST_P(DatabaseTest, MoreWritesThanGoIntoOneMessageArriveToo) {
    SignIn();
    for (int i = 0; i < 1500; ++i) Colony().At("Garden/" + std::to_string(i)).Set(i);
    EXPECT_EQ(Wait(Colony().At("Garden").Read()).value.Children().size(), 1500);
}

TEST_P(DatabaseTest, DroppedWritesEndAsFailed) {
    SignIn();
    Services::SetOffline(true);
    const Answer<Ended> dropped = Colony().At("Gems").SetAndWait(1);
    Colony().At("Log").Set(1);
    const Answer<Ended> kept = Database::Open("local:usi").At("users/" + Accounts::Current()->id).SetAndWait(7);
    Frame();
    Colony().DropPendingWrites();
    EXPECT_FALSE(dropped.Ready()) << "answers come at one point of the frame";
    EXPECT_EQ(Wait(dropped).how, Ended::Failed);
    Services::SetOffline(false);
    EXPECT_TRUE(Wait(kept));
    EXPECT_FALSE(Wait(Colony().Read()).value.Exists());
}

TEST_P(DatabaseTest, ABrokenConnectionLosesNothingAndRepeatsNothing) {
    SignIn();
    std::vector<std::string> heard;
    std::vector<std::string> children;
    Colony().At("Gems").OnValue(nullptr, [&](const Data& value) { heard.push_back(value.Json()); });
    Colony().At("Col").OnChildren(nullptr, [&](const std::string& key, const Data&) { children.push_back(key); });
    Colony().At("Col/1").Set(1);
    ASSERT_TRUE(Wait(Colony().At("Gems").SetAndWait(1)));

    TheWorld().faults.deaf = true;
    const Answer<Ended> written = Colony().At("Gems").SetAndWait(2);
    Colony().At("Col/2").Set(1);
    for (int i = 0; i < 20; ++i) Frame();
    TheWorld().faults.deaf = false;  // it now disconnects the clients that it did not hear
    EXPECT_TRUE(Wait(written));
    EXPECT_TRUE(Until([&] { return children.size() == 2; }));
    EXPECT_EQ(heard, (std::vector<std::string>{"null", "1", "2"}));
    EXPECT_EQ(children, (std::vector<std::string>{"1", "2"}));
    EXPECT_EQ(Wait(Colony().Read()).how, Ended::Done) << "still signed in";
}

TEST_P(DatabaseTest, ListenersHearChangesOnly) {
    SignIn();
    std::vector<std::string> heard;
    Listener listener;
    listener.Detach();
    listener = Colony().At("Chat").OnValue(nullptr, [&](const Data& value) {
        heard.push_back(value.Json());
        if (value.Text() == "bye") listener.Detach();
    });
    for (const char* text : {"hello", "hello", "bye", "too late"}) Wait(Colony().At("Chat").SetAndWait(text));
    EXPECT_EQ(heard, (std::vector<std::string>{"null", R"("hello")", R"("bye")"}));
    listener.Detach();
}

TEST_P(DatabaseTest, WhatIsSaidTwiceIsHeardTwice) {
    SignIn();
    const DataNode chat = Colony() / "chat";
    std::string heard;
    chat.OnValue(
        nullptr, [&](const Data& line) { heard += line.Text() + '|'; }, [&] { heard += "missed|"; });
    for (const char* line : {"one", "one", "two"}) Wait(chat.SetAndWait(line));
    Services::SetOffline(true);
    Frame();
    Services::SetOffline(false);
    EXPECT_TRUE(Until([&] { return heard.ends_with("missed|"); }));
    EXPECT_EQ(heard, "|one|one|two|missed|");
}

TEST_P(DatabaseTest, ListenersHearChildrenComeAndGo) {
    SignIn();
    const DataNode room = Colony() / "Room";
    room.Set(*Data::FromJson(R"({"a":1,"b":2})"));
    std::string news;
    room.OnChildren(
        nullptr, [&](const std::string& key, const Data& value) { news += "+" + key + value.Json(); },
        [&](const std::string& key, const Data& value) { news += "-" + key + value.Json(); });
    Wait((room / "b").SetAndWait(3));
    Wait((room / "c").SetAndWait(4));
    Wait((room / "b").RemoveAndWait());
    (room / "a").Remove();  // both arrive together
    Wait((room / "a").SetAndWait(5));
    EXPECT_EQ(news, "+a1+b2+c4-b3-a1+a5");
}

TEST_P(DatabaseTest, ListenersEndWithTheirOwner) {
    SignIn();
    struct Panel : Component {};
    Object& object = Stage::Add("panel");
    int heard = 0;
    Colony().At("Gems").OnValue(&object.Add<Panel>(), [&](const Data&) { ++heard; });
    Wait(Colony().At("Gems").SetAndWait(1));
    Stage::Clear();
    Wait(Colony().At("Gems").SetAndWait(2));
    EXPECT_EQ(heard, 2);
}

TEST_P(DatabaseTest, FindsChildrenInOrder) {
    SignIn();
    const std::pair<const char*, const char*> players[] = {
        {"ann", R"({"elo":900})"}, {"bob", R"({"elo":1200.5})"},     {"cid", R"({"elo":"x"})"},
        {"dan", R"({"elo":90})"},  {"eve", R"({"elo":1000,"q":1})"}, {"10", R"({"q":2})"},
        {"9", R"({"elo":1000})"},
    };
    for (const auto& [id, json] : players) TheWorld().Put("bdm", std::string("Match/") + id, *Data::FromJson(json));

    const std::pair<Query, std::string> cases[] = {
        {{.by = "elo"}, "10 dan ann 9 eve bob cid"},
        {{.by = "elo", .from = 900, .to = 1000}, "ann 9 eve"},
        {{.by = "elo", .from = 900, .first = 2}, "ann 9"},
        {{.by = "elo", .to = 1300, .last = 2}, "eve bob"},
        {{.first = 3}, "9 10 ann"},
        {{.from = "10", .to = "bob"}, "10 ann bob"},
        {{.by = "elo", .from = 5000, .to = 6000}, ""},
    };
    for (const auto& [query, expected] : cases) {
        const Listing listing = Wait((Database::Open("local:bdm") / "Match").Find(query));
        EXPECT_TRUE(listing) << listing.why;
        std::string found;
        for (const auto& [key, value] : listing.children) found += (found.empty() ? "" : " ") + key;
        EXPECT_EQ(found, expected);
    }
}

TEST_P(DatabaseTest, TheServerFillsInItsTime) {
    SignIn();
    TheWorld().faults.clockStandsAt = 1'700'000'000'123;
    if (Services::OwnWorld()) Services::FollowGameClock(1'700'000'000'123);
    Colony().At("pInfo").Set(*Data::FromJson(R"({"Time":{"":"now"},"Ver":"1"})"));
    const Data info = Wait(Colony().At("pInfo").Read()).value;
    EXPECT_NEAR(static_cast<double>(info["Time"].Whole().value_or(0)), 1'700'000'000'123.0, 2000);
    EXPECT_EQ(info["Ver"].Text(), "1");
}

TEST_P(DatabaseTest, KeepsTheColonyForTheNextStart) {
    const Account account = SignIn();
    Colony().At("Gems").Set(12);
    Frame();
    Colony().At("Log").Set(1);  // just before the game is closed
    Enter("player");
    EXPECT_EQ(Wait(Database::Open("local:us7").At("users/" + account.id).Read()).how, Ended::Refused);
    EXPECT_EQ(SignIn().id, account.id);
    EXPECT_EQ(Wait(Colony().Read()).value.Json(), R"({"Gems":12,"Log":1})");
}

// --- Agreeing ---

TEST_P(DatabaseTest, AgreedChangesAreJudgedInTheirOrderAndHoldTogether) {
    const Account account = SignIn();
    const DataNode shared = Database::Open("local:us1"), garden = Colony() / "Garden";
    const int64_t day = (TheWorld().Now() + from1900To1970) / 86'400'000;
    const Put name{shared.At("SocNicks/anna"), account.id + '_' + std::to_string(day)},
        entry{shared.At("searcher/Anna"), account.id};  // only for the player who holds the name
    const auto agree = [](std::vector<Put> puts) {
        return Wait(Database::Agree({}, [puts](const auto&) { return puts; })).how;
    };
    std::vector<std::string> heard;
    garden.OnValue(nullptr, [&](const Data& value) { heard.push_back(value.Json()); });

    EXPECT_EQ(agree({entry, name}), Ended::Refused);
    EXPECT_FALSE(Wait(name.at.Read()).value.Exists());
    EXPECT_EQ(agree({name, entry}), Ended::Done);
    EXPECT_EQ(Wait(entry.at.Read()).value.Text(), account.id);

    EXPECT_EQ(agree({{garden / "a", 1}, {garden / "b", 2}}), Ended::Done);
    EXPECT_EQ(agree({{garden / "a", {}}, {garden, 5}, {Colony().At("pInfo/Cb"), 1}}), Ended::Refused);
    EXPECT_EQ(Wait(garden.Read()).value.Json(), R"({"a":1,"b":2})");
    EXPECT_EQ(heard, (std::vector<std::string>{"null", R"({"a":1,"b":2})"}));

    EXPECT_EQ(agree({}), Ended::Cancelled);
    EXPECT_EQ(agree({{garden / "a/b", 1}}), Ended::Failed);
    EXPECT_EQ(agree({{garden / "a", 1}, name}), Ended::Failed) << "of two instances";
    Services::SetOffline(true);
    EXPECT_EQ(Database::Agree({garden}, [](const auto&) { return std::vector<Put>(); }).Get().how, Ended::Failed);
}

// The connection breaks before the answer arrives: once after the change was made, and once after it came too late.
TEST_P(DatabaseTest, AnAgreementIsNotMadeTwiceWhenTheConnectionBreaks) {
    SignIn();
    const DataNode food = Colony() / "Food";
    for (const bool tooLate : {false, true}) {
        Wait(food.SetAndWait(5));
        int asked = 0;
        const Answer<Ended> agreed = Database::Agree({food}, [&](const std::vector<Data>& now) -> std::vector<Put> {
            if (++asked == 1) TheWorld().faults.delay = 400;
            if (asked == 1 && tooLate) TheWorld().Put("us7", food.Path(), 50);
            return {{food, now[0].Whole().value_or(0) + 1}};
        });
        EXPECT_TRUE(Until([&] { return TheWorld().Look("us7", food.Path()).Whole() == (tooLate ? 50 : 6); }));
        for (int i = 0; i < 20; ++i) Frame();
        Services::SetOffline(true);
        TheWorld().faults.delay = 0;
        for (int i = 0; i < 20; ++i) Frame();
        EXPECT_FALSE(agreed.Ready());
        Services::SetOffline(false);
        EXPECT_TRUE(Wait(agreed));
        EXPECT_EQ(Wait(food.Read()).value.Whole(), tooLate ? 51 : 6);
        EXPECT_EQ(asked, tooLate ? 2 : 1);
    }
}

TEST_P(DatabaseTest, AnAgreementFailsWhenOthersKeepChangingThePlace) {
    SignIn();
    const DataNode food = Colony() / "Food";
    const Answer<Ended> agreed = Database::Agree({food}, [&](const std::vector<Data>& now) -> std::vector<Put> {
        const int64_t there = now[0].Whole().value_or(0);
        TheWorld().Put("us7", food.Path(), there + 1);
        return {{food, there + 10}};
    });
    EXPECT_EQ(Wait(agreed).how, Ended::Failed);
    EXPECT_LT(Wait(food.Read()).value.Whole(), 100);
}

class RaceTest : public WorldTest {};
INSTANTIATE_TEST_SUITE_P(Shared, RaceTest, testing::Values(true));

TEST_P(RaceTest, TheSlowerOfTwoGivesWhatIsStillMissing) {
    SignIn();
    const std::string other = "localhost" + address.substr(address.find(':'));  // another name: another connection
    Client::For(other).IntroduceAs(Client::For("local").Introduction());
    const DataNode mine = Colony() / "Given", theirs = Database::Open(other + "/us7").At(mine.Path());
    Wait(theirs.Read());
    TheWorld().faults.delay = 20;

    int64_t gifts[2] = {60, 100};
    const auto give = [&](const DataNode& at, int64_t& gift) {
        return Database::Agree({at}, [at, &gift](const std::vector<Data>& now) -> std::vector<Put> {
            const int64_t given = now[0].Whole().value_or(0);
            gift = std::min(gift, 100 - given);
            return gift > 0 ? std::vector<Put>{{at, given + gift}} : std::vector<Put>();
        });
    };
    const Answer<Ended> first = give(mine, gifts[0]), second = give(theirs, gifts[1]);
    Wait(first);
    Wait(second);
    EXPECT_EQ(gifts[0] + gifts[1], 100);
    EXPECT_EQ(Wait(mine.Read()).value.Whole(), 100);
    EXPECT_EQ(Wait(give(mine, gifts[0])).how, Ended::Cancelled);
}
