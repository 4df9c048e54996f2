#pragma once

#include "interface/choice.h"
#include "platform/stage/single.h"
#include "state/garden.h"

/// Seeds and flowers in the bag, the two flowers at work, and the offer of another dig.
class Inventory : public Single<Inventory> {
public:
    void Created() override;
    void Enabled() override { Show(); }
    void Frame() override;

    /// Writes it anew, with nothing chosen.
    void Show();
    /// The flowers at work.
    void ShowBonuses();

private:
    template <class Record>
    void Press(Choice<Record>& choice, const std::shared_ptr<Record>& record);
    void ShowDigs();
    void ShowChoice();
    void Discard();

    // One of them at most has something chosen.
    Choice<Seed> seed{1, Choice<Seed>::Replaces};
    Choice<Flower> flower{1, Choice<Flower>::Replaces};  ///< in the bag or at work
};
