#pragma once

#include <algorithm>
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

/// What is chosen in a grid. Keeps the records, not their positions, since the list may change in the meantime.
template <class Record>
class Choice {
public:
    enum WhenFull { Refuses, Replaces };

    Choice(size_t places, WhenFull whenFull) : chosen(places), whenFull(whenFull) {}

    /// Chooses the record, in the first free place, or removes it if it was chosen already. When all places are taken,
    /// it replaces the last one or is refused, by `whenFull`; only a refusal returns false.
    bool Press(const std::shared_ptr<Record>& record) {
        auto place = std::ranges::find(chosen, record);
        if (place != chosen.end()) {
            place->reset();
            return true;
        }
        place = std::ranges::find(chosen, nullptr);
        if (place == chosen.end() && whenFull == Refuses) return false;
        (place == chosen.end() ? chosen.back() : *place) = record;
        return true;
    }
    /// Null when nothing is chosen there.
    std::shared_ptr<Record> At(size_t place) const { return chosen.at(place); }
    /// The only chosen record; null when there are none or several.
    std::shared_ptr<Record> Only() const {
        return Count() == 1 ? *std::ranges::find_if(chosen, [](const auto& record) { return bool(record); }) : nullptr;
    }
    bool Has(const std::shared_ptr<Record>& record) const { return record && std::ranges::count(chosen, record); }
    size_t Count() const { return chosen.size() - static_cast<size_t>(std::ranges::count(chosen, nullptr)); }
    void Clear() { std::ranges::fill(chosen, nullptr); }

private:
    std::vector<std::shared_ptr<Record>> chosen;
    WhenFull whenFull;
};

/// For Widget::StandFor, on the card of a record in a list that may move up under a finger, and on what the player
/// opens for that record.
template <class Record>
std::string WhichOf(const std::shared_ptr<Record>& record) {
    return std::to_string(reinterpret_cast<uintptr_t>(record.get()));
}
