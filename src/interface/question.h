#pragma once

#include <functional>
#include <map>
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
/// Above the text there is room for a picture of what it is about, which each panel adds itself.
class Question : public Component {
public:
    struct Asked {
        std::string text;
        std::function<std::string()> warning;  ///< asked in every frame, as it may change while the player thinks
        int gems = 0;                          ///< the price on the button that confirms; 0 shows none
        std::string several;                   ///< label of a toggle for many at once: "Discard 10"; empty: no toggle
        std::function<void()> furnish{};       ///< shows what it is about, where the panel has more than a text
        /// Does what was asked. False if that failed, as while offline: the panel stays open and Confirm works again.
        std::function<Answer<bool>()> confirm;
    };

    void Created() override;
    void Frame() override;

    /// Opens the panel and answers whether `confirm` has succeeded, or no if the panel is closed instead, for whatever
    /// reason. After Confirm there is no way back: the panel waits for the answer of `confirm`, and any other question
    /// gets a no at once. If the panel has to close before, `confirm` goes on without it. Until that has answered, a
    /// question with the same text gets a no: whoever loses patience and buys again would pay twice.
    Answer<bool> Ask(Asked question);
    /// Whether the toggle is on. Call it in `confirm`.
    bool Several() const;

private:
    Handler Confirm();
    void Wait(bool now);
    void Closed();

    Asked asked;
    int questions = 0;  // so far
    Answer<bool> over;
    bool waits = false;
    std::map<std::string, Answer<bool>> confirmed;  // by the question's text
    Ref<GameWindow> window;
};
