#include "startup/nick_name.h"

#include "interface/press.h"
#include "interface/sound_fxs.h"
#include "persistence/names.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "platform/widgets/text_field.h"
#include "startup/speech.h"
#include "state/puntos.h"
#include "texts/lang.h"
#include "texts/typed.h"

namespace {

constexpr Colour wrong = Colour::Hex(0xc23c1e), right = Colour::Hex(0x3f7f2b);

/// Dr. Quorril comes, introduces himself, and asks for the name.
class NickAnimator : public Component {
public:
    void Enabled() override { Start(Wait()); }

    // His lips move while he talks.
    void Frame() override {
        const bool open = talking && static_cast<int>(Clock::Game() * 8) % 2 == 0;
        owner.Need<Image>("speech/doc").Show(open ? "guide/glad" : "guide/calm");
    }

private:
    Routine Wait() {
        owner.Need("nickicons").SetActive(false);
        Widget& doc = owner.Need<Widget>("speech/doc");
        doc.alpha = 0;
        co_await Seconds(1);
        doc.Fade(1, 1);
        co_await Seconds(1);
        co_await ShowText(Lang.n0);
        co_await Seconds(2);
        co_await ShowText(Lang.n1);
        co_await Seconds(2);
        co_await ShowText(Lang.n2);
        owner.Need("nickicons").SetActive(true);
    }

    Routine ShowText(Text frase) {
        constexpr double secondsPerLetter = 0.03;
        co_await Seconds(1);
        talking = true;
        co_await Speak(owner.Need<Label>("speech/text1"), frase, secondsPerLetter);
        talking = false;
    }

    bool talking = false;
};

const Behaviour animatorKnown("NickAnimator", Behaviour::Adds<NickAnimator>);
const Behaviour known("NickName", Behaviour::Adds<NickName>);

}  // namespace

void NickName::Created() {
    entrada = owner.Need<TextField>("nickicons/entrada");
    nickinfo = owner.Need<Label>("nickicons/nickinfo");
    confirmnickbt = owner.Need<Button>("nickicons/confirmnickbt");
    entrada->changed = [this](const std::string& typed) { entrada->SetText(CleanName(typed)); };
    owner.Need<Button>("nickicons/checkbt").pressed = [this] { Enternickname(); };
    confirmnickbt->pressed = [this] { ConfirmNickname(); };
}

void NickName::Tell(bool good, std::string_view text) {
    nickinfo->colour = good ? right : wrong;
    nickinfo->SetText(text);
    confirmnickbt->pressable = good;
}

Handler NickName::Enternickname() {
    SoundFxs::MenuClick();
    const std::string name = CleanName(entrada->Text());
    nickname = name;
    Tell(false, "");
    const Names::Verdict verdict = co_await Names::Check(name);
    if (name != nickname) co_return;  // another one was checked meanwhile
    Tell(verdict.good, verdict.text);
    if (verdict.text == Lang.forbiddenwords || verdict.text == Lang.nickinuse) entrada->SetText("");
}

Handler NickName::ConfirmNickname() {
    const Press press(confirming);
    if (!press) co_return;
    if (entrada->Text() != nickname) {
        entrada->SetText("");
        co_return Tell(false, Lang.nickinvalid);
    }
    SoundFxs::MenuClick2();
    const Names::Verdict verdict = co_await Names::TakeFirst(nickname);
    if (!verdict.good) co_return Tell(false, verdict.text);
    owner.SetActive(false);
    // A colony that had only lost its name is loaded now.
    Stage::OpenScene(Puntos.firstimer == 1 ? "LoadingScene" : "Scene01");
}
