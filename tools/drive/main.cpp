// Plays the real game from a text file, as a player would, and checks what it shows. To see your own changes:
//
//     build/drive - <<'END'
//     until 10 press startbt
//     press guestbt
//     wait 3
//     list
//     shot /tmp/map.png
//     END
//
// Each step is printed. The first one that fails ends the script, with an error that says what was found instead.
// The scripts in tests/play are part of the tests.

#include <csignal>
#include <fstream>
#include <unistd.h>

#include <spdlog/fmt/fmt.h>

#include "platform/services/outside_clock.h"
#include "tools/drive/lives.h"
#include "tools/drive/pace.h"
#include "tools/drive/steps.h"
#include "tools/drive/together.h"
#include "tools/passing_folder.h"

namespace {

constexpr const char* usage =
    R"(drive [OPTIONS] SCRIPT...  plays the game from a text file; - is standard input. Several
                           scripts play at the same time, each in its own game, in one shared world

  --data DIR              continues the game saved in DIR, instead of starting a new one
  --server ADDRESS        joins a shared world; the game then runs in real time
  --scene NAME            starts in a scene that players can't reach: TestCoop3, Trailer, CoopRoom3 (not in
                          a shared world), or TestPanel, where developers try things out by hand
  --size WIDTHxHEIGHT     size of the picture; default: 1280x720
  --seed N                seed for the random numbers; default: 1
  --speed N               makes several games and their server run N times as fast as real time
  --window                shows the game in a window. With - at a terminal, you play by hand until you close it

Each line is a step; lines that begin with # are comments. PATH is the path of an object on the stage, or the end of
it: "guestbt" or "loginpanel/guestbt". `list` prints all paths. A path that contains spaces must be in quotes.
)";

struct Wishes {
    Player::Options game;
    std::vector<std::filesystem::path> scripts;
};

void ReadSize(const std::string& text, Player::Options& options) {
    if (std::sscanf(text.c_str(), "%dx%d", &options.width, &options.height) != 2 || options.width < 1 ||
        options.height < 1) {
        throw std::runtime_error("A size is written like this: 1280x720");
    }
}

Wishes ReadWishes(int count, char** words) {
    Wishes wishes;
    for (int i = 1; i < count; ++i) {
        const std::string word = words[i];
        const auto next = [&]() -> std::string {
            if (++i == count) throw std::runtime_error(word + " needs something to follow it");
            return words[i];
        };
        if (word == "--help") return {};
        if (word == "--data") {
            wishes.game.data = next();
        } else if (word == "--server") {
            wishes.game.server = next();
        } else if (word == "--scene") {
            wishes.game.scene = next();
        } else if (word == "--size") {
            ReadSize(next(), wishes.game);
        } else if (word == "--seed") {
            wishes.game.seed = static_cast<unsigned>(std::atoi(next().c_str()));
        } else if (word == "--speed") {
            wishes.game.speed = std::stod(next());
        } else if (word == "--window") {
            wishes.game.window = true;
        } else if (word.starts_with("--")) {
            throw std::runtime_error("unknown option " + word + ": see --help");
        } else {
            wishes.scripts.push_back(word);
        }
    }
    const std::string& scene = wishes.game.scene;
    const bool ownWorld = wishes.game.server.empty() && wishes.scripts.size() < 2;
    if (!scene.empty() && !Player::KnowsScene(scene, ownWorld)) throw std::runtime_error(usage);
    return wishes;
}

void PrintHelp() {
    fmt::print("{}\n", usage);
    for (const StepKind& kind : StepKinds()) {
        fmt::print("  {:30} {}\n", fmt::format("{} {}", kind.name, kind.needs), kind.help);
    }
}

/// Keeps the server's time with the data, since it must never go back, not even from one script to the next.
struct KeptClock {
    std::filesystem::path file;
    Player::Memory memory;
    explicit KeptClock(const std::filesystem::path& data) : file(data / "clock") {
        std::ifstream(file) >> memory.clock;
        memory.clock = std::max(memory.clock, OutsideClock::Now());
    }
    ~KeptClock() { std::ofstream(file) << memory.clock; }
};

bool Play(Wishes wishes) {
    if (wishes.scripts.size() > 1) return PlayTogether(wishes.scripts, wishes.game);
    const bool byHand = wishes.game.window && wishes.scripts.front() == "-" && isatty(STDIN_FILENO);
    const Script script = byHand ? Script{"by hand"} : Script::Load(wishes.scripts.front());
    if (script.players > 1) {
        return PlayTogether(std::vector(static_cast<size_t>(script.players), wishes.scripts.front()), wishes.game);
    }
    if (!wishes.game.data.empty()) {
        KeptClock clock(wishes.game.data);
        return PlayScript(script, wishes.game, clock.memory);
    }
    const PassingFolder folder;
    wishes.game.data = folder.path;
    Player::Memory memory{.clock = Pace::firstMoment};
    return PlayScript(script, wishes.game, memory);
}

}  // namespace

int main(int count, char** words) try {
    std::signal(SIGINT, SIG_IGN);  // Ctrl+C only ends the game; then this process cleans up
    const Wishes wishes = ReadWishes(count, words);
    if (!wishes.scripts.empty()) return Play(wishes) ? 0 : 1;
    PrintHelp();
    return 0;
} catch (const std::exception& error) {
    fmt::print(stderr, "{}\n", error.what());
    return 1;
}
