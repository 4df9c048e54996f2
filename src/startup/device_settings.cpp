#include "startup/device_settings.h"

#include "platform/services/device.h"
#include "state/puntos.h"
#include "texts/languages.h"

namespace {

/// Two decimals that belong together; nothing when the first is missing.
bool ReadPlace(const std::string& x, const std::string& y, Vec2& place) {
    if (!Settings::Has(x)) return false;
    place = {Settings::Decimal(x), Settings::Decimal(y)};
    return true;
}

}  // namespace

void ReadDeviceSettings() {
    const std::string language = Device::Language();
    if (language == "pt" || language == "ru") Puntos.savetimer = 180;
    ChooseLanguage();
    Puntos.music = Settings::Whole("music", 1);
    Puntos.sfx = Settings::Whole("sfx", 1);
    Puntos.showcompletedq = Settings::Whole("showq", 0);
    Puntos.shownoti = Settings::Whole("noti", 1);
    Puntos.joystickmode = Settings::Whole("joy") == 1;
    Puntos.zoomlock = Settings::Whole("zoom") == 1;
    ReadPlace("ppvpposx", "ppvpposy", Puntos.atkpospvp);
    ReadPlace("rrecpvpposx", "rrecpvpposy", Puntos.recpospvp);
    ReadPlace("ccoop1posx", "ccoop1posy", Puntos.atkposcoop1);
    ReadPlace("ccoop2posx", "ccoop2posy", Puntos.atkposcoop2);
    ReadPlace("ccoop3posx", "ccoop3posy", Puntos.atkposcoop3);
    Puntos.joystickmoved = ReadPlace("joyposx", "joyposy", Puntos.joypos);
}
