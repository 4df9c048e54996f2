#pragma once

#include <algorithm>
#include <array>
#include <initializer_list>

/// Values by level or by stars. Asked for a level that it does not have, it answers with the nearest one,
/// since levels also come from saved colonies and from opponents.
template <class T>
class LevelTable {
public:
    constexpr LevelTable() = default;
    /// From level 0 on, at most 16 levels.
    constexpr LevelTable(std::initializer_list<T> values) : top(static_cast<int>(values.size()) - 1) {
        std::copy(values.begin(), values.end(), entries.begin());
    }

    /// The same figures as another type.
    template <class Other>
    constexpr LevelTable(const LevelTable<Other>& other) : top(other.Top()) {
        std::copy(other.begin(), other.end(), entries.begin());
    }

    constexpr const T& operator[](int level) const { return entries[Nearest(level)]; }
    constexpr T& operator[](int level) { return entries[Nearest(level)]; }

    /// The highest level.
    constexpr int Top() const { return top; }
    /// Whether it has no levels: table rows use that for values that don't apply.
    constexpr bool Empty() const { return top < 0; }

    constexpr const T* begin() const { return entries.data(); }
    constexpr const T* end() const { return entries.data() + top + 1; }

private:
    constexpr size_t Nearest(int level) const { return static_cast<size_t>(std::clamp(level, 0, std::max(top, 0))); }

    std::array<T, 16> entries{};
    int top = -1;
};
