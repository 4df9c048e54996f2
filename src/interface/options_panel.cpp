#include "interface/options_panel.h"

#include "economy/till.h"
#include "interface/alerts.h"
#include "interface/game_window.h"
#include "interface/load_text.h"
#include "interface/menus.h"
#include "interface/notis.h"
#include "interface/press.h"
#include "interface/sound_fxs.h"
#include "persistence/account.h"
#include "platform/services/device.h"
#include "platform/services/notifications.h"
#include "platform/stage/layout.h"
#include "platform/stage/letters.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/drop_down.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "platform/widgets/text_field.h"
#include "platform/widgets/toggle.h"
#include "state/account.h"
#include "state/clan.h"
#include "state/settings.h"
#include "texts/interface.h"
#include "texts/lang.h"
#include "texts/limits.h"
#include "texts/news.h"
#include "units/steering.h"

static const Behaviour known("Options", Behaviour::Adds<Options>);

namespace {

/// What can be on or off: its toggle, the device's setting that keeps it, and what a change sets off.
struct Switch {
    const char *toggle, *setting;
    bool (*on)();
    void (*turn)(bool on);
    bool keepsOff = false;  ///< the setting is 1 while it is off
};
constexpr Switch switches[] = {
    {"switches/music", "music", [] { return Puntos.settings.music == 1; },
     [](bool on) {
         Puntos.settings.music = on;
         on ? SoundFxs::ResumeMusic() : SoundFxs::DisableAllMusic();
     }},
    {"switches/sfx", "sfx", [] { return Puntos.settings.sfx == 1; }, [](bool on) { Puntos.settings.sfx = on; }},
    {"switches/showq", "showq", [] { return Puntos.settings.showcompletedq == 1; },
     [](bool on) { Puntos.settings.showcompletedq = on; }},
    {"switches/notif", "noti", [] { return Puntos.settings.shownoti == 1; },
     [](bool on) {
         Puntos.settings.shownoti = on;
         on ? Notis::Renew() : Notifications::CancelAll();
     }},
    {"switches/joy", "joy", [] { return Puntos.settings.joystickmode; },
     [](bool on) {
         Puntos.settings.joystickmode = on;
         if (Steering* player = Steering::The()) player->ShowJoystick();
     }},
    {"switches/zoom", "zoom", [] { return !Puntos.settings.zoomlock; }, [](bool on) { Puntos.settings.zoomlock = !on; },
     true},
};

/// The languages in the order of the list. Filipino (6) is not offered.
constexpr int languages[] = {0, 1, 2, 3, 4, 5, 7, 8};

std::string Community() {
    const std::string address = Settings::Text("community");
    return address.starts_with("https://") || address.starts_with("http://") ? address : "";
}

}  // namespace

void Options::Created() {
    confirmpanel = owner.Need<GameWindow>("confirmpanel");
    entrada = owner.Need<TextField>("confirmpanel/entrada");
    dropdown = owner.Need<DropDown>("switches/dropdown");
    confirmpanel->closed = [this] { entrada->SetText(""); };
    const auto connect = [this](const char* button, auto handler) {
        owner.Need<Button>(button).pressed = [this, handler] { (this->*handler)(); };
    };
    connect("okbt", &Options::Okbutton);
    connect("discbt", &Options::DiscBT);
    connect("account/logoutbt", &Options::LogOut);
    connect("account/resetbt", &Options::ResetPanelBT);
    connect("confirmpanel/confirm", &Options::ClickConfirmReset);
    connect("confirmpanel/cancel", &Options::CancelReset);
    for (const char* button : {"account/logoutbt", "account/resetbt"})
        owner.Need(button).SetActive(!Puntos.account.guest);
    owner.Need("account/guest").SetActive(Puntos.account.guest);
    owner.Need<Label>("account/vnum").SetText(std::string("v") + Device::Version());
    owner.Need<Image>("account/icon").Show(Puntos.account.guest ? "icon/guest" : "icon/account");
}

void Options::Enabled() {
    for (const Switch& row : switches) owner.Need<Toggle>(row.toggle).SetSilently(row.on());
    const auto spoken = std::ranges::find(languages, Lang::lang);
    if (spoken != std::end(languages)) dropdown->SetSilently(static_cast<int>(spoken - languages));
    owner.Need("discbt").SetActive(!Community().empty());
    owner.Need<Label>("account/player").SetText(Puntos.account.nickname);
}

void Options::Okbutton() {
    ChooseLanguage();
    for (const Switch& row : switches) {
        const bool on = owner.Need<Toggle>(row.toggle).On();
        Settings::Set(row.setting, on != row.keepsOff ? 1 : 0);
        if (on != row.on()) row.turn(on);
    }
    SoundFxs::MenuClick();
    Menus::The()->ClickOptions();
    Alerts::ShowAlert(Lang::changessaved);
}

void Options::ChooseLanguage() {
    const int chosen = languages[dropdown->Value()];
    if (chosen == Lang::lang) return;
    Lang::lang = chosen;
    Settings::Set("lang", chosen);
    LoadText::ChangeText();
}

void Options::DiscBT() { Device::OpenInBrowser(Community()); }

// --- The account ---

Handler Options::LogOut() {
    SoundFxs::MenuClick();
    LetLeave(false);
    const bool settled = co_await Till::Settle();
    if (!settled) co_return LetLeave(true);  // what was done while offline would be lost
    ColonyAccount::LogOut();
}

void Options::ResetPanelBT() {
    SoundFxs::MenuClick();
    if (Puntos.clan.hasclan) return Alerts::ShowAlert(Lang::alreadyinclan);
    confirmpanel->Open();
}

Handler Options::ClickConfirmReset() {
    if (Puntos.clan.hasclan) co_return;
    if (LowerCase(entrada->Text()) != "yes") co_return entrada->SetText("");
    const Press press;
    SoundFxs::MenuClick();
    LetLeave(false);
    const bool removed = co_await ColonyAccount::ResetProgress();
    if (removed) co_return;  // the game ends by itself
    LetLeave(true);
    Alerts::ShowAlert(Lang::netstatus);
}

void Options::CancelReset() { confirmpanel->Close(); }

/// While the player is logging out or resetting the colony, none of these buttons can be pressed.
void Options::LetLeave(bool possible) {
    for (const char* button : {"account/logoutbt", "account/resetbt", "confirmpanel/cancel", "confirmpanel/confirm"}) {
        owner.Need<Button>(button).pressable = possible;
    }
}
