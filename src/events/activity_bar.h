#pragma once

#include "platform/stage/component.h"
#include "platform/widgets/callback.h"
#include "state/events.h"

enum class Deed : unsigned char;

/// The bar that ordinary play fills until the player can attract a creature. Seasonal events and creature events each
/// have one in their window.
class ActivityBar : public Component {
public:
    static constexpr int maxbar = 1000;

    /// Where an event keeps its counts, and which creature it attracts.
    struct Counts {
        int* points;
        int* total;                   ///< of creatures attracted
        int* daily = nullptr;         ///< attracted today, two at most; `nullptr` if there is no daily limit
        int creature;                 ///< species
        bool secret = false;          ///< shown as a shadow until the player has owned one
        std::string_view feast = {};  ///< the seasonal event in whose scenery it is shown

        /// No more creatures today: the bar doesn't fill until tomorrow.
        bool Closed() const;
        bool Full() const;
        void Raise(int amount) const;
    };

    void Created() override;
    void Count(const Counts& event);
    /// Refreshes the bar.
    void Show();
    /// Whether a creature can be attracted.
    bool Ready() const { return counts.points && counts.Full(); }

    /// Called when a creature has been attracted, so that the event can refresh its window.
    Callback<void()> attracted;

    /// Called by `Happened` for each deed, in any scene: adds what the deed is worth to the running events.
    static void RaiseActivity(Deed deed);

private:
    Handler AttractCreature();
    bool Possible() const;
    void Come();

    Counts counts{};
};
