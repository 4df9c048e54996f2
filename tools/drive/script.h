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
    /// Names of what follows, as in the help: "PATH TEXT". The last one takes the rest of the line; one in square
    /// brackets may be missing.
    std::string_view needs;
    std::string_view help;
    void (*play)(const Step&);
};

/// A line of a script.
struct Step {
    const StepKind* kind = nullptr;
    std::vector<std::string> words;  ///< what follows its name; none is missing

    const std::string& operator[](size_t i) const { return words[i]; }
    float Number(size_t i) const;

    /// Throws a sentence when it is no step, or when something is missing or no number.
    static Step Read(std::string_view line);
};

/// The step does not hold: says what was there instead. May hold a moment later.
struct StepFailed : std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// Ends this life of the game; the script goes on in the next one.
struct GameOver {};

/// What a player does, line by line. Empty lines and those that begin with # are only for the reader.
///
/// Friends who do the same share a script: `players N` tells how many they are, $n is everybody's own number, and what
/// follows `first` or `others` is not for all.
struct Script {
    struct Line {
        int number;
        std::string text;
        Step step;
    };
    std::string name;
    std::string sign;  ///< before each line that is printed, when several play at once
    std::vector<Line> lines;
    int players = 1;

    /// From a file, or from standard input when it is called "-". One message lists all lines that are no steps.
    static Script Load(const std::filesystem::path& file, int player = 1);
};
