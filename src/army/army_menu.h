#pragma once

#include "interface/choice.h"
#include "platform/stage/single.h"
#include "state/creatures.h"

/// The army window: twelve creatures, what can be done with those that are chosen, and beside them either the breeding
/// of soldiers or the storage (`CreatureStorage`). It shows the lists and leaves their changes to `Army`.
class ArmyMenu : public Single<ArmyMenu> {
public:
    /// Up to two creatures. The next one chosen takes the first free place.
    Choice<DefInsect> selected{2, Choice<DefInsect>::Refuses};

    void Created() override;

    /// Draws army and storage anew, with no creature chosen. Every change of a creature ends with this.
    static void ShowArmy();
    /// Marks the chosen creatures, here and in the storage, and shows what the store button would do with them.
    void ShowChoice();
    /// Shows whether there are golden flowers, and how many.
    static void CheckBonusGolden();
    /// Closes the storage, so that the breeding of soldiers is shown again.
    static void CloseStoragefromMenuScript();

private:
    void PressingButton(const std::shared_ptr<DefInsect>& creature);
    void StoreBT();
    /// Whether one of them can move, or both can change places; null for none. Tells the player why not.
    bool HasRoom(const std::shared_ptr<DefInsect>& ours, const std::shared_ptr<DefInsect>& stored);
    void GoldenBT();
    void DiscardBT();
    void DiscardStore();
    void Discard(const std::shared_ptr<DefInsect>& creature);
};
