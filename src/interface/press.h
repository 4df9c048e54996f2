#pragma once

#include <utility>

#include "platform/widgets/button.h"

/// A press that has to wait for an answer. Meanwhile the pressed button shows this and can't be pressed again, unless
/// it comes to stand for something else (see Widget::StandFor). A function that is also called from elsewhere needs a
/// flag, here `building`, so that a second call does nothing. The button and the flag are released however the function
/// ends:
///
///     const Press press(building);
///     if (!press) co_return;
///     const bool online = co_await Online::Check();
///     if (!online) co_return;
///
/// Create it before the first `co_await`: later it can't tell which button was pressed.
class Press {
public:
    explicit Press(bool& mark) : mark(&mark), first(!std::exchange(mark, true)) { ShowOn(Button::InPress()); }
    Press() { ShowOn(Button::InPress()); }
    ~Press() {
        waiting -= first;
        if (mark && first) *mark = false;
        if (button) button->EndWait(subject);
    }
    Press(const Press&) = delete;
    Press& operator=(const Press&) = delete;

    /// False when another press came first.
    explicit operator bool() const { return first; }
    /// Whether the player is waiting for the result of a press.
    static bool Any() { return waiting > 0 || Button::InPress(); }

private:
    void ShowOn(Button* pressed) {
        waiting += first;
        if (!pressed || !first) return;
        button = pressed;
        subject = button->BeginWait();
    }

    inline static int waiting = 0;
    bool* mark = nullptr;
    bool first = true;
    Ref<Button> button;
    std::string subject;  // what the button stood for
};
