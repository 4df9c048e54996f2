#include "server/notes.h"

std::vector<std::string> Notes::Add(const Attempt& attempt, std::string_view about, std::string_view whom,
                                    const std::string& what, size_t most,
                                    const std::function<bool(int64_t moment, const std::string&)>& counts,
                                    Sequels& to) {
    int64_t moment = attempt.now;
    std::map<int64_t, std::string> kept;
    for (const auto& [key, noted] : Of(attempt, about, whom).Children()) {
        const int64_t then = std::stoll(key);
        if (then > attempt.now + mostAhead) continue;
        moment = std::max(moment, then + 1);  // keys must differ, even within one millisecond
        if (counts(then, noted.Text())) kept.emplace(then, noted.Text());
    }
    kept.emplace(moment, what);
    std::vector<std::string> oldest;
    for (; kept.size() > most; kept.erase(kept.begin())) oldest.push_back(kept.begin()->second);
    Data list;
    for (const auto& [then, noted] : kept) list.Put(std::to_string(then), noted);
    to.push_back(Put(about, whom, std::move(list)));
    return oldest;
}
