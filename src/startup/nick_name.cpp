/*
 * Plays a greeting in which a doctor speaks three lines, then lets the player type a name.
 * NickAnimator runs the greeting as a chain of routines and shows the name entry only at its end.
 * NickName gives that entry its callbacks; once a name is taken, firstimer decides which scene
 * opens.
 */
#include "startup/nick_name.h"

#include "interface/name_entry.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "platform/widgets/text_field.h"
#include "startup/speech.h"
#include "state/account.h"
#include "texts/lang.h"
#include "texts/startup.h"

namespace {

/// Dr. Quorril comes, introduces himself, and asks for the name.
class NickAnimator : public Component {
public:
    void Enabled() override { Start(Wait()); }

    // His lips move while he talks.
    void Frame() override {
        // The mouth changes eight times a second: at 0.30 s, 2.4 is cut to 2, which is even, so it
        // is open; at 0.40 s, 3 closes it.
        const bool open = talking && static_cast<int>(Clock::Game() * 8) % 2 == 0;
        owner.Need<Image>("speech/doc").Show(open ? "guide/glad" : "guide/calm");
    }

private:
    Routine Wait() {
        // The entry stays hidden until the last line is spoken, so no name can be entered in the
        // middle of the greeting.
        owner.Need("nickicons").SetActive(false);
        Widget& speech = owner.Need<Widget>("speech");
        speech.alpha = 0;
        co_await Seconds(1);
        speech.Fade(1, 1);
        co_await Seconds(1);
        co_await ShowText(Lang::n0);
        co_await Seconds(2);
        co_await ShowText(Lang::n1);
        co_await Seconds(2);
        co_await ShowText(Lang::n2);
        owner.Need("nickicons").SetActive(true);
        owner.Need<TextField>("nickicons/entrada").Edit();
    }

    Routine ShowText(Text frase) {
        constexpr double secondsPerLetter = 0.03;
        co_await Seconds(1);
        // Frame reads this flag, so the lips move while Speak adds letters and rest during the
        // pauses.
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
    auto& entry = owner.Need<NameEntry>("nickicons");
    entry.take = Names::TakeFirst;
    entry.taken = [this] {
        owner.SetActive(false);
        // A colony that had only lost its name is loaded now.
        Stage::OpenScene(Puntos.account.firstimer == 1 ? "LoadingScene" : "Scene01");
    };
}
