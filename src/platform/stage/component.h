#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <typeindex>

#include "platform/stage/answer.h"
#include "platform/stage/ref.h"
#include "platform/stage/routine.h"
#include "platform/stage/vec.h"

class Collider;
class Object;

/// A contact of two colliders, seen from one side.
struct Touch {
    Object& other;  ///< the object that carries the other collider, which may be a hit box under a unit
    Collider& otherCollider;
    Collider& collider;  ///< the one on this side
};

/// A behaviour of an object. Derive from it, override the handlers you need, `Add` it to an object.
///
/// An error in a handler ends that handler and is logged with the object's name.
/// Operations of a component may be called before any handler ran: its object may never have been active.
class Component : public Living, public HandlerHome {
public:
    /// The object that it belongs to; already valid in the constructor.
    Object& owner;

    /// Once, when the object first comes into the scene; for all objects of a scene before any is Started.
    /// The place to look up other objects by path.
    virtual void Created() {}
    /// At every activation, inside the call that activates.
    virtual void Enabled() {}
    /// Once, before any handler of a frame: the code that made the object has placed it by now.
    virtual void Started() {}
    /// Before every physics step.
    virtual void PhysicsStep() {}
    virtual void Frame() {}
    /// After routines and tweens: cameras, and pictures chosen after the animation.
    virtual void LateFrame() {}
    virtual void Disabled() {}

    /// Both colliders are solid.
    virtual void ContactBegin(const Touch&) {}
    /// Every physics step while they touch, also at rest.
    virtual void ContactStay(const Touch&) {}
    virtual void ContactEnd(const Touch&) {}
    /// At least one collider is a trigger.
    virtual void OverlapBegin(const Touch&) {}
    virtual void OverlapStay(const Touch&) {}
    virtual void OverlapEnd(const Touch&) {}

    virtual void FocusLost() {}
    virtual void FocusGained() {}
    /// The player closes the window. The game quits unless somebody calls `Stage::HoldQuit`.
    virtual void QuitAsked() {}

    /// Runs a routine up to its first wait, at once. It ends by itself, when stopped, or when the object is no longer
    /// in the scene. On an object that is not in the scene nothing starts.
    RoutineHandle Start(Routine routine) { return Routines::Start(*this, std::move(routine)); }
    /// Stops all routines of this component. One that calls this itself runs on to its next wait and no further.
    void StopRoutines() { Routines::StopAll(*this); }
    /// Calls `then` after game seconds, under the rules of a routine.
    RoutineHandle After(double seconds, std::function<void()> then);

    /// Off: no PhysicsStep, Frame and LateFrame. Contacts and routines go on.
    void SetSwitchedOn(bool on);
    bool SwitchedOn() const { return switchedOn; }

    const char* TypeName() const;
    void LogError() const override;

protected:
    Component();
    Component(const Component& other);
    Component& operator=(const Component&) = delete;

private:
    friend class Object;
    friend class Stage;
    friend class Routines;

    enum Handles : uint8_t { HandlesStep = 1, HandlesFrame = 2, HandlesLate = 4 };
    struct Type {
        std::type_index index;
        uint8_t handles;
        Component* (*copy)(const Component&);
    };
    template <class T>
    static const Type& TypeOf();

    const Type* type = nullptr;
    int places[3] = {-1, -1, -1};  // in the stage's lists of per-frame handlers
    int routines = 0;
    bool created = false, started = false, enabled = false, switchedOn = true;
};

template <class T>
const Component::Type& Component::TypeOf() {
    // Only components that override a per-frame handler are called each frame.
    constexpr auto overrides = []<class M>(M, auto base) { return !std::is_same_v<M, decltype(base)>; };
    static const Type type = {
        typeid(T),
        static_cast<uint8_t>((overrides(&T::PhysicsStep, &Component::PhysicsStep) ? HandlesStep : 0) |
                             (overrides(&T::Frame, &Component::Frame) ? HandlesFrame : 0) |
                             (overrides(&T::LateFrame, &Component::LateFrame) ? HandlesLate : 0)),
        [](const Component& original) -> Component* {
            if constexpr (std::is_copy_constructible_v<T>) {
                return new T(static_cast<const T&>(original));
            } else {
                return new T();
            }
        }};
    return type;
}
