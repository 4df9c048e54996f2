#pragma once

#include <utility>

/// Marks a press that is being carried out, so that a second one does nothing meanwhile, and lets go of the mark on
/// every way out:
///
///     Press press(building);
///     if (!press) co_return;
///     const bool online = co_await SaveData::TestNew3();
///     if (!online) co_return;
class Press {
public:
    explicit Press(bool& mark) : mark(mark), first(!std::exchange(mark, true)) {}
    ~Press() {
        if (first) mark = false;
    }
    Press(const Press&) = delete;
    Press& operator=(const Press&) = delete;

    /// False when another press came first.
    explicit operator bool() const { return first; }

private:
    bool& mark;
    bool first;
};
