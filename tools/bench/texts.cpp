#include <chrono>
#include <cstdio>

#include "state/species.h"
#include "texts/interface.h"
#include "texts/lang.h"
#include "texts/shortages.h"
#include "texts/startup.h"
#include "texts/typed.h"

namespace {

volatile size_t seen;  // keeps the compiler from leaving out what is measured

template <class Call>
void Measure(const char* what, int times, Call call) {
    size_t sum = 0;
    const auto start = std::chrono::steady_clock::now();
    for (int i = 0; i < times; ++i) sum += call(i);
    const std::chrono::duration<double, std::micro> time = std::chrono::steady_clock::now() - start;
    seen = sum;
    std::printf("%s: %.3f microseconds\n", what, time.count() / times);
}

std::string ChatLine() {
    std::string line;
    while (line.size() < 490) line += "Who digs a hole ";
    return line.substr(0, 500);
}

}  // namespace

/// Look-ups that a raid or a chat makes thousands of times.
void BenchTexts() {
    constexpr int often = 10'000'000;
    constexpr Text texts[] = {Lang::notenough, Lang::start, Lang::guest};
    constexpr std::string_view tags[] = {"Spider", "Beetle", "Butter", "NoSuchKind"};
    Measure("reading a text", often, [&](int i) { return std::string_view(texts[i % 3]).size(); });
    Measure("finding a species by id", often, [](int i) { return FindSpecies(i % 40) != nullptr; });
    Measure("finding a species by tag", often, [&](int i) { return FindSpecies(tags[i % 4]) != nullptr; });
    const std::string line = ChatLine();
    Measure("filtering a chat line of 500 letters", 10'000, [&](int) { return FilterChat(line).size(); });
}
