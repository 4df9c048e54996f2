#include "events/christmas_crab.h"

#include "army/army.h"
#include "coop/lobby/lobby.h"
#include "events/seasonal_events.h"
#include "interface/alerts.h"
#include "interface/game_window.h"
#include "interface/sound_fxs.h"
#include "persistence/outbox.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "state/events.h"
#include "state/feasts.h"
#include "texts/common.h"
#include "texts/feasts.h"
#include "texts/lang.h"
#include "texts/limits.h"

static const Behaviour known("ChristmasCrab", Behaviour::Adds<ChristmasCrab>);

namespace {

constexpr int species = 23;

bool AllAreHere() { return Puntos.events.totalxcrabs >= ChristmasCrab::maxtotal; }

/// Whether the player has earned a crab. With enough wins but no token, the player is told so.
bool IsEarned() {
    if (Puntos.events.xcrabbar < ChristmasCrab::xprogress) return false;
    if (Puntos.events.crabtokens > 0 && !AllAreHere()) return true;
    Alerts::ShowAlert(Lang::nocrabtokens);
    return false;
}

void PayForOne() {
    Puntos.events.xcrabbar = 0;
    ++Puntos.events.totalxcrabs;
    --Puntos.events.crabtokens;
    Outbox::Save(Writer::EventOthers);
}

}  // namespace

void ChristmasCrab::Started() {
    if (Puntos.events.evento != Feast::christmas) return;
    Object& feast = owner.Parent()->Need("eventpanel");
    Object& panel = feast.Need("cooppanel");
    window = panel.Need<GameWindow>("");
    window->opened = [this] { UpdateXcrabInfo(); };
    panel.Need<Button>("crab/addcrabbt").pressed = [this] { AddXCrab(); };
    auto& card = feast.Need<Button>("coopbt");
    card.pressed = [this] { ClickCoop(); };
    SeasonalEvents::The()->ShowOwnButton(card);
}

void ChristmasCrab::CountAttraction() {
    if (Puntos.events.evento != Feast::christmas || Puntos.events.crabtokens + Puntos.events.totalxcrabs >= maxtotal)
        return;
    if (++Puntos.events.tokenbar < tokenprogress) return;
    Puntos.events.tokenbar = 0;
    ++Puntos.events.crabtokens;
}

bool ChristmasCrab::WantsWins() { return !AllAreHere() && Puntos.events.xcrabbar < xprogress; }

void ChristmasCrab::ClickCoop() {
    SoundFxs::MenuClick();
    if (AllAreHere()) return Alerts::ShowAlert(Lang::maxrewards);
    if (!Lobby::The()->Busy()) window->Open();
}

void ChristmasCrab::UpdateXcrabInfo() {
    const Object& crab = window->owner.Need("crab");
    const struct {
        const char* name;
        int has, most;
    } bars[] = {{"tokenbar", Puntos.events.tokenbar, tokenprogress}, {"xcrabbar", Puntos.events.xcrabbar, xprogress}};
    for (const auto& [name, has, most] : bars) {
        crab.Need<Image>(name).fill = AllAreHere() ? 1 : static_cast<float>(has) / static_cast<float>(most);
        crab.Need<Label>(Join({name, "/text"})).SetText(AllAreHere() ? std::string(Lang::max) : Join({has, "/", most}));
    }
    crab.Need<Label>("tokens").SetText(std::to_string(Puntos.events.crabtokens));
    crab.Need<Label>("total").SetText(Join({Puntos.events.totalxcrabs, "/", maxtotal}));
    crab.Need<Button>("addcrabbt").pressable = !AllAreHere() && Puntos.events.xcrabbar >= xprogress;
    window->owner.Need<Label>("tip").SetText(Fill(Lang::xcrabtip, {{"$am", tokenprogress}, {"$num", maxtotal}}));
}

Handler ChristmasCrab::AddXCrab() {
    SoundFxs::MenuClick();
    const Answer<bool> joined = Army::Welcome({.type = species}, IsEarned, PayForOne);
    co_await joined;
    UpdateXcrabInfo();
}
