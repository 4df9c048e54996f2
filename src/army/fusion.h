#pragma once

#include <memory>

#include "platform/stage/colour.h"
#include "platform/stage/component.h"
#include "state/creatures.h"
#include "texts/text.h"

class GameWindow;

/// How likely it is, in percent, that fusing two creatures with so many stars works: by the level of the creatures'
/// chamber, and all bonuses.
float FusionChance(int stars);
/// Rolls the dice. One of the 101 numbers always wins, even when the chance is 0.
bool FusionWorks(float chance);

/// The panel in which two creatures of the army are fused: with some luck, the first one gets a star more. The second
/// one is lost either way. Gems raise the chance.
class Fusion : public Component {
public:
    void Created() override;
    void Frame() override;

    /// Opens for these two, or says why they can't be fused.
    void FuseBT(const std::shared_ptr<DefInsect>& first, const std::shared_ptr<DefInsect>& second);

private:
    struct Attempt;
    using Attempted = std::shared_ptr<Attempt>;

    void FusePanel();
    void ShowChance();
    void Raise(size_t boost);
    void CancelFuse();
    Handler ConfirmFuse();
    /// Whether the panel is still open for this attempt, and the army still has both creatures.
    bool Possible(const Attempted& asked);
    void Fuse(const Attempt& attempt);
    void Closed();

    // The show. By the time it plays, the result is already saved.
    void BeginShow(const Attempt& attempt);
    Routine Show(bool worked);
    void AnimFuseOK();
    void AnimFuseFail();
    void Tell(Text text, Colour colour);
    void EndShow();

    Ref<GameWindow> window;
    Attempted attempt;                  ///< null once it is carried out, and while the panel is closed
    std::shared_ptr<DefInsect> result;  ///< of the show that is on
    RoutineHandle show;
};
