#include "colony/black_worker.h"
#include "interface/alerts.h"
#include "interface/resource_display.h"
#include "platform/picture/sprite.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/random.h"
#include "texts/lang.h"
#include "texts/map.h"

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

/// The zone at the nest entrance that takes waiting workers in.
class ChapuzaWorkerStuck : public Component {
public:
    void OverlapStay(const Touch& touch) override {
        if (touch.other.Tag() != "BlackWorker") return;
        if (BlackWorker* worker = touch.other.Above<BlackWorker>()) worker->ComesfromAnthillObj();
    }
};
const Behaviour stuck("ChapuzaWorkerStuck", Behaviour::Adds<ChapuzaWorkerStuck>);

/// What a chamber has just stored rises a little, and then flies to its number.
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

/// Switches its object off a while after it appeared: how short effects go back to their pools.
class Autodeactivate : public Component {
public:
    void Enabled() override {
        After(Delay(), [this] {
            if (owner.Name() == "pheroRaise") Alerts::ShowAlertWindow(Lang::redqueendefeated, 9, "icon/red_queen");
            owner.SetActive(false);
        });
    }

private:
    double Delay() const {
        if (owner.TagHas("plus")) return 1.5;
        if (owner.TagHas("Rip")) return 2;
        struct Row {
            const char* name;
            bool whole;
            double delay;
        };
        static constexpr Row rows[] = {{"bloodhoney", true, 1}, {"swallow", true, 1.7}, {"gemraise", true, 2},
                                       {"AoEDeath", false, 1},  {"AOEVine", true, 1},   {"shooting", false, 2},
                                       {"pheroRaise", true, 2}, {"heal", false, 3},     {"??", false, 3}};
        for (const Row& row : rows) {
            if (row.whole ? owner.Name() == row.name : owner.NameHas(row.name)) return row.delay;
        }
        return 0.1;
    }
};
const Behaviour autodeactivate("Autodeactivate", Behaviour::Adds<Autodeactivate>);

}  // namespace
