/*
 * Changes values over time, a little in each frame. Each kind of tween wraps its interpolation in
 * a step function, and Begin puts that into the one list `tweens` under a new id. Run then
 * advances the entries and calls each step with the eased progress. The Tween that a caller gets
 * holds only the id, so its settings look the entry up again and do nothing once it has ended.
 * Ending and cancelling only mark an entry; Run removes the marked ones after its loop.
 */
#include "platform/stage/tween.h"

#include <cstring>

#include "platform/stage/clock.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"

namespace {

struct Change {
    unsigned long id;
    Ref<Living> target;
    const char* property;
    float seconds;
    std::function<void(float)> step;  // gets the progress, after easing
    std::function<void()> done;
    Ease ease = Ease::Linear;
    float delay = 0, spent = 0;
    bool realTime = false;
    bool cancelled = false;
};

// Held by pointer, so that an entry keeps its address when a step or `done` begins another tween
// and the list grows during Run.
std::vector<std::unique_ptr<Change>> tweens;
unsigned long lastId = 0;

Change* Find(unsigned long id) {
    for (const auto& tween : tweens) {
        if (tween->id == id && !tween->cancelled) return tween.get();
    }
    return nullptr;
}

float Curved(Ease ease, float t) {
    constexpr float overshoot = 1.70158f;
    switch (ease) {
        case Ease::Linear:
            return t;
        case Ease::In:
            return t * t;
        case Ease::Out:
            return t * (2 - t);
        case Ease::InOut:
            return t < 0.5f ? 2 * t * t : 1 - 2 * (1 - t) * (1 - t);
        case Ease::Back:
            // Starts at 0, passes 1 and comes back to it: t = 0.5 gives 1 - 0.338 + 0.425, about
            // 1.09.
            return 1 + (overshoot + 1) * (t - 1) * (t - 1) * (t - 1) + overshoot * (t - 1) * (t - 1);
        // Reaches 1 halfway and ends at 0, so the value is back at its start when `done` is
        // called.
        case Ease::PingPong:
            return t < 0.5f ? 2 * t : 2 - 2 * t;
    }
    return t;
}

unsigned long Begin(Living& target, const char* property, float seconds, std::function<void(float)> step) {
    for (const auto& tween : tweens) {
        // Names are compared by content. Move and MoveLocal share "position" and so replace each
        // other. The old entry is only marked, since Run may be going through the list.
        if (tween->target == &target && !std::strcmp(tween->property, property)) tween->cancelled = true;
    }
    // The name is kept as a pointer and must outlive the tween, as a literal does.
    tweens.push_back(std::make_unique<Change>(Change{++lastId, target, property, seconds, std::move(step), {}}));
    return lastId;
}

void LogError(const Living* target) {
    if (const auto* component = dynamic_cast<const Component*>(target)) return Stage::LogError(*component, "a tween");
    const auto* object = dynamic_cast<const Object*>(target);
    LogHandlerError(object ? "\"" + object->Path() + "\", a tween" : "a tween");
}

// True when it has ended.
bool Advance(Change& tween) {
    if (tween.cancelled || !tween.target) return true;
    tween.spent += tween.realTime ? Clock::RealFrame() : Clock::Frame();
    const float spent = tween.spent - tween.delay;
    if (spent < 0) return false;
    // A duration of 0 ends in the first step without dividing by it. With a delay of 0.5 and a
    // duration of 2, 1.5 seconds spent give a share of 0.5.
    const float share = tween.seconds > 0 ? std::min(spent / tween.seconds, 1.0f) : 1;
    tween.step(Curved(tween.ease, share));
    if (share < 1) return false;
    // Asked again, because the step itself may have cancelled the tween or deleted its target.
    if (tween.done && !tween.cancelled && tween.target) tween.done();
    return true;
}

}  // namespace

Tween& Tween::Curve(Ease ease) {
    if (Change* tween = Find(id)) tween->ease = ease;
    return *this;
}
Tween& Tween::Delay(float seconds) {
    if (Change* tween = Find(id)) tween->delay = seconds;
    return *this;
}
Tween& Tween::RealTime() {
    if (Change* tween = Find(id)) tween->realTime = true;
    return *this;
}
Tween& Tween::Then(std::function<void()> done) {
    if (Change* tween = Find(id)) tween->done = std::move(done);
    return *this;
}

namespace {
// Objects move from where they are when the tween is made, even if it is delayed.
template <class Set>
unsigned long BeginPlace(Object& target, const char* property, float seconds, Vec2 from, Vec2 to, Set set) {
    return Begin(target, property, seconds, [&target, from, to, set](float share) {
        (target.*set)(share == 1 ? to : from + (to - from) * share);
    });
}
}  // namespace

Tween Tweens::Move(Object& target, Vec2 to, float seconds) {
    Tween tween;
    tween.id = BeginPlace(target, "position", seconds, target.Position(), to, &Object::SetPosition);
    return tween;
}

Tween Tweens::MoveLocal(Object& target, Vec2 to, float seconds) {
    Tween tween;
    tween.id = BeginPlace(target, "position", seconds, target.LocalPosition(), to, &Object::SetLocalPosition);
    return tween;
}

Tween Tweens::MoveLocalX(Object& target, float to, float seconds) {
    return Value(target, "x", target.LocalPosition().x, to, seconds, [&target](float x) {
        // Takes the other coordinate afresh in each step, so that tweens of "x" and "y" can run
        // side by side.
        target.SetLocalPosition({x, target.LocalPosition().y});
    });
}

Tween Tweens::MoveLocalY(Object& target, float to, float seconds) {
    return Value(target, "y", target.LocalPosition().y, to, seconds, [&target](float y) {
        target.SetLocalPosition({target.LocalPosition().x, y});
    });
}

Tween Tweens::TurnTo(Object& target, float degrees, float seconds) {
    const float from = target.Turn();
    // The end may lie outside a single turn: from 350 to 10 degrees the way is 20, so it runs from
    // 350 to 370.
    return Value(target, "turn", from, from + TurnBetween(from, degrees), seconds,
                 [&target](float turn) { target.SetTurn(turn); });
}

Tween Tweens::Scale(Object& target, Vec2 to, float seconds) {
    Tween tween;
    tween.id = BeginPlace(target, "scale", seconds, target.LocalScale(), to, &Object::SetLocalScale);
    return tween;
}

Tween Tweens::Value(Living& target, const char* property, float from, float to, float seconds,
                    std::function<void(float)> step) {
    Tween tween;
    tween.id = Begin(target, property, seconds, [from, to, step = std::move(step)](float share) {
        step(share == 1 ? to : from + (to - from) * share);
    });
    return tween;
}

void Tweens::CancelAll(const Living& target) {
    for (const auto& tween : tweens) {
        if (tween->target == &target) tween->cancelled = true;
    }
}

void Tweens::Run() {
    // The amount is taken beforehand: tweens begun by a step or `done` wait for the next frame.
    for (size_t i = 0, amount = tweens.size(); i < amount; ++i) {
        Change& tween = *tweens[i];
        // Stays true if Advance throws, so a failing tween is logged once and then dropped.
        bool ended = true;
        try {
            ended = Advance(tween);
        } catch (...) {
            LogError(tween.target.Get());
        }
        if (ended) tween.cancelled = true;
    }
    std::erase_if(tweens, [](const auto& tween) { return tween->cancelled; });
}

void Tweens::Clear() { tweens.clear(); }
