/*
 * Leads the player from the title into the loading scene, or straight to the map as a guest.
 * `Created` ties the buttons to their actions; `Started` then lets two waits race to show the
 * start button. A press repeats the last way of signing in or opens the panel with all the ways,
 * and a failed attempt comes back to the start button with a message. The flag `entering` is
 * shared by sign-in and guest, so that only one of them goes ahead.
 */
#include "startup/entrance.h"

#include "interface/press.h"
#include "interface/sound_fxs.h"
#include "persistence/restored_world.h"
#include "platform/services/device.h"
#include "platform/services/services.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "platform/widgets/button.h"
#include "platform/widgets/label.h"
#include "startup/error_panel.h"
#include "startup/load_puntos.h"
#include "startup/remote_config.h"
#include "startup/sign_in.h"
#include "startup/title_scene.h"
#include "state/account.h"
#include "texts/lang.h"
#include "texts/startup.h"

static const Behaviour known("Entrance", Behaviour::Adds<Entrance>);

namespace {

constexpr struct {
    Provider provider;
    const char* button;
} ways[] = {{Provider::Google, "google"}, {Provider::Facebook, "facebook"}, {Provider::Apple, "apple"}};

/// Lets the button open a web page. The setting can replace the page's address.
void OpensPage(Button& button, const char* setting, const char* address) {
    // The setting is read at the press, so a value that arrives after the button was set up still
    // counts. Only the two pointers are captured: pass literals or other texts that outlive the
    // button.
    button.pressed = [setting, address] { Device::OpenInBrowser(Settings::Text(setting, address)); };
}

}  // namespace

void Entrance::Created() {
    startbt = owner.Need("startbt");
    loginpanel = owner.Need("loginpanel");
    netwpanel = owner.Need<ErrorPanel>("netwpanel");
    // Trying again goes through the start button itself, so it takes the same path as a press by
    // the player, including the choice between the last provider and the panel.
    netwpanel->again = [this] { startbt->Get<Button>()->Press(); };
    netwpanel->OfferGuest([this] { GuestBT(); });
    startbt->Need<Button>("").pressed = [this] { PressStart(); };
    loginpanel->Need<Button>("ways/guestbt").pressed = [this] { GuestBT(); };
    for (const auto& way : ways) {
        auto& button = loginpanel->Need<Button>(std::string("ways/") + way.button);
        button.owner.SetActive(SignIn::Offers(way.provider));
        button.pressed = [this, provider = way.provider] { SignInWith(provider, false); };
    }
    owner.Need<Button>("restoredpanel/ok").pressed = [this] {
        owner.Need("restoredpanel").SetActive(false);
        PressStart();
    };
    OpensPage(owner.Need<Button>("tosbt"), "tospage", "https://burrowick.example/terms");
    OpensPage(owner.Need<Button>("pbadbt"), "pbadpage", "https://burrowick.example/more");
}

void Entrance::Started() {
    owner.Need("restoredpanel").SetActive(RestoredWorld::MustBeTold());
    // Neither call is waited for. If the configuration takes six seconds, the start button appears
    // after four, and the season's title follows at six.
    Open();
    Start(StartAnyway());
}

Handler Entrance::Open() {
    const RemoteConfig::Pub pub = co_await RemoteConfig::ReadPub();
    if (pub.known) owner.Get<TitleScene>()->ShowSeason();
    owner.Need("pbadbt").SetActive(pub.pbad);
    LetStart();
}

Routine Entrance::StartAnyway() {
    co_await RealSeconds(4);
    LetStart();
}

void Entrance::LetStart() {
    // Both `Open` and `StartAnyway` end here, and only the first gets through. Otherwise the later
    // one would show the start button again while the ways to sign in may already be open.
    if (std::exchange(opened, true)) return;
    owner.Need("asking").SetActive(false);
    startbt->SetActive(true);
}

Handler Entrance::PressStart() {
    const Press press;
    SoundFxs::MenuClick();
    // No connection is checked on this branch, since the sign-in reports by its outcome that it is
    // offline.
    if (const std::optional<Provider> last = SignIn::LastProvider()) {
        SignInWith(*last, true);
        co_return;
    }
    const bool connected = co_await Services::Reachable();
    if (!connected) co_return ShowNetError();
    startbt->SetActive(false);
    loginpanel->SetActive(true);
}

Handler Entrance::SignInWith(Provider provider, bool quietly) {
    const Press press(entering);
    if (!press) co_return;
    SoundFxs::MenuClick2();
    const SignIn::Outcome outcome = co_await SignIn::With(provider, quietly);
    if (outcome.how == SignIn::Outcome::Entered) co_return Stage::OpenScene("LoadingScene");
    if (outcome.how == SignIn::Outcome::Offline) co_return ShowNetError();
    ShowStart(outcome.error);
}

void Entrance::GuestBT() {
    // Nothing here takes the flag back, because the scene is about to change.
    if (std::exchange(entering, true)) return;
    SoundFxs::MenuClick2();
    Puntos.account.guest = true;
    Puntos.account.nickname = Lang::guest;
    // A guest skips the loading scene, which would otherwise generate these two lists.
    LoadPuntos::GenerateUpgrades();
    LoadPuntos::GenerateQuests();
    Stage::OpenScene("Scene01");
}

void Entrance::ShowNetError() {
    // Clears the message of an earlier attempt and brings back the start button, which the panel's
    // retry presses.
    ShowStart("");
    netwpanel->ShowNetError();
}

void Entrance::ShowStart(const std::string& error) {
    loginpanel->SetActive(false);
    startbt->SetActive(true);
    owner.Need<Label>("errortx").SetText(error);
}
