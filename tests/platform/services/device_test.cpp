/*
 * Checks what a device keeps between runs, such as settings, its id, planned notifications and
 * sign-in secrets, and how the accounts built on those secrets behave. The device tests call Start
 * again to begin another run: the same folder name must bring back what was kept, another name
 * must not. The account tests run twice, in a world of the player's own and in one served over the
 * network. Answers arrive while frames pass, and Wait drives those frames.
 */
#include "platform/services/device.h"

#include <fstream>

#include "platform/services/http.h"
#include "platform/services/notifications.h"
#include "platform/services/outside_clock.h"
#include "platform/services/server_time.h"
#include "world_fixture.h"

class DeviceTest : public FolderTest {
protected:
    DeviceTest() { Start("one"); }
    ~DeviceTest() override { Services::Stop(); }
    void Start(const char* device) { Services::Start({.folder = folder / device}); }
};

TEST_F(DeviceTest, KeepsSettingsAndItsId) {
    Settings::Set("lang", 3);
    Settings::Set("joyposx", -12.345678f);
    Settings::Set("note", "Ameise \"я\"");
    Settings::Set("empty", "");
    Settings::Set("gone", 1);
    Settings::Delete("gone");
    const std::string id = Device::Id();

    Start("two");
    EXPECT_NE(Device::Id(), id);
    EXPECT_FALSE(Settings::Has("lang"));

    Start("one");
    EXPECT_EQ(Device::Id(), id);
    EXPECT_EQ(Settings::Whole("lang"), 3);
    EXPECT_EQ(Settings::Decimal("joyposx"), -12.345678f);
    EXPECT_EQ(Settings::Text("note"), "Ameise \"я\"");
    EXPECT_TRUE(Settings::Has("empty"));
    EXPECT_FALSE(Settings::Has("gone"));
    EXPECT_EQ(Settings::Whole("gone", 7), 7);
    // The fallback serves twice: above for a setting that is missing, here for one whose text is
    // no number.
    EXPECT_EQ(Settings::Whole("note", 7), 7);
}

