#pragma once

#include "platform/stage/colour.h"
#include "platform/stage/single.h"

/// Day and night, rain and snow, the weekend, and the path behind the pond.
class DayNight : public Single<DayNight> {
public:
    void Created() override;
    void Started() override;

    /// The water chamber is built: a frog has found the pond.
    void FirstFrogSpawn();
    void ActivatePath();
    void ClosePath();
    /// All ants of the colony draw their speed anew.
    static void UpdateWorkersSoldiersSpeed();

private:
    Routine Watch();
    void Turn();
    Routine FadeTo(std::array<Colour, 3> colours, const char* during, const char* after);
    void RollWeather();
    Routine Rain();
    Routine Snow();
    void ShowIcon(const char* name);

    int64_t oldtime = 0;  // server milliseconds at which this half of the cycle began
    RoutineHandle fade;
};
