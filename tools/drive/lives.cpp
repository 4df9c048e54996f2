#include "tools/drive/lives.h"

#include <csignal>
#include <cstring>
#include <mutex>
#include <sys/mman.h>
#include <sys/prctl.h>
#include <sys/wait.h>

#include <spdlog/fmt/fmt.h>
#include <spdlog/sinks/base_sink.h>
#include <spdlog/spdlog.h>

#include "platform/stage/stage.h"
#include "tools/drive/pace.h"

namespace {

/// What a process passes on to the one for the next life.
struct Progress {
    size_t line = 0;
    int errors = 0;
    Player::Memory memory;
};

Progress& SharedProgress() {
    void* shared = mmap(nullptr, sizeof(Progress), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    if (shared == MAP_FAILED) throw std::runtime_error("there is no memory left");
    return *new (shared) Progress;
}

/// After an error in a handler, the game goes on. So does the script, but it fails at its end.
class ErrorCounter : public spdlog::sinks::base_sink<std::mutex> {
public:
    explicit ErrorCounter(int& count) : count(count) {}

protected:
    void sink_it_(const spdlog::details::log_msg& message) override { count += message.level >= spdlog::level::err; }
    void flush_() override {}

private:
    int& count;
};

std::string Where(const Script& script, const Progress& progress) {
    if (progress.line == script.lines.size()) return script.name + ": at the end";
    const Script::Line& line = script.lines[progress.line];
    return fmt::format("{}:{}: {}", script.name, line.number, line.text);
}

void PlayLines(const Script& script, size_t& next) {
    for (; next < script.lines.size(); ++next) {
        const Script::Line& line = script.lines[next];
        fmt::print("{}{:4}  {}\n", script.sign, line.number, line.text);
        std::fflush(stdout);
        line.step.kind->play(line.step);
    }
    Player::Leave();
}

/// Whether all went well.
bool PlayOneLife(const Script& script, const Player::Options& options, Progress& progress) try {
    spdlog::default_logger()->sinks().push_back(std::make_shared<ErrorCounter>(progress.errors));
    Player::Start(options, progress.memory);
    while (options.window && script.lines.empty() && !Stage::Quitting()) Player::RunFrame();
    PlayLines(script, progress.line);
    return true;
} catch (const GameOver&) {
    ++progress.line;
    return true;
} catch (const std::exception& error) {
    std::fflush(stdout);
    fmt::print(stderr, "{}: {}\n", Where(script, progress), error.what());
    return false;
}

/// Plays one life in a process of its own. Returns the status with which that ended, as from waitpid.
int RunOneLife(const Script& script, const Player::Options& options, Progress& progress) {
    std::fflush(stdout);
    const pid_t game = fork();
    if (game < 0) throw std::runtime_error("the game cannot be started");
    if (game == 0) {
        std::signal(SIGINT, SIG_DFL);
        prctl(PR_SET_PDEATHSIG, SIGKILL);
        const bool well = PlayOneLife(script, options, progress);
        std::fflush(stdout);
        _exit(well ? 0 : 1);
    }
    int status = 0;
    waitpid(game, &status, 0);
    Pace::Leave();
    return status;
}

}  // namespace

bool PlayScript(const Script& script, const Player::Options& options, Player::Memory& memory) {
    Progress& progress = SharedProgress();
    progress.memory = memory;
    int status = 0;
    do {
        status = RunOneLife(script, options, progress);
    } while (status == 0 && progress.line < script.lines.size());
    memory = progress.memory;
    if (WIFSIGNALED(status)) {
        fmt::print(stderr, "{}: the game crashed: {}\n", Where(script, progress), strsignal(WTERMSIG(status)));
    } else if (status == 0 && progress.errors > 0) {
        fmt::print(stderr, "{}: the game logged errors: {}\n", script.name, progress.errors);
    }
    return status == 0 && progress.errors == 0;
}
