#include "interface/question.h"

#include "interface/alerts.h"
#include "interface/game_window.h"
#include "interface/press.h"
#include "interface/sound_fxs.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/label.h"
#include "platform/widgets/toggle.h"
#include "texts/interface.h"

static const Behaviour known("Question", Behaviour::Adds<Question>);

/// Seconds. If the server takes longer to answer, the panel closes, and what was confirmed goes on without it.
constexpr float patience = 8;

void Question::Created() {
    window = owner.Need<GameWindow>("");
    window->closed = [this] { Closed(); };
    owner.Need<Button>("confirm").pressed = [this] { Confirm(); };
    owner.Need<Button>("cancel").pressed = [this] {
        SoundFxs::MenuClick();
        window->Close();
    };
}

void Question::Frame() { owner.Need<Label>("warning").SetText(asked.warning ? asked.warning() : ""); }

Answer<bool> Question::Ask(Asked question) {
    const auto same = confirmed.find(question.text);
    if (waits || (same != confirmed.end() && !same->second.Ready())) {
        Alerts::ShowAlert(Lang::loading);
        return false;
    }
    over.Give(false);  // an earlier question that is still open is answered with no
    over = {};
    asked = std::move(question);
    owner.Need<Widget>("").StandFor(std::to_string(++questions));
    owner.Need<Label>("text").SetText(asked.text);
    if (asked.furnish) asked.furnish();
    Frame();
    owner.Need("several").SetActive(!asked.several.empty());
    owner.Need<Label>("several/label").SetText(asked.several);
    owner.Need<Toggle>("several/toggle").SetSilently(false);
    Object& price = owner.Need("confirm/price");
    price.SetActive(asked.gems > 0);
    price.Need<Label>("gems").SetText(std::to_string(asked.gems));
    auto& label = owner.Need<Label>("confirm/label");
    const float room = owner.Need<Button>("confirm").size.x - 28, taken = asked.gems > 0 ? 92 : 0;
    label.size.x = room - taken;
    label.owner.SetLocalPosition({-taken / 2, label.owner.LocalPosition().y});
    owner.Need<GameWindow>("").Open();
    return over;
}

bool Question::Several() const {
    const Object& several = owner.Need("several");
    return several.Active() && several.Need<Toggle>("toggle").On();
}

Handler Question::Confirm() {
    SoundFxs::MenuClick();
    const Press press;
    const GameWindow::Opening opening(*window);
    const Answer<bool> answer = std::exchange(over, {});  // from now on, closing the panel doesn't mean no
    const auto confirm = asked.confirm;                   // the panel may ask something else before this has ended
    Wait(true);
    const Answer<bool> ended = confirm();
    confirmed[asked.text] = ended;
    const std::optional<bool> soon = co_await Within(patience, ended);
    if (opening.Lasts()) Wait(false);
    if (!soon) opening.Close();
    const bool done = co_await ended;
    if (!done && opening.Lasts()) {
        over = answer;
        co_return;
    }
    opening.Close();
    answer.Give(done);
}

void Question::Wait(bool now) {
    waits = now;
    window->Wait(now);
    owner.Need<Button>("cancel").pressable = !now;
}

void Question::Closed() {
    Wait(false);
    over.Give(false);
}
