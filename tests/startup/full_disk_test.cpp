/*
 * Starts the game while no file can grow, checks the words shown for a full disk, then lifts the
 * limit and goes on to the sign-in.
 */
#include <csignal>
#include <sys/resource.h>

#include "loading_fixture.h"
#include "texts/news.h"
#include "tools/passing_folder.h"

namespace {

/// While it exists, nothing can be written to any file.
class NoRoom {
public:
    NoRoom() {
        // A write beyond the limit raises this signal, which would end the process; ignored, it
        // lets the write fail with an error instead.
        std::signal(SIGXFSZ, SIG_IGN);
        getrlimit(RLIMIT_FSIZE, &before);
        // The hard limit stays as it was, or a process without privileges could not undo this.
        const rlimit nothing{0, before.rlim_max};
        setrlimit(RLIMIT_FSIZE, &nothing);
    }
    ~NoRoom() { setrlimit(RLIMIT_FSIZE, &before); }

private:
    rlimit before{};
};

using FullDisk = LoadingTest;

}  // namespace

TEST_F(FullDisk, IsToldInWordsUntilThereIsRoomAgain) {
    const PassingFolder folder;
    auto noRoom = std::make_unique<NoRoom>();
    Game::Start({.data = folder.path, .visible = false});
    Stage::hooks.draw = nullptr;
    ASSERT_TRUE(Until([] { return Sees("startbt"); }));
    Press("startbt");
    ASSERT_TRUE(Until([] { return Sees("netwpanel"); }));
    EXPECT_EQ(Reads("nettitle") + ".\n" + Reads("nettx1"), std::string(Lang::diskfull));

    noRoom.reset();
    std::this_thread::sleep_for(std::chrono::seconds(1));  // the disk is tried every second of real time
    Run(0.1);
    Press("netwpanel/retry");
    EXPECT_TRUE(Until([] { return Sees("loginpanel"); }));
    Game::Stop();
}
