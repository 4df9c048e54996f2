#include "platform/services/device.h"
#include "platform/sound/sound.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "platform/stage/tween.h"
#include "platform/widgets/widget.h"
#include "startup/remote_config.h"
#include "state/account.h"
#include "state/settings.h"

namespace {

/// The emblem grows, a gleam passes over it, and the title follows: 4.3 seconds in all.
class LogoIntro : public Component {
public:
    void Started() override {
        Puntos.settings.sfx = Settings::Whole("sfx", 1);
        Puntos.account.customscreen = -1;
        RemoteConfig::ReadPub();  // the title opens with the season's picture if the answer is there by then
        Start(Show());
    }

private:
    Routine Show() {
        Object& logo = owner.Need("logo");
        Widget& shadow = owner.Need<Widget>("shadowpanel");
        shadow.Fade(0, 0.7f);
        Tweens::Scale(logo, {1, 1}, 1.6f).Curve(Ease::Out).RealTime();
        co_await RealSeconds(1.6);
        Tweens::MoveLocalX(owner.Need("gleam"), 1500, 2).Curve(Ease::In).RealTime();
        co_await RealSeconds(0.7);
        Sound::Play("logo");
        co_await RealSeconds(1.3);
        shadow.Fade(1, 0.7f);
        co_await RealSeconds(0.7);
        Stage::OpenScene("Intro");
    }
};
const Behaviour known("LogoIntro", Behaviour::Adds<LogoIntro>);

}  // namespace
