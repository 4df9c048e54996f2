#pragma once

#include <functional>
#include <string>

#include "platform/stage/component.h"

class GameWindow;

/// A panel that asks before something is bought or lost:
///
///     <panel name="unlockpanel" size="560 300" title="storage" dims="yes" active="no" does="Window Question">
///       <image picture="icon/chamber_creatures" at="0 60" size="72"/>
///       <use file="parts/question"/>
///     </panel>
///
/// Above the text there is room for what it is about, which belongs to whoever asks.
class Question : public Component {
public:
    struct Asked {
        std::string text;
        std::string warning;
        int gems = 0;         ///< stand on the button that confirms; 0 shows none
        std::string several;  ///< beside a toggle for many at once: "Discard 10"; none shows none
        /// False when it came to nothing, as without a line: the panel stays open and Confirm works again.
        std::function<Answer<bool>()> confirm;
    };

    void Created() override;

    /// Opens it. Answers whether what it asked for was done: once it is closed, in whatever way that came about. From
    /// Confirm on there is no way back; while that is carried out, any other question is answered with no at once.
    Answer<bool> Ask(Asked question);
    /// Whether the toggle is on. Ask when it is confirmed.
    bool Several() const;

private:
    Handler Confirm();
    Answer<bool> CarryOut();
    void Wait(bool waits);
    void Closed();

    Asked asked;
    Answer<bool> over;
    bool confirming = false;
    Ref<GameWindow> window;
};
