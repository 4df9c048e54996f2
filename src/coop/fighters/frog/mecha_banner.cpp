#include "coop/fighters/frog/mecha_banner.h"

#include "platform/sound/sound.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/tween.h"
#include "platform/widgets/image.h"

static const Behaviour known("MechaBanner", Behaviour::Adds<MechaBanner>);

/// It slows down in the middle, where it is read.
void MechaBanner::ShowMechaCue(Mecha mecha) {
    constexpr float outside = 1600, comes = 237, reads = -30, goes = -3000, each = 0.8f;  // points, real seconds
    if (!The()) return;
    Object& banner = The()->owner;
    banner.Get<Image>()->Show("room/frog_banner" + std::to_string(mecha));
    banner.SetLocalPosition({outside, banner.LocalPosition().y});
    banner.SetActive(true);
    Sound::Play("banner");
    const auto leave = [&banner] {
        Sound::Play("banner");
        Tweens::MoveLocalX(banner, goes, each).Curve(Ease::In).RealTime().Then([&banner] { banner.SetActive(false); });
    };
    const auto slow = [&banner, leave] { Tweens::MoveLocalX(banner, reads, each).RealTime().Then(leave); };
    Tweens::MoveLocalX(banner, comes, each).Curve(Ease::Out).RealTime().Then(slow);
}
