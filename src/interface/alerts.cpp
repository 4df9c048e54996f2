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

// By the code that callers give.
// clang-format off
constexpr const char* windowIcons[] = {
    "",
    /* 1 */ "icon/fungus", "icon/leaf", "icon/seed", "icon/chamber_queen", "icon/chamber_leaf", "icon/chamber_seed",
            "icon/chamber_fungus", "icon/grave", "icon/spider", "icon/mantis",
    /* 11 */ "icon/red_queen", "icon/chamber_nursery", "icon/chamber_parts", "icon/chamber_creatures", "icon/beetle",
            "icon/bombardier", "icon/chamber_honeydew", "icon/aphid", "icon/scorpion", "icon/rbeetle",
    /* 21 */ "icon/dragon", "icon/ghost", "icon/pumpkin", "icon/resin", "icon/chamber_resin", "icon/strawberry",
            "icon/hornet", "icon/cane", "icon/jewel", "icon/flang",
    /* 31 */ "icon/cake", "icon/easter_egg", "icon/butter", "icon/festive", "icon/birthday_cake", "icon/cent",
            "icon/cbutter", "icon/vine", "icon/pennant", "icon/crab",
    /* 41 */ "icon/xbeetle", "icon/pink", "icon/orchid", "icon/emp", "icon/emerald", "icon/pineapple", "icon/skull",
            "icon/xmoth", "icon/skimmer", "icon/chamber_water",
    /* 51 */ "icon/chaufer", "icon/manticore", "icon/trilo", "icon/lugu", "icon/frog", "icon/xcrab", "icon/antler",
            "icon/junc", "icon/flowerm", "icon/cyanide",
    /* 61 */ "icon/offline",
};
constexpr const char* depletedIcons[] = {
    "",
    /* 1 */ "icon/fungus", "icon/leaf", "icon/seed", "icon/pumpkin", "icon/resin", "icon/strawberry", "icon/cane",
            "icon/cake", "icon/parts", "icon/easter_egg",
    /* 11 */ "icon/birthday_cake", "icon/pineapple",
};
// clang-format on

/// A window that is already open keeps its message.
bool Open(Object& window, const std::string& message, std::span<const char* const> icons, int icon) {
    if (window.Active()) return false;
    // An unknown code leaves the picture of the last message.
    const bool listed = icon > 0 && icon < static_cast<int>(icons.size());
    if (listed) window.Need<Image>("icon").Show(icons[static_cast<size_t>(icon)]);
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

void Alerts::ShowAlertWindow(const std::string& message, int fontsize, int icon) {
    if (!The() || !Open(*The()->window, message, windowIcons, icon)) return;
    // 8 for guidance, 9 for news, 10 for what has been achieved.
    The()->window->Need<Label>("text").letters = static_cast<float>(fontsize) * 2.4f;
    if (fontsize < 10) SoundFxs::Blim();  // what is achieved, or ends, has been heard already
}

void Alerts::ShowAlertWindowResDep(const std::string& message, int icon) {
    if (The() && Open(*The()->resWindow, message, depletedIcons, icon)) SoundFxs::Blim();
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
