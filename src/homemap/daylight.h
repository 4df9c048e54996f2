#pragma once

#include "platform/stage/colour.h"
#include "platform/stage/component.h"

/// Shows the time of day and the weather: the light on everything outdoors, clouds, rain, snow, fireflies. It sits on
/// the camera. `DayNight` decides what time it is and whether it rains.
class Daylight : public Component {
public:
    /// The tint of everything outdoors. White at noon.
    static Colour tint;
    /// Sets the light of noon, for scenes without a time of day.
    static void Noon();

    void Created() override;
    void LateFrame() override;
    void Disabled() override;

private:
    void ShowWeather(bool outdoors, bool uptree);
    void ShowLight(bool indoors);

    Ref<Object> rain, rainvert, snow, clouds, fireflies, pollen, foreground, below, leaves;
    float gloom = 0, lyingSnow = 0;  // 0 to 1
};
