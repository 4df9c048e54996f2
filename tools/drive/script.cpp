#include "tools/drive/script.h"

#include <charconv>
#include <fstream>
#include <iostream>
#include <optional>
#include <set>

#include "server/data.h"
#include "tools/drive/steps.h"

namespace {

constexpr const char* blanks = " \t\r";

std::string_view Trimmed(std::string_view text) {
    const size_t first = text.find_first_not_of(blanks);
    return first == text.npos ? "" : text.substr(first, text.find_last_not_of(blanks) - first + 1);
}

/// Takes the first word off a text. A word in quotes may contain spaces.
std::string TakeWord(std::string_view& text) {
    const bool quoted = text.starts_with('"') && text.find('"', 1) != text.npos;
    if (quoted) text.remove_prefix(1);
    const size_t end = std::min(text.size(), quoted ? text.find('"') : text.find_first_of(blanks));
    const std::string word(text.substr(0, end));
    text = Trimmed(text.substr(std::min(text.size(), end + quoted)));
    return word;
}

std::optional<float> ReadNumber(std::string_view word) {
    if (word.starts_with('+')) word.remove_prefix(1);
    float number = 0;
    const auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), number);
    return error == std::errc() && end == word.data() + word.size() ? std::optional(number) : std::nullopt;
}

bool IsNumber(std::string_view need) {
    static const std::set<std::string_view> numbers = {"X", "Y", "R", "N", "DX", "DY", "SECONDS", "SCALE"};
    return numbers.contains(need);
}

const StepKind* KindOf(std::string_view line) {
    for (const StepKind& kind : StepKinds()) {
        if (!line.starts_with(kind.name)) continue;
        const std::string_view rest = line.substr(kind.name.size());
        if (rest.empty() || Trimmed(rest).size() < rest.size()) return &kind;
    }
    return nullptr;
}

/// Takes the rest of the line. Quotes around it are removed, except from JSON.
std::string Rest(std::string_view need, std::string_view& text) {
    std::string_view rest = std::exchange(text, "");
    const bool quoted = rest.size() > 1 && rest.starts_with('"') && rest.ends_with('"');
    if (quoted && !need.ends_with("JSON")) rest = rest.substr(1, rest.size() - 2);
    return std::string(rest);
}

/// Whether the line begins with that word, which is taken off.
bool TakeAway(std::string_view word, std::string& line) {
    if (!line.starts_with(word)) return false;
    line = Trimmed(std::string_view(line).substr(word.size()));
    return true;
}

/// The step that a line contains for one of several players; empty if the line is only for others.
std::string ForPlayer(int player, std::string line) {
    if (TakeAway("first ", line) && player != 1) return "";
    if (TakeAway("others ", line) && player == 1) return "";
    const size_t number = line.find("$n");
    return number == line.npos ? line : line.replace(number, 2, std::to_string(player));
}

}  // namespace

float Step::Number(size_t i) const { return ReadNumber(words[i]).value_or(0); }

Step Step::Read(std::string_view line) {
    line = Trimmed(line);
    Step step{KindOf(line), {}};
    if (!step.kind) throw std::runtime_error("there is no such step; --help lists all");
    std::string_view text = Trimmed(line.substr(step.kind->name.size())), needs = step.kind->needs;
    while (!needs.empty()) {
        std::string need = TakeWord(needs);
        const bool optional = need.starts_with('[');
        if (optional) need = need.substr(1, need.size() - 2);
        if (text.empty() && !optional) throw std::runtime_error(need + " is missing");
        step.words.push_back(needs.empty() ? Rest(need, text) : TakeWord(text));
        if (IsNumber(need) && !ReadNumber(step.words.back())) {
            throw std::runtime_error(need + " is no number: " + step.words.back());
        }
        if (need == "JSON" && !Data::FromJson(step.words.back())) throw std::runtime_error("this is no JSON");
        if (need == "STEP") Read(step.words.back());
    }
    if (!text.empty()) throw std::runtime_error("too many arguments: \"" + std::string(text) + "\"");
    return step;
}

Script Script::Load(const std::filesystem::path& file, int player) {
    Script script{file == "-" ? "standard input" : file.string()};
    std::ifstream opened;
    if (file != "-") {
        opened.open(file);
        if (!opened) throw std::runtime_error(script.name + " cannot be read");
    }
    std::istream& input = file == "-" ? std::cin : opened;
    std::string faults, line;
    for (int number = 1; std::getline(input, line); ++number) {
        std::string text = ForPlayer(player, std::string(Trimmed(line)));
        if (text.empty() || text.starts_with('#')) continue;
        if (TakeAway("players ", text)) {
            script.players = std::stoi(text);
            continue;
        }
        try {
            script.lines.push_back({number, text, Step::Read(text)});
        } catch (const std::exception& error) {
            faults += (faults.empty() ? "" : "\n") + script.name + ":" + std::to_string(number) + ": " + text + ": " +
                      error.what();
        }
    }
    if (!faults.empty()) throw std::runtime_error(faults);
    return script;
}
