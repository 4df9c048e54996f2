#pragma once

#include <filesystem>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

struct Step;

/// A kind of step: what its line looks like and what it does.
struct StepKind {
    std::string_view name;
    /// Names of its arguments, as in the help: "PATH TEXT". The last one takes the rest of the line; one in square
    /// brackets is optional.
    std::string_view needs;
    std::string_view help;
    void (*play)(const Step&);
};

/// A line of a script.
struct Step {
    const StepKind* kind = nullptr;
    std::vector<std::string> words;  ///< its arguments; "" for one that was left out

    const std::string& operator[](size_t i) const { return words[i]; }
    float Number(size_t i) const;

    /// Throws an error that says what is wrong if there is no such step, or if an argument is missing or no number.
    static Step Read(std::string_view line);
};

/// A step has failed. The text says what was found instead. The step may succeed a moment later.
struct StepFailed : std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// Thrown to end the game. It is started again, and the script goes on.
struct GameOver {};

/// What a player does, line by line. Empty lines and lines that begin with # are skipped.
///
/// Players who do the same can share a script: `players N` says how many there are, and $n stands for each player's own
/// number. A line that begins with `first` is only for player 1, and a line that begins with `others` for all others.
struct Script {
    struct Line {
        int number;
        std::string text;
        Step step;
    };
    std::string name;
    std::string sign;  ///< who it is: printed before each line when several play at the same time
    std::vector<Line> lines;
    int players = 1;

    /// From a file, or from standard input if it is called "-". Throws one error that lists all wrong lines.
    static Script Load(const std::filesystem::path& file, int player = 1);
};
