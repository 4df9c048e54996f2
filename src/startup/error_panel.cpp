/*
 * Shows what went wrong and offers another try, and also serves as the brake for a loading scene.
 * `Read`, `Stop` and `CheckNet` share the flag `stopped`: the first failure sets it and chooses
 * the message, and later ones wait silently. Nothing here clears the flag, so after a stop `again`
 * has to lead to a fresh panel, for example by opening the scene anew.
 */
#include "startup/error_panel.h"

#include "interface/sound_fxs.h"
#include "platform/services/device.h"
#include "platform/services/services.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/label.h"
#include "texts/lang.h"
#include "texts/news.h"
#include "texts/startup.h"

static const Behaviour known("ErrorPanel", Behaviour::Adds<ErrorPanel>);

/// For when the player's own world doesn't answer because its disk is full. The message's first line is the title, the
/// rest is the text.
static std::pair<std::string_view, std::string_view> DiskFull() {
    const std::string_view text = Lang::diskfull;
    const size_t end = text.find('\n');
    return {text.substr(0, end - 1), text.substr(end + 1)};
}

void ErrorPanel::Created() {
    owner.Need<Button>("retry").pressed = [this] { RetryBT(); };
}

void ErrorPanel::OfferGuest(std::function<void()> enter) {
    auto& guest = owner.Need<Button>("guestbt");
    auto& retry = owner.Need<Button>("retry");
    guest.owner.SetActive(true);
    guest.pressed = std::move(enter);
    // Mirrors the guest's button: if that one is at x = 120, this one moves to -120 and keeps its
    // own height.
    retry.owner.SetLocalPosition({-guest.owner.LocalPosition().x, retry.owner.LocalPosition().y});
}

void ErrorPanel::Show(int netcode) {
    const std::string title = Join({Lang::errorcode, " # ", netcode});
    if (netcode) return Open(title, Lang::faildata, Lang::ifpersists);
    // A full disk is only considered for code 0; an error with a code of its own keeps its number.
    if (Services::DiskFull()) return ShowNetError();
    Open(title, Lang::failnetwork, "");
}

void ErrorPanel::ShowNetError() {
    if (!Services::DiskFull()) return Open(std::string(Lang::netstatus), Lang::failnetwork, "");
    const auto [title, text] = DiskFull();
    Open(std::string(title), text, "");
}

void ErrorPanel::Open(const std::string& title, std::string_view first, std::string_view second) {
    owner.Need<Label>("nettitle").SetText(title);
    owner.Need<Label>("nettx1").SetText(first);
    owner.Need<Label>("nettx2").SetText(second);
    owner.SetActive(true);
}

Handler ErrorPanel::RetryBT() {
    SoundFxs::MenuClick();
    owner.SetActive(false);
    co_await AfterRealSeconds(1);
    if (again) again();
}

// --- Loading ---

Answer<bool> ErrorPanel::IsConnected() {
    if (!Device::NetworkReachable()) co_return false;
    co_return co_await Services::Reachable();
}

Handler ErrorPanel::Stop(int netcode) {
    // The flag is set before the wait below, so a second failure during the connection check can't
    // open another message.
    if (!std::exchange(stopped, true)) {
        const bool connected = co_await IsConnected();
        Show(connected ? netcode : 0);
    }
    co_await Handler();  // which is never answered
}

Answer<Data> ErrorPanel::Read(DataNode node, int netcode) {
    const std::optional<Reading> reading = co_await Within(patience, node.Read());
    // `stopped` is tested after the wait, so an answer that comes in once another step has failed
    // isn't used. `Stop` never returns, which is why the next line may rely on a reading.
    if (stopped || !reading || !*reading) co_await Stop(netcode);
    co_return reading->value;
}

// Waits two seconds before the first check and between later ones. It passes 0, so the message is
// about the connection even if that has come back by the time `Stop` asks again.
Routine ErrorPanel::CheckNet() {
    // GCC 12 loses a wait that stands in the condition of a loop.
    for (bool connected = true; connected; connected = co_await IsConnected()) co_await RealSeconds(2);
    Stop(0);
}
