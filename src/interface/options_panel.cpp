#include "interface/options_panel.h"

#include "interface/alerts.h"
#include "interface/game_window.h"
#include "interface/menus.h"
#include "interface/notis.h"
#include "interface/press.h"
#include "interface/sound_fxs.h"
#include "persistence/account.h"
#include "persistence/save_data.h"
#include "platform/services/device.h"
#include "platform/services/notifications.h"
#include "platform/stage/layout.h"
#include "platform/stage/letters.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "platform/widgets/text_field.h"
#include "platform/widgets/toggle.h"
#include "state/puntos.h"
#include "texts/lang.h"

static const Behaviour known("Options", Behaviour::Adds<Options>);

namespace {

/// What can be on or off: its toggle, the device's setting that keeps it, and what a change sets off.
struct Switch {
    const char *toggle, *setting;
    int SettingsState::*state;
    void (*changed)(bool on);
};
constexpr Switch switches[] = {
    {"switches/music", "music", &SettingsState::music,
     [](bool on) { on ? SoundFxs::ResumeMusic() : SoundFxs::DisableAllMusic(); }},
    {"switches/sfx", "sfx", &SettingsState::sfx, SoundFxs::TurnBeeBuzz},
    {"switches/notif", "noti", &SettingsState::shownoti,
     [](bool on) { on ? Notis::Renew() : Notifications::CancelAll(); }},
};

}  // namespace

void Options::Created() {
    confirmpanel = owner.Need<GameWindow>("confirmpanel");
    entrada = owner.Need<TextField>("confirmpanel/entrada");
    confirmpanel->closed = [this] { entrada->SetText(""); };
    const auto connect = [this](const char* button, auto handler) {
        owner.Need<Button>(button).pressed = [this, handler] { (this->*handler)(); };
    };
    connect("okbt", &Options::Okbutton);
    connect("account/logoutbt", &Options::LogOut);
    connect("account/resetbt", &Options::ResetPanelBT);
    connect("confirmpanel/confirm", &Options::ClickConfirmReset);
    connect("confirmpanel/cancel", &Options::CancelReset);
    for (const char* button : {"account/logoutbt", "account/resetbt"}) owner.Need(button).SetActive(!Puntos.guest);
    owner.Need("account/guest").SetActive(Puntos.guest);
    SoundFxs::TurnBeeBuzz(Puntos.sfx == 1);
    owner.Need<Image>("account/icon").Show(Puntos.guest ? "icon/guest" : "icon/account");
}

void Options::Enabled() {
    for (const Switch& row : switches) owner.Need<Toggle>(row.toggle).SetSilently(Puntos.*row.state == 1);
    owner.Need<Label>("account/player").SetText(Puntos.nickname);
}

void Options::Okbutton() {
    for (const Switch& row : switches) {
        const bool on = owner.Need<Toggle>(row.toggle).On();
        const bool before = std::exchange(Puntos.*row.state, on) == 1;
        Settings::Set(row.setting, on ? 1 : 0);
        if (on != before) row.changed(on);
    }
    SoundFxs::MenuClick();
    Menus::The()->ClickOptions();
    Alerts::ShowAlert(Lang.changessaved);
}

// --- The account ---

void Options::LogOut() {
    SoundFxs::MenuClick();
    LetLeave(false);
    SaveData::LogOut();
}

void Options::ResetPanelBT() {
    SoundFxs::MenuClick();
    if (Puntos.hasclan) return Alerts::ShowAlert(Lang.alreadyinclan);
    confirmpanel->Open();
}

Handler Options::ClickConfirmReset() {
    if (Puntos.hasclan) co_return;
    if (LowerCase(entrada->Text()) != "yes") co_return entrada->SetText("");
    const Press press;
    SoundFxs::MenuClick();
    LetLeave(false);
    const bool removed = co_await ColonyAccount::ResetProgress();
    if (removed) co_return;  // the game ends by itself
    LetLeave(true);
    Alerts::ShowAlert(Lang.netstatus);
}

void Options::CancelReset() { confirmpanel->Close(); }

/// Who leaves one way cannot set out on another meanwhile.
void Options::LetLeave(bool possible) {
    for (const char* button : {"account/logoutbt", "account/resetbt", "confirmpanel/cancel", "confirmpanel/confirm"}) {
        owner.Need<Button>(button).pressable = possible;
    }
}
