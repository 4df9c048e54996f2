#pragma once

#include "interface/choice.h"
#include "platform/stage/single.h"
#include "state/garden.h"

/// The tab with the seeds and flowers in the bag, the two active flowers, and the offer of another dig.
class Inventory : public Single<Inventory> {
public:
    void Created() override;
    void Enabled() override { Show(); }
    void Frame() override;

    /// Refreshes the tab, with nothing selected.
    void Show();
    /// Refreshes the two active flowers.
    void ShowBonuses();

private:
    template <class Record>
    void Press(Choice<Record>& choice, const std::shared_ptr<Record>& record);
    void ShowDigs();
    void ShowChoice();
    void Discard();

    // At most one of the two has a selection.
    Choice<Seed> seed{1, Choice<Seed>::Replaces};
    Choice<Flower> flower{1, Choice<Flower>::Replaces};  ///< in the bag or active
};
