/*
 * Reads the command line, starts the game and runs frames until the stage quits. Wrong options and
 * a missing display are thrown as exceptions, which `main` turns into a message on the error
 * stream and exit code 1.
 */
#include <cstdio>
#include <random>
#include <stdexcept>
#include <string_view>

#include "platform/picture/window.h"
#include "platform/stage/random.h"
#include "platform/stage/stage.h"
#include "startup/feast_of_the_day.h"
#include "startup/game.h"
#include "startup/side_entrance.h"

namespace {

constexpr const char* usage =
    "burrowick [--data DIR] [--server ADDRESS] [--scene NAME]\n"
    "  --data DIR        keeps the player's things in DIR: two folders are two players\n"
    "  --server ADDRESS  joins a shared world instead of playing alone\n"
    "  --scene NAME      opens a scene that the game itself doesn't lead to: TestCoop3, Trailer,\n"
    "                    or CoopRoom3 when playing alone";

Game::Options ReadOptions(int count, char** words) {
    Game::Options options;
    // Options come in pairs of name and value, hence the steps of 2. With `--data` alone, i + 1
    // equals the count of 2 and the usage is thrown.
    for (int i = 1; i < count; i += 2) {
        const std::string_view word = words[i];
        if (i + 1 == count || (word != "--data" && word != "--server" && word != "--scene")) {
            throw std::runtime_error(usage);
        }
        if (word == "--data") options.data = words[i + 1];
        if (word == "--server") options.server = words[i + 1];
        if (word == "--scene") options.scene = words[i + 1];
    }
    // Asked after the loop because `--server` may follow `--scene`, and which scenes are known
    // depends on it.
    if (!options.scene.empty() && !SideEntrance::Knows(options.scene, options.server.empty())) {
        throw std::runtime_error(usage);
    }
    return options;
}

void Play(const Game::Options& options) {
    Game::Start(options);
    if (options.server.empty()) FeastOfTheDay::Follow();
    Random::Seed(std::random_device()());  // otherwise all players would draw the same random colours
    while (!Stage::Quitting()) Game::RunFrame(Game::WaitForFrame());
    Game::Stop();
}

}  // namespace

int main(int count, char** words) {
    try {
        // `puts` returns a negative number on failure, so the exit code is 0 if the help was
        // written and 1 if not.
        if (count == 2 && std::string_view(words[1]) == "--help") return std::puts(usage) < 0;
        const Game::Options options = ReadOptions(count, words);
        // Comes after the options, so that a wrong one is reported even without a display.
        if (!Window::HasDisplay()) throw std::runtime_error("Burrowick needs a display to open its window on.");
        Play(options);
        return 0;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
