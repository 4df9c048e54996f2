#pragma once

#include "platform/stage/component.h"
#include "platform/widgets/callback.h"
#include "state/events.h"

enum class Deed : unsigned char;

/// What ordinary play fills until a creature can be attracted. Each of the two kinds of event has one in its window.
class ActivityBar : public Component {
public:
    static constexpr int maxbar = 1000;

    /// Where an event counts, and who comes.
    struct Counts {
        int* points;
        int* total;                   ///< of creatures attracted
        int* daily = nullptr;         ///< the same of today, two at most; none: there is no such limit
        int creature;                 ///< species
        bool secret = false;          ///< nobody knows how it looks before there has been one
        std::string_view feast = {};  ///< in whose scenery it is shown

        /// No more today: nothing fills it until tomorrow.
        bool Closed() const;
        bool Full() const;
        void Raise(int amount) const;
    };

    void Created() override;
    void Count(const Counts& event);
    /// Writes everything anew.
    void Show();
    /// Whether a creature can be attracted.
    bool Ready() const { return counts.points && counts.Full(); }

    /// A creature has come: its event shows everything anew.
    Callback<void()> attracted;

    /// To be called by `Happened`, for each deed and in any scene: what it is worth is added to the events that run.
    static void RaiseActivity(Deed deed);

private:
    Handler AttractCreature();
    bool Possible() const;
    void Come();

    Counts counts{};
};
