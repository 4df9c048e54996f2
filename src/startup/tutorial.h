#pragma once

#include <string>

#include "platform/stage/single.h"

/// Dr. Quorril, who leads a new player through 25 steps, and the voice of the shrine.
class Tutorial : public Single<Tutorial> {
public:
    void Created() override;
    void Started() override;
    void Frame() override;

    /// To be called when the player has done what the current step asked for.
    static void TriggerNextTut();

    // --- The buttons of the guide ---
    void CloseTut();
    void ClickSkip();
    /// Tells the current step again.
    void ShowLastTut();
    /// Begins the current text anew, in the current language.
    void ChangeText();

    // --- The shrine ---
    /// Called when the ant has reached the shrine.
    void SecretText();
    void CloseSecretTx();

private:
    static void CatchUp();
    void ShowStepIcon();
    void StartTutorial(float delay);
    Routine ShowStep(float delay);
    void ShowText();
    Routine Speak();
    Routine Whisper(std::string text);
    void CountVoice();
    Routine LeaveShrine();
    Routine TellOfSkin();

    Ref<Object> window, button, shrine;
    RoutineHandle coming;  ///< a step that will be shown in a moment
    RoutineHandle speech;
    int textcontador = 0;  ///< which text of the step is shown
    bool talking = false;  ///< a text appears, or is about to
    bool skinwon = false;  ///< the shrine's text has just unlocked its skin
};
