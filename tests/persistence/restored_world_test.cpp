/*
 * Checks that a running game notices when its server comes back with an older copy of the world,
 * and that it then stops writing its colony. The fixture hosts a real World from a folder and
 * signs a client in to it over localhost. Going back to a backup is played by stopping the host,
 * exchanging the folder and hosting again on the same port.
 */
#include "persistence/restored_world.h"

#include "../platform/services/world_fixture.h"
#include "persistence/outbox.h"
#include "platform/stage/stage.h"
#include "state/account.h"

namespace {

/// A game that stays open while the server of its world is stopped and started.
class RestoredWorldTest : public FolderTest {
protected:
    const std::filesystem::path world = folder / "world", backup = folder / "backup";
    std::unique_ptr<World> running;
    uint16_t port = 0;

    void SetUp() override {
        Outbox::Reset();
        Puntos.StartAfresh();
        create_directory(world);
        Host();
        Services::Start({.folder = folder / "player", .server = "localhost:" + std::to_string(port)});
        const auto credential = SignInKit::For(Provider::Google).SignIn(false).Get();
        const auto signedIn = Accounts::SignIn(Provider::Google, credential);
        ASSERT_TRUE(Until([&] { return signedIn.Ready(); }));
        Puntos.account.fbid = signedIn.Get().account.id;
        Puntos.account.userdb = 7;
        // The server has to know the same world number as the account, because Gems() looks for
        // the colony in us7.
        running->Put("usi", "users/" + Puntos.account.fbid, 7);
    }
    void TearDown() override {
        Services::Stop();
        Network::Stop();
        Stage::Clear();
        Outbox::Reset();
        Puntos.StartAfresh();
    }

    // The first call passes port 0 and keeps the port it gets back. Later calls ask for that port
    // again, since the client was given its address only once.
    void Host() {
        running = std::make_unique<World>(world);
        port = ::Host(*running, {.port = port});
    }
    // The network must stop before the World is destroyed, because the host works on a reference
    // to it. The folder is copied or exchanged only after this.
    void StopHosting() {
        Services::SetOffline(true);
        Network::Stop();
        running.reset();
    }
    void HostAgain() {
        Host();
        Services::SetOffline(false);
    }

    // False means either that the write was refused or that no answer came within the ten seconds
    // of Until.
    static bool Save(int gems) {
        const auto saved = Outbox::Colony().At("Gems").SetAndWait(gems);
        return Until([&] { return saved.Ready(); }) && saved.Get();
    }
    Data Gems() { return running->Look("us7", "users/" + Puntos.account.fbid + "/Gems"); }

    // Plays the frames of the game until the condition holds or ten seconds have passed. Answers
    // arrive and writes leave only inside this loop, so waiting in any other way would never end.
    template <class Condition>
    static bool Until(Condition&& condition) {
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(10);
        while (!condition() && std::chrono::steady_clock::now() < end) {
            Services::DeliverAnswers();
            RestoredWorld::LeaveColony();
            Services::EndOfFrame();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return condition();
    }
};

}  // namespace

TEST_F(RestoredWorldTest, AnOpenGameNeverWritesItsColonyIntoAnEarlierWorld) {
    ASSERT_TRUE(Save(1));
    StopHosting();
    // The backup holds 1 gem. The 2 saved afterwards exists only in the world that is about to be
    // replaced.
    copy(world, backup);
    HostAgain();
    ASSERT_TRUE(Save(2)) << "a restart alone changes nothing";
    EXPECT_FALSE(RestoredWorld::MustBeTold());

    StopHosting();
    // Both writes are made while the server is away, so they are still waiting when the older
    // world appears. Neither may reach it.
    Outbox::Write("Gems", 3);
    const auto waiting = Outbox::Colony().At("Seeds").SetAndWait(4);
    remove_all(world);
    copy(backup, world);
    // Much may happen in the world before the game is back, also further restarts.
    for (int i = 0; i < 2; ++i) ASSERT_TRUE(World(world).Put("us1", "Pub/control", i));
    HostAgain();
    EXPECT_TRUE(Until(Outbox::Replaced) && RestoredWorld::MustBeTold());
    // The waiting write has to end with a refusal, as whoever waits for it would otherwise hang.
    EXPECT_TRUE(waiting.Ready() && !waiting.Get());
    Outbox::Write("Gems", 5);
    // Gives the last write a tenth of a second of frames in which it could arrive, so that the
    // check below means something.
    Until([end = std::chrono::steady_clock::now() + std::chrono::milliseconds(100)] {
        return std::chrono::steady_clock::now() > end;
    });
    EXPECT_EQ(Gems(), Data(1));
}
