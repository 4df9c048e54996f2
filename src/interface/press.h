#pragma once

#include <utility>

#include "platform/widgets/button.h"

/// A press that has to wait for an answer. The pressed button shows it and can't be pressed again meanwhile; whoever
/// can be called from elsewhere too keeps a mark, so that the second one does nothing. Both end on every way out:
///
///     const Press press(building);
///     if (!press) co_return;
///     const bool online = co_await Online::Check();
///     if (!online) co_return;
///
/// It begins before the first wait: only then it knows the button.
class Press {
public:
    explicit Press(bool& mark) : mark(&mark), first(!std::exchange(mark, true)) { ShowOn(Button::InPress()); }
    Press() { ShowOn(Button::InPress()); }
    ~Press() {
        waiting -= first;
        if (mark && first) *mark = false;
        if (button) button->EndWait();
    }
    Press(const Press&) = delete;
    Press& operator=(const Press&) = delete;

    /// False when another press came first.
    explicit operator bool() const { return first; }
    /// Whether the player waits for what comes of a press.
    static bool Any() { return waiting > 0 || Button::InPress(); }

private:
    void ShowOn(Button* pressed) {
        waiting += first;
        if (!pressed || !first) return;
        button = pressed;
        button->BeginWait();
    }

    inline static int waiting = 0;
    bool* mark = nullptr;
    bool first = true;
    Ref<Button> button;
};
