#include "interface/name_entry.h"

#include "interface/game_window.h"
#include "interface/press.h"
#include "interface/sound_fxs.h"
#include "platform/stage/layout.h"
#include "platform/stage/letters.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/label.h"
#include "platform/widgets/text_field.h"
#include "texts/lang.h"
#include "texts/names.h"
#include "texts/news.h"

static const Behaviour known("NameEntry", Behaviour::Adds<NameEntry>);

namespace {

constexpr Colour wrong = Colour::Hex(0xc23c1e), right = Colour::Hex(0x3f7f2b);
constexpr float patience = 10;  // seconds: checking a name takes up to three questions

}  // namespace

void NameEntry::Created() {
    entrada = owner.Need<TextField>("entrada");
    nickinfo = owner.Need<Label>("nickinfo");
    confirmnickbt = owner.Need<Button>("confirmnickbt");
    auto& checkbt = owner.Need<Button>("checkbt");
    checkbt.pressed = [this] { Enternickname(); };
    entrada->entered = [&checkbt] { checkbt.Press(); };
    entrada->changed = [this](const std::string& typed) { Edited(CleanName(typed)); };
    confirmnickbt->pressed = [this] { ConfirmNickname(); };
}

void NameEntry::Clear() {
    entrada->SetText("");
    Edited("");
}

// A verdict only counts for exactly the text that was checked.
void NameEntry::Edited(const std::string& name) {
    entrada->SetText(name);
    if (name == nickname && !name.empty()) return;
    nickname.clear();
    Tell({});
}

void NameEntry::Tell(const Names::Verdict& verdict) {
    if (verdict.text == Lang::forbiddenwords || verdict.text == Lang::nickinuse) Clear();
    nickinfo->colour = verdict.good ? right : wrong;
    nickinfo->SetText(verdict.text);
    confirmnickbt->pressable = verdict.good;
}

Handler NameEntry::Enternickname() {
    const Press press;
    SoundFxs::MenuClick();
    const std::string name = entrada->Text();
    nickname = name;
    Tell({});
    const auto answered = co_await Within(patience, check(name));
    if (name != nickname) co_return;  // it was edited meanwhile
    const Names::Verdict verdict = answered.value_or(Names::Verdict{false, Lang::netstatus});
    Tell(verdict);
    if (!verdict.good) entrada->Edit();  // so that the player can type another name
}

Handler NameEntry::ConfirmNickname() {
    const Press press(confirming);
    if (!press) co_return;
    SoundFxs::MenuClick2();
    const std::string name = nickname;
    const Answer<Names::Verdict> answer = take(name);
    const Ref<GameWindow> window = owner.Above<GameWindow>();
    if (window) window->Wait(true);  // the player might think that closing it takes the name back
    const auto soon = Within(patience, answer);
    co_await soon;
    if (window) window->Wait(false);
    const Names::Verdict verdict = co_await answer;
    if (verdict.good) {
        taken();
    } else if (verdict.text && name == nickname) {
        Tell(verdict);
    }
}
