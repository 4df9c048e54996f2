#include "interface/alerts.h"

#include "homemap/move_player.h"
#include "interface/sound_fxs.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "state/dungeon.h"
#include "texts/lang.h"
#include "texts/limits.h"

static const Behaviour known("Alerts", Behaviour::Adds<Alerts>);

void Alerts::Created() {
    toast = owner.Need("toast");
    guide = owner.Need("guide");
    window = owner.Need("window");
    window->Need<Button>("ok").pressed = [this] { CloseWin(); };
}

// --- Toasts ---

void Alerts::ShowAlert(const std::string& message) {
    if (The()) The()->Say(message);
}

void Alerts::ShowAlertFull() {
    if (!The() || std::exchange(The()->showfull, true)) return;
    ShowAlert(Lang::armyfull);
}

/// Every toast stays for its full time. It only fades in if none was there before.
void Alerts::Say(const std::string& message, std::string_view icon) {
    toast->Need<Label>("text").SetText(message);
    toast->Need("about").SetActive(!icon.empty());
    toast->Need<Image>("about/icon").Show(icon);
    shown = toast->Active() ? toast->Get<Widget>()->alpha : 0;
    if (toast->Active()) return;
    toast->SetActive(true);
    Start(ShowToast());
}

/// In real time, since the player also presses buttons where the game's clock stands still. A long frame counts as a
/// short one: nothing could be read during it, nor behind an advert.
Routine Alerts::ShowToast() {
    constexpr float seconds = 4;  // it fades in during the first one and out during the last
    constexpr float longestFrame = 0.1f;
    const float low = toast->LocalPosition().y, aboveGuide = 122;
    for (; shown < seconds; shown += Clock::frozen ? 0 : std::min(Clock::RealFrame(), longestFrame)) {
        toast->SetLocalPosition({0, low + (guide->Active() ? aboveGuide : 0)});
        toast->Get<Widget>()->alpha = std::min({shown, 1.0f, seconds - shown});
        co_await NextFrame();
    }
    toast->SetLocalPosition({0, low});
    toast->SetActive(false);
}

// --- The window ---

void Alerts::ShowAlertWindow(Kind kind, const std::string& message, std::string_view icon, std::function<void()> read) {
    if (The()) The()->Add({kind, message, std::string(icon), std::move(read)});
}

static bool AmongEnemies() {
    const MovePlayer* ant = MovePlayer::The();
    return Puntos.dungeon.dungeon || (ant && ant->ArmyFights());
}

/// A message that is already waiting isn't added again.
void Alerts::Add(Message message) {
    if (!message.read && AmongEnemies()) return Say(message.text, message.icon);
    const auto same = [&](const Message& each) { return each.text == message.text && each.icon == message.icon; };
    if (std::ranges::any_of(messages, same)) return;
    messages.push_back(std::move(message));
    if (messages.size() == 1 && !Puntos.dungeon.dungeon) ShowMessage();
}

void Alerts::ShowWhatWaits() {
    if (!messages.empty()) ShowMessage();
}

void Alerts::CloseWin() {
    if (messages.empty()) return;
    const auto read = std::move(messages.front().read);
    messages.pop_front();
    messages.empty() ? window->SetActive(false) : ShowMessage();
    if (read) read();
}

void Alerts::ShowMessage() {
    constexpr float letters[] = {19.2f, 21.6f, 24};  // by Kind
    const Message& message = messages.front();
    window->Need<Widget>("").StandFor(message.icon + message.text);
    window->Need<Image>("icon").Show(message.icon);
    auto& label = window->Need<Label>("text");
    label.SetText(message.text);
    label.letters = letters[message.kind];
    window->SetActive(true);
    if (message.kind != Outcome) SoundFxs::Notice();
}
