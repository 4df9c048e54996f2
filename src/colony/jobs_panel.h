#pragma once

#include <array>

#include "platform/stage/single.h"

class Slider;

/// The panel on which the player gives the workers their jobs, and the window that shows what they have gathered while
/// the player was away.
///
/// One class, two files: `jobs_panel` (the panel), `offline_gathering`.
class JobsPanel : public Single<JobsPanel> {
public:
    void Created() override;
    void Started() override;

    /// Sets the sliders to the jobs that the workers have.
    void AssignValuesAccordingToMap();
    /// Updates the sliders' limits, the texts, and which sliders may be moved.
    void ReCheckMaxValues();
    void ConfirmButton();

    /// Stores and shows what the workers gathered while the player was away. Call it once each time the map opens, when
    /// all workers have their jobs. If they gathered leaves from an item that stays for a day, `itemSince` is the
    /// server second at which that day began; else 0. On an open map it pays for several short absences together: then
    /// nobody was `alone` for long enough to get lost.
    void IdleGather(int64_t itemSince = 0, bool alone = true);
    void CloseWin();

private:
    int Free() const;
    void SliderMoved(Slider& slider);
    void Assign();

    static constexpr size_t jobs = 7;
    std::array<Ref<Slider>, jobs> sliders;
    Ref<Object> panel;
};
