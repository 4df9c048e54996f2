#pragma once

#include <deque>
#include <string>

#include "platform/widgets/list.h"

/// What was said last in a chat: a thousand lines, and the end of it in sight.
class ChatLog {
public:
    ChatLog() = default;
    explicit ChatLog(List& list) : list(list) {}

    /// A rich text. It is written in one of the next frames: many lines at once would be seen as a halt.
    void Add(std::string line);
    void Clear();
    /// To be called in every frame.
    void Write();

private:
    Ref<List> list;
    std::deque<std::string> unwritten;
};
