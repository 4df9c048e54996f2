#pragma once

#include <memory>
#include <string>
#include <vector>

#include "platform/stage/single.h"
#include "state/quests.h"

/// The window of quests: those of the story in a long list, and today's four with the bonus for claiming all of them.
class QuestWindow : public Single<QuestWindow> {
public:
    QuestWindow();
    void Created() override;
    void LateFrame() override;

    /// Call it when a quest has made progress or was claimed. The window is updated as soon as it is open.
    static void Refresh();
    /// The same for a quest of the story, which moves to the top when it can be claimed.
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

    std::vector<int> order;  // of the story quests, by index
    size_t open = 0;         // how many of them weren't claimed yet when the window opened
    size_t listed = 0;       // how many of them are shown: claimed ones may be hidden
    bool stale = true;
};
