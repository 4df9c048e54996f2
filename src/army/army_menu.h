#pragma once

#include "interface/choice.h"
#include "platform/stage/single.h"
#include "state/creatures.h"

/// The army window: twelve creatures, what can be done with those that are chosen, and beside them either the breeding
/// of soldiers or the storage (`CreatureStorage`). It shows the lists and leaves their changes to `Army`.
class ArmyMenu : public Single<ArmyMenu> {
public:
    /// In the order in which they were chosen.
    Choice<DefInsect> selected{2, Choice<DefInsect>::Refuses};

    void Created() override;

    /// Draws army and storage anew, with nobody chosen. Every change of a creature ends with this.
    static void ShowArmy();
    /// Marks who is chosen, here and in the storage, and what the store button would do with them.
    void ShowChoice();
    /// Whether there are golden flowers, and how many.
    static void CheckBonusGolden();
    /// The storage makes room for the breeding of soldiers again.
    static void CloseStoragefromMenuScript();

private:
    void PressingButton(const std::shared_ptr<DefInsect>& creature);
    void StoreBT();
    bool CanMove();
    void Move();
    void GoldenBT();
    void DiscardBT();
    void DiscardStore();
    void Discard(const std::shared_ptr<DefInsect>& creature);
};
