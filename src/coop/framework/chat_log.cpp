#include "coop/framework/chat_log.h"

#include "platform/stage/object.h"
#include "platform/widgets/label.h"
#include "platform/widgets/list.h"

static constexpr size_t most = 1000;

void ChatLog::Add(std::string line) {
    unwritten.push_back(std::move(line));
    if (unwritten.size() > most) unwritten.pop_front();
}

void ChatLog::Clear() {
    unwritten.clear();
    list->Clear();
}

void ChatLog::Write() {
    constexpr int atOnce = 8;
    if (!unwritten.empty() && (list->AtEnd() || !list->owner.InScene())) ShowNewest();
    for (int i = 0; i < atOnce && !unwritten.empty(); ++i) {
        auto& label = *list->AddEntry().Get<Label>();
        label.SetText(unwritten.front());
        label.FullSize();  // lays the text out now, or all of them would be laid out when the page opens
        unwritten.pop_front();
        if (const auto lines = list->Entries(); lines.size() > most) lines.front()->Destroy();
    }
}
