#pragma once

#include <memory>

#include "platform/stage/colour.h"
#include "platform/stage/component.h"
#include "state/creatures.h"
#include "texts/text.h"

class GameWindow;

/// How likely two creatures with so many stars become one, in percent: by the creatures' chamber, and all that helps.
float FusionChance(int stars);
/// Rolls for it. Out of 101 numbers one always wins, even without any chance.
bool FusionWorks(float chance);

/// The panel in which two creatures of the army become one with a star more, by chance. The first one stays, the second
/// is gone either way. Gems raise the chance.
class Fusion : public Component {
public:
    void Created() override;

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
    /// Whether it is still what the open panel shows, and both are still there.
    bool Possible(const Attempted& asked);
    void Fuse(const Attempt& attempt);
    void Closed();

    // The show. It plays what has happened already.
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
    bool fusing = false;
};
