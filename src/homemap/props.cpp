#include "colony/black_worker.h"
#include "interface/resource_display.h"
#include "platform/picture/sprite.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"

namespace {

/// A ball that somebody seems to push to and fro between its children "t1" and "t2".
class RollingBall : public Component {
public:
    float speed = 1.2f;

    void Created() override {
        pos1 = owner.Need("t1").Position();
        pos2 = owner.Need("t2").Position();
    }
    void Frame() override {
        const Vec2 from = owner.Position(), target = bounce ? pos2 : pos1;
        owner.SetPosition(StepToward(from, target, speed * Clock::Frame()));
        owner.SetTurn(owner.Turn() - (owner.Position().x - from.x) * degreesPerRadian);
        if (owner.Position() == pos1) {
            bounce = true;
        } else if (owner.Position() == pos2) {
            bounce = false;
        }
    }

private:
    Vec2 pos1, pos2;
    bool bounce = false;
};
const Behaviour ball("RollingBall", Behaviour::Adds<RollingBall>);

/// A piece of comb that turns, one way or the other each time it appears.
class CombSpin : public Component {
public:
    void Enabled() override { rot = Random::Whole(0, 2) ? -45.0f : 45.0f; }
    void Frame() override { owner.SetTurn(owner.Turn() + rot * Clock::Frame()); }

private:
    float rot = 45;
};
const Behaviour comb("CombSpin", Behaviour::Adds<CombSpin>);

/// The zone at the nest's entrance: workers that are held up there on their way in are let in after a while.
class WorkersEntrance : public Component {
public:
    void OverlapStay(const Touch& touch) override {
        if (touch.other.Tag() != "BlackWorker") return;
        if (BlackWorker* worker = touch.other.Above<BlackWorker>()) worker->HeldUpAtEntrance();
    }
};
const Behaviour entrance("WorkersEntrance", Behaviour::Adds<WorkersEntrance>);

/// The icon of something that a chamber has just stored: it rises a little and then flies to its number in the display.
class PlusSign : public Component {
public:
    void Enabled() override {
        Sprite& sprite = *owner.Get<Sprite>();
        sprite.visible = true;
        owner.SetLocalScale({0.5f, 0.5f});
        After(0.3, [&sprite] { sprite.visible = !ResourceDisplay::Fly(sprite.owner.Position(), sprite.Shown()); });
    }
    void Frame() override { owner.SetPosition(owner.Position() + Vec2{0, 0.6f * Clock::Frame()}); }
};
const Behaviour plus("PlusSign", Behaviour::Adds<PlusSign>);

/// Switches its object off some seconds after it has appeared, as its layout says: `lasts="1.5"`. This is how signs and
/// short effects return to their pools.
class PassingSight : public Component {
public:
    float seconds = 0;

    void Enabled() override {
        After(seconds, [this] { owner.SetActive(false); });
    }
};
const bool taught = [] {
    Layout::TeachAttribute("lasts", [](const Layout::Element& element) {
        element.object.Add<PassingSight>().seconds = element.Number("lasts");
    });
    return true;
}();

}  // namespace
