#pragma once

#include <array>

#include "platform/stage/single.h"

class Slider;

/// The panel on which the player gives the workers their jobs, and what they gathered while the player was away.
/// One class, two files: `jobs_panel` (the panel), `offline_gathering`.
class JobsPanel : public Single<JobsPanel> {
public:
    void Created() override;
    void Started() override;

    /// Opens with the jobs that the workers have.
    void AssignValuesAccordingToMap();
    /// Limits, texts and which sliders may be moved.
    void ReCheckMaxValues();
    void ConfirmButton();

    /// Once per opening of the map, when all have their jobs: what they gathered meanwhile.
    void IdleGather();
    void CloseWin();

private:
    int Free() const;
    void SliderMoved(Slider& slider);
    void Assign();

    static constexpr size_t jobs = 7;
    std::array<Ref<Slider>, jobs> sliders;
    Ref<Object> panel;
};
