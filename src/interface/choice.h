#pragma once

#include <algorithm>
#include <memory>
#include <vector>

/// What is chosen in a grid: records, not places, since lists shift while the player thinks.
template <class Record>
class Choice {
public:
    enum WhenFull { Refuses, Replaces };

    Choice(size_t places, WhenFull whenFull) : chosen(places), whenFull(whenFull) {}

    /// Chooses it, in the first free place, or lets go of it. False when all places are taken.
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
    /// The only one; null when there are none or several.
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
