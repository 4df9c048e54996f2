#pragma once

#include <deque>
#include <string>

#include "platform/widgets/list.h"

/// The last thousand messages of a chat. It follows the newest ones, unless the player has scrolled up to read others.
class ChatLog {
public:
    ChatLog() = default;
    explicit ChatLog(List& list) : list(list) {}

    /// Adds a message, as rich text. It appears in one of the next frames: many at once would make the game stutter.
    void Add(std::string line);
    void Clear();
    void ShowNewest() { list->ScrollToEnd(); }
    /// To be called in every frame.
    void Write();

private:
    Ref<List> list;
    std::deque<std::string> unwritten;
};