TEST_F(DeviceTest, OnAFullDiskTheGameGoesOnAsIfOffline) {
    std::string id;
    {
        const FullDisk full;
        Start("full");
        EXPECT_TRUE(Services::DiskFull());
        Settings::Set("lang", 3);
        id = Device::Id();
        EXPECT_FALSE(exists(folder / "full" / "device")) << "not even an empty one";
        // With no file to hold it, the id lives in memory and must stay the same for the whole
        // run.
        EXPECT_EQ(Device::Id(), id);
    }
    const Answer<Ended> refused = Database::Open("local:us7").At("users/test/pInfo/testc").SetAndWait(1);
    for (int i = 0; i < 5000 && !refused.Ready(); ++i) {
        Services::DeliverAnswers();
        Services::EndOfFrame();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_TRUE(refused.Ready()) << "the world opens once there is room";
    EXPECT_FALSE(Services::DiskFull());

    Start("full");
    // The id from the full disk was not stored, so the next run gets a new one, this time with a
    // file.
    EXPECT_NE(Device::Id(), id);
    using std::filesystem::perms;
    EXPECT_EQ(std::filesystem::status(folder / "full" / "device").permissions(),
              perms::owner_read | perms::owner_write);
}

TEST_F(DeviceTest, WhatWasSetOnAFullDiskIsWrittenOnceThereIsRoom) {
    for (const char* device : {"one", "new"}) {
        SCOPED_TRACE(device);
        // The cases differ in what is there when the disk fills up: "one" is already running and
        // has set gone, "new" first starts on the full disk. The std::string makes this compare
        // letters, not pointers.
        if (device == std::string("one")) Settings::Set("gone", 1);
        {
            const FullDisk full;
            if (device == std::string("new")) Start(device);
            Settings::Set("lang", 3);
            Settings::Set("lang", 4);
            Settings::Delete("gone");
            // The frame ends while the disk is still full, so nothing can reach it; the later
            // value, 4, and the deletion must stay in memory.
            Services::EndOfFrame();
            EXPECT_EQ(Settings::Whole("lang"), 4);
            EXPECT_FALSE(Settings::Has("gone"));
        }
        // No frame passes between the return of room and this restart, so the restart itself has
        // to bring the waiting changes to the disk.
        Start(device);
        EXPECT_EQ(Settings::Whole("lang"), 4);
        EXPECT_FALSE(Settings::Has("gone"));
    }
}

TEST_F(DeviceTest, OneGamePlaysInAFolder) { EXPECT_THROW(FolderLock(folder / "one", "game.lock"), std::runtime_error); }

TEST_F(DeviceTest, ShowsNotificationsWhenTheyAreDue) {
    std::string shown;
    // The recorder refers to the local shown, while Notifications::show outlives the test, so the
    // last line must put the old function back.
    const auto usual =
        std::exchange(Notifications::show, [&](const std::string& title, const std::string&) { shown += title + ' '; });
    Services::FollowGameClock(1'700'000'000'000);
    Notifications::Schedule(1, "late", "", 100);
    Notifications::Schedule(2, "replaced", "", 5);
    Notifications::Schedule(2, "soon", "", 10);
    Notifications::Schedule(3, "cancelled", "", 5);
    Notifications::Cancel(3);
    Notifications::Cancel(99);
    Notifications::ShowDue();
    EXPECT_EQ(shown, "");
    Services::SkipTime(10);
    Notifications::ShowDue();
    // A notification is shown once, so the second call adds nothing; "late" still has 90 seconds
    // to go.
    Notifications::ShowDue();
    EXPECT_EQ(shown, "soon ");

    Start("one");  // long after the last one was due
    Notifications::ShowDue();
    EXPECT_EQ(shown, "soon late ");
    Notifications::show = usual;
}

TEST_F(DeviceTest, ServerTimeRunsOn) {
    EXPECT_EQ(ServerTime::Milliseconds(), 0);
    Services::FollowGameClock(1'000);
    // Day 45'299 times 86'400 is second 3'913'833'600 of the server's count, which therefore runs
    // 2'208'988'801 ahead of the learned 1'704'844'799. From here on the skipped game time carries
    // it: 86'399 seconds later it is still the same day, and one more second begins the next.
    ServerTime::Learn(1'704'844'799'000);  // where day 45299 begins
    EXPECT_EQ(ServerTime::Day(), 45'299);
    Services::SkipTime(86'399);
    EXPECT_EQ(ServerTime::Day(), 45'299);
    Services::SkipTime(1);
    EXPECT_EQ(ServerTime::Day(), 45'300);
    EXPECT_EQ(ServerTime::Seconds(), int64_t(45'300) * 86'400);
}

TEST_F(DeviceTest, ACopiedFolderIsAnotherDevice) {
    const std::string id = Device::Id();
    EXPECT_EQ(id.size(), 32);
    Services::Stop();
    std::filesystem::copy(folder / "one", folder / "two", std::filesystem::copy_options::recursive);
    Start("two");
    // Both folders hold the same files, so their contents alone cannot settle the id; the original
    // keeps its own.
    EXPECT_NE(Device::Id(), id);
    Start("one");
    EXPECT_EQ(Device::Id(), id);
}

// --- Accounts ---

TEST_F(DeviceTest, EachHostGetsASecretOfItsOwn) {
    // Restarts the game in the same folder for another server. SignIn(false) may make a new
    // secret, while SignIn(true) fails if there is none yet.
    const auto secretAt = [&](const std::string& server) {
        Services::Start({.folder = folder / "one", .server = server});
        return SignInKit::For(Provider::Google).SignIn(false).Get().secret;
    };
    const std::string own = secretAt("");
    EXPECT_EQ(secretAt("localhost:7420"), own);
    // Scheme, capital letters and port make no difference, but the host's name does.
    EXPECT_EQ(secretAt("ants.example"), secretAt("wss://Ants.example:7421"));
    EXPECT_NE(secretAt("ants.example"), own);
    EXPECT_NE(secretAt("ants.example"), secretAt("bees.example"));
}

class AccountsTest : public WorldTest {
protected:
    static std::string ReadFile(const std::filesystem::path& file) {
        std::ifstream stream(file, std::ios::binary);
        return {std::istreambuf_iterator<char>(stream), {}};
    }
};
INSTANTIATE_TEST_SUITE_P(, AccountsTest, testing::Bool(),
                         [](const auto& info) { return info.param ? "Shared" : "Alone"; });

TEST_P(AccountsTest, APlayerIsTheSameOnEveryDeviceThatHasTheSecret) {
    EXPECT_EQ(SignInKit::For(Provider::Google).SignIn(true).Get().how, Ended::Failed) << "nobody has signed in yet";
    const Account google = SignIn(Provider::Google), apple = SignIn(Provider::Apple);
    EXPECT_GT(google.id.size(), 5);
    // The id becomes one step in database paths below "users", which a slash would split in two.
    EXPECT_EQ(google.id.find_first_of("_/.#$[]"), std::string::npos);
    EXPECT_NE(google.id, apple.id);
    EXPECT_GT(google.created, 1'600'000'000'000);
    EXPECT_EQ(Accounts::Current()->id, apple.id);
    EXPECT_TRUE(SignInKit::For(Provider::Google).SignIn(true).Get());

    const std::filesystem::path secret = folder / "player" / "google.account";
    EXPECT_EQ(std::filesystem::status(secret).permissions(),
              std::filesystem::perms::owner_read | std::filesystem::perms::owner_write);
    const std::string word = Data::FromJson(ReadFile(secret))->At("secret").Text();
    // The world's database lies below this folder too, so it is searched as well: the secret may
    // stand in .account files and nowhere else.
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
        if (file.path().extension() == ".account" || !file.is_regular_file()) continue;
        EXPECT_EQ(ReadFile(file).find(word), std::string::npos) << file.path();
    }

    if (!GetParam()) return;  // each player alone has a world of their own
    std::filesystem::create_directories(folder / "tablet");
    // The folder must exist by now, or copy would make a file called tablet. The secret is all
    // that the new device gets, and it leads to the same account.
    std::filesystem::copy(secret, folder / "tablet");
    Enter("tablet");
    EXPECT_EQ(SignIn(Provider::Google).id, google.id);
    EXPECT_NE(SignIn(Provider::Facebook).id, google.id);
}

TEST_P(AccountsTest, ANewConnectionOpensNoNewAccount) {
    const auto accounts = [&] {
        Sqlite file(folder / (GetParam() ? "world" : "player") / "world.db", "", Sqlite::PulledPlug);
        Sqlite::Rows rows = file.Find("SELECT count(*) FROM member");
        return rows.Next() ? rows.Whole(0) : -1;
    };
    const DataNode anywhere = Database::Open("local:us1").At("MyVars/curDB");
    for (const int known : {0, 1}) {
        if (known) SignIn();
        for (int time = 0; time < 3; ++time) {
            Services::SetOffline(true);
            Frame();
            Services::SetOffline(false);
            Wait(anywhere.Read());
        }
        EXPECT_EQ(accounts(), known);
    }
}

TEST_P(AccountsTest, SigningOutEndsAccessToTheColony) {
    SignIn();
    const DataNode colony = Colony();
    int heard = 0;
    colony.OnValue(nullptr, [&](const Data&) { ++heard; });
    colony.Set(1);  // sent before the sign-out
    Accounts::SignOut();
    EXPECT_EQ(Accounts::Current(), nullptr);
    EXPECT_EQ(Wait(colony.Read()).how, Ended::Refused);
    // The write was not waited for, yet it is stored although the sign-out came right behind it.
    EXPECT_EQ(TheWorld().Look("us7", colony.Path()).Json(), "1");
    TheWorld().Put("us7", colony.Path(), 2);
    Wait(colony.Read());
    EXPECT_EQ(heard, 2);
}

TEST_P(AccountsTest, ACancelledSignInIsNoFailure) {
    struct Kit : SignInKit {
        Answer<Credential> SignIn(bool) override { return Credential{{Ended::Cancelled, ""}, "", "", ""}; }
    } kit;
    SignInKit::Replace(Provider::Google, &kit);
    const SignedIn ended =
        Wait(Accounts::SignIn(Provider::Google, SignInKit::For(Provider::Google).SignIn(false).Get()));
    // Must happen before the test ends, as kit is a local and Replace was given its address.
    SignInKit::Replace(Provider::Google, nullptr);
    EXPECT_EQ(ended.how, Ended::Cancelled);
    EXPECT_EQ(Accounts::Current(), nullptr);
}

TEST_P(AccountsTest, KnowsWhetherTheWorldAnswers) {
    EXPECT_TRUE(Wait(Services::Reachable()));
    EXPECT_EQ(Wait(Services::PublicAddress()), GetParam() ? "127.0.0.1" : "");
    EXPECT_EQ(Wait(Http::Get("http://127.0.0.1:1/", 1)).status, 0);
    Services::SetOffline(true);
    EXPECT_FALSE(Wait(Services::Reachable()));
}
