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
#include "texts/lang.h"
#include "texts/limits.h"

static const Behaviour known("Alerts", Behaviour::Adds<Alerts>);

void Alerts::Created() {
    toast = owner.Need("toast");
    guide = owner.Need("guide");
    window.window = owner.Need("window");
    resWindow.window = owner.Need("reswindow");
    window.window->Need<Button>("ok").pressed = [this] { CloseWin(); };
    resWindow.window->Need<Button>("ok").pressed = [this] { CloseResWin(); };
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
    if (The()) The()->window.Add({message, std::string(icon), fontsize});
}

void Alerts::ShowAlertWindowResDep(const std::string& message, std::string_view icon) {
    if (The()) The()->resWindow.Add({message, std::string(icon)});
}

void Alerts::CloseWin() {
    if (window.GoOn()) return;
    MovePlayer* player = MovePlayer::The();
    if (player && player->Dead()) player->Reborn();
    if (std::exchange(Puntos.map.aphidsconquered, false)) AphidFarmHandler::The()->TriggerConvoy();
}

void Alerts::CloseResWin() {
    Menus::UpdateResources();
    resWindow.GoOn();
}

void Alerts::Window::Add(Message message) {
    if (std::ranges::count(messages, message)) return;
    messages.push_back(std::move(message));
    if (messages.size() == 1) Show();
}

bool Alerts::Window::GoOn() {
    if (!messages.empty()) messages.pop_front();
    messages.empty() ? window->SetActive(false) : Show();
    return !messages.empty();
}

void Alerts::Window::Show() {
    constexpr int achieved = 10;  // 8 is guidance, 9 is news
    const auto& [text, icon, fontsize] = messages.front();
    window->Need<Image>("icon").Show(icon);
    auto& label = window->Need<Label>("text");
    label.SetText(text);
    if (fontsize > 0) label.letters = static_cast<float>(fontsize) * 2.4f;
    window->SetActive(true);
    if (fontsize < achieved) SoundFxs::Notice();  // what is achieved, or ends, has been heard already
}
