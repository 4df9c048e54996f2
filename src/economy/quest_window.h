#pragma once

#include <memory>
#include <string>
#include <vector>

#include "platform/stage/single.h"
#include "state/quests.h"

/// The story's quests in a long list, today's four with the bonus for all of them, and what they pay.
class QuestWindow : public Single<QuestWindow> {
public:
    QuestWindow();
    void Created() override;
    void LateFrame() override;

    /// Something counted, or was claimed. It is written when the window is open.
    static void Refresh();
    /// The same for a quest of the story: once it can be claimed it stands at the top.
    static void Progressed(int questindex);

private:
    void Arrange();
    void WriteStory();
    void WriteDailies();
    void WriteBonus();
    void WriteMarks();
    void WriteRow(Object& row, const Quest& quest, const std::string& text);

    Handler ClaimQuest(int questindex);
    Handler ClaimDaily(int questindex, Ref<Object> row);
    Handler ClaimAll();

    std::vector<int> order;  // of the story, by number
    size_t open = 0;         // so many of them were not claimed when the window opened
    size_t listed = 0;       // the others may be left out
    bool stale = true;
};
