#include "interface/alerts.h"

#include "garden/aphid_farm.h"
#include "homemap/move_player.h"
#include "interface/menus.h"
#include "interface/sound_fxs.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "state/home_map.h"
#include "texts/common.h"
#include "texts/lang.h"

static const Behaviour known("Alerts", Behaviour::Adds<Alerts>);

namespace {

/// A window that is already open keeps its message.
bool Open(Object& window, const std::string& message, std::string_view icon) {
    if (window.Active()) return false;
    window.Need<Image>("icon").Show(icon);
    window.Need<Label>("text").SetText(message);
    window.SetActive(true);
    return true;
}

}  // namespace

void Alerts::Created() {
    toast = owner.Need("toast");
    guide = owner.Need("guide");
    window = owner.Need("window");
    resWindow = owner.Need("reswindow");
    window->Need<Button>("ok").pressed = [this] { CloseWin(); };
    resWindow->Need<Button>("ok").pressed = [this] { CloseResWin(); };
}

// --- Toasts ---

void Alerts::ShowAlert(const std::string& message) {
    if (The()) The()->Say(message);
}

void Alerts::ShowAlertFull() {
    if (!The() || std::exchange(The()->showfull, true)) return;
    ShowAlert(Lang::armyfull);
}

/// It stays its full time; only the first one has to fade in.
void Alerts::Say(const std::string& message) {
    toast->Need<Label>("text").SetText(message);
    shown = toast->Active() ? toast->Get<Widget>()->alpha : 0;
    if (toast->Active()) return;
    toast->SetActive(true);
    Start(ShowToast());
}

Routine Alerts::ShowToast() {
    constexpr float seconds = 4;  // the first and the last of them it fades
    const float low = toast->LocalPosition().y, aboveGuide = 122;
    for (; shown < seconds; shown += Clock::Frame()) {
        toast->SetLocalPosition({0, low + (guide->Active() ? aboveGuide : 0)});
        toast->Get<Widget>()->alpha = std::min({shown, 1.0f, seconds - shown});
        co_await NextFrame();
    }
    toast->SetLocalPosition({0, low});
    toast->SetActive(false);
}

// --- Windows ---

void Alerts::ShowAlertWindow(const std::string& message, int fontsize, std::string_view icon) {
    if (!The() || !Open(*The()->window, message, icon)) return;
    // 8 for guidance, 9 for news, 10 for what has been achieved.
    The()->window->Need<Label>("text").letters = static_cast<float>(fontsize) * 2.4f;
    if (fontsize < 10) SoundFxs::Blim();  // what is achieved, or ends, has been heard already
}

void Alerts::ShowAlertWindowResDep(const std::string& message, std::string_view icon) {
    if (The() && Open(*The()->resWindow, message, icon)) SoundFxs::Blim();
}

void Alerts::CloseWin() {
    MovePlayer* player = MovePlayer::The();
    if (player && player->Dead()) player->Reborn();
    if (std::exchange(Puntos.map.aphidsconquered, false)) AphidFarmHandler::The()->TriggerConvoy();
    window->SetActive(false);
}

void Alerts::CloseResWin() {
    Menus::UpdateResources();
    resWindow->SetActive(false);
}
