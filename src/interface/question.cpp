#include "interface/question.h"

#include "interface/game_window.h"
#include "interface/press.h"
#include "interface/sound_fxs.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/label.h"
#include "platform/widgets/toggle.h"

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
    if (confirming) return false;
    over.Give(false);  // an earlier question that is still open is answered with no
    over = {};
    asked = std::move(question);
    owner.Need<Widget>("").StandFor(std::to_string(++questions));
    owner.Need<Label>("text").SetText(asked.text);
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
    if (confirming) co_return;
    SoundFxs::MenuClick();
    const Answer<bool> carried = CarryOut();
    const bool done = co_await carried;
    if (!done && window->IsOpen()) co_return;
    const Answer<bool> answer = over;
    over = {};
    window->Close();
    answer.Give(done);
}

Answer<bool> Question::CarryOut() {
    const Press press(confirming);
    const Answer<bool> confirmed = asked.confirm();
    Wait(true);
    const std::optional<bool> soon = co_await Within(patience, confirmed);
    Wait(false);
    if (!soon) window->Close();
    const bool done = co_await confirmed;
    co_return done;
}

void Question::Wait(bool waits) {
    window->Wait(waits);
    owner.Need<Button>("cancel").pressable = !waits;
}

void Question::Closed() {
    if (!confirming) over.Give(false);
}
