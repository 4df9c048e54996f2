/*
 * Copies what was saved on this device into the global state, so that the rest of the game can
 * read plain fields. `Game::Start` calls it after the services have been started.
 */
#include "startup/device_settings.h"

#include "platform/services/device.h"
#include "state/account.h"
#include "state/settings.h"
#include "texts/languages.h"

namespace {

/// Reads a place that is saved as two settings.
void ReadPlace(const std::string& x, const std::string& y, Vec2& place) {
    // A place that was never saved keeps what the field already holds instead of becoming {0, 0}.
    // Only the first of the two settings is looked for.
    if (Settings::Has(x)) place = {Settings::Decimal(x), Settings::Decimal(y)};
}

}  // namespace

void ReadDeviceSettings() {
    const std::string language = Device::Language();
    if (language == "pt" || language == "ru") Puntos.account.savetimer = 180;
    ChooseLanguage();
    // The second argument is the value for a setting that isn't there: music and sounds begin
    // switched on, `showq` switched off.
    Puntos.settings.music = Settings::Whole("music", 1);
    Puntos.settings.sfx = Settings::Whole("sfx", 1);
    Puntos.settings.showcompletedq = Settings::Whole("showq", 0);
    Puntos.settings.shownoti = Settings::Whole("noti", 1);
    Puntos.settings.joystickmode = Settings::Whole("joy") == 1;
    Puntos.settings.zoomlock = Settings::Whole("zoom") == 1;
    ReadPlace("ppvpposx", "ppvpposy", Puntos.settings.atkpospvp);
    ReadPlace("rrecpvpposx", "rrecpvpposy", Puntos.settings.recpospvp);
    ReadPlace("ccoop1posx", "ccoop1posy", Puntos.settings.atkposcoop1);
    ReadPlace("ccoop2posx", "ccoop2posy", Puntos.settings.atkposcoop2);
    ReadPlace("ccoop3posx", "ccoop3posy", Puntos.settings.atkposcoop3);
    ReadPlace("joyposx", "joyposy", Puntos.settings.joypos);
}
