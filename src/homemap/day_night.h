#pragma once

#include "platform/stage/colour.h"
#include "platform/stage/single.h"

/// Day and night, rain and snow, the weekend, and the path behind the pond.
class DayNight : public Single<DayNight> {
public:
    void Created() override;
    void Started() override;

    /// Called when the water chamber is built: from now on a frog lives in the pond.
    void FirstFrogSpawn();
    void ActivatePath();
    void ClosePath();
    /// Draws a new speed for each ant of the colony, since rain, a flower, a pet or an upgrade may have changed it.
    static void UpdateWorkersSoldiersSpeed();

private:
    Routine Watch();
    void Turn();
    Routine FadeTo(std::array<Colour, 3> colours, const char* during, const char* after);
    void RollWeather();
    Routine Rain();
    Routine Snow();
    void ShowIcon(const char* name);

    int64_t oldtime = 0;  // server milliseconds: when this day or night began, or when the map opened
    RoutineHandle fade;
};
