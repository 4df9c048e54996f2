/*
 * Plays several scripts at the same time, each in a process of its own, against one server in the
 * parent process. The players are forked first and wait at a pipe; then the parent starts the
 * clock and the server, and writes the port into the pipe once for each player. The result is true
 * if every player has ended well.
 */
#include "tools/drive/together.h"

#include <csignal>
#include <set>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <spdlog/fmt/fmt.h>

#include "server/host.h"
#include "server/world.h"
#include "tools/drive/lives.h"
#include "tools/drive/pace.h"
#include "tools/passing_folder.h"

namespace {

/// Waits for the server's port, and then plays one script.
int PlayOne(const std::filesystem::path& file, int number, Player::Options options, int news) try {
    Pace::Join(number - 1);
    uint16_t port = 0;
    // Blocks until the server runs. Each player takes one copy of the port.
    if (read(news, &port, sizeof port) != sizeof port) return 1;
    options.server = "localhost:" + std::to_string(port);
    Script script = Script::Load(file, number);
    const std::string name = script.players > 1 ? std::to_string(number) : file.stem().string();
    options.data /= name;
    std::filesystem::create_directories(options.data);
    script.sign = name + ": ";
    Player::Memory memory;
    return PlayScript(script, options, memory) ? 0 : 1;
} catch (const std::exception& error) {
    fmt::print(stderr, "{}: {}\n", file.string(), error.what());
    return 1;
}

bool WaitForAll(std::set<pid_t>& players) {
    bool well = true;
    while (!players.empty()) {
        int status = 0;
        const pid_t ended = wait(&status);
        if (!players.erase(ended)) continue;
        // The first failure kills the remaining players. They end with a bad status too, but
        // `well` is false by then, so nothing is killed twice.
        if (status == 0 || !std::exchange(well, false)) continue;
        for (const pid_t player : players) kill(player, SIGKILL);
    }
    return well;
}

}  // namespace

// The players' processes are created before the server, whose threads would be missing in a copy of this process.
bool PlayTogether(std::span<const std::filesystem::path> scripts, const Player::Options& options) {
    const PassingFolder folder;
    Player::Options shared = options;
    shared.data = folder.path;
    shared.world = folder.path / "world";
    std::filesystem::create_directories(shared.world);
    int news[2];
    if (pipe(news) != 0) throw std::runtime_error("the players cannot be told where the world is");
    Pace::BeginAtNoon();
    if (options.speed != 1) Pace::Begin(options.speed);
    setenv("LP_NUM_THREADS", "0", 0);  // read by Mesa: without a graphics card, each game would draw on all cores
    std::set<pid_t> players;
    // Text still in the buffer would be copied by fork and printed by each player again.
    std::fflush(stdout);
    int number = 0;
    for (const auto& script : scripts) {
        ++number;
        const pid_t player = fork();
        if (player < 0) throw std::runtime_error("a game cannot be started");
        if (player == 0) {
            prctl(PR_SET_PDEATHSIG, SIGKILL);
            // With this end open, a player would wait forever if the parent closed the pipe
            // without writing.
            close(news[1]);
            const int result = PlayOne(script, number, shared, news[0]);
            std::fflush(stdout);
            // Skips the destructors of what fork has copied, such as `folder`, which belongs to
            // the parent.
            _exit(result);
        }
        players.insert(player);
    }
    const std::jthread time = Pace::Run();
    World world(shared.world);
    world.faults.obeyed = true;
    // Port 0 lets the system choose a free one.
    const uint16_t port = Host(world, {.port = 0});
    for (size_t i = 0; i < scripts.size(); ++i) {
        if (write(news[1], &port, sizeof port) != sizeof port) throw std::runtime_error("a player has gone");
    }
    const bool well = WaitForAll(players);
    Network::Stop();
    return well;
}
