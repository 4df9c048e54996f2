#pragma once

#include "platform/stage/colour.h"
#include "platform/stage/component.h"

/// What is seen of the hour and the weather: the light on everything outdoors, clouds, rain, snow, fireflies.
/// It hangs on the camera; `DayNight` decides what time it is and whether it rains.
class Daylight : public Component {
public:
    /// What things outdoors are tinted with. White at noon.
    static Colour tint;
    /// For scenes that have no hours: whatever time it is at home.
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
