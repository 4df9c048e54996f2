/*
 * Brings objects into the scene and out of it, calls their components' handlers and drives each
 * frame. An object that should be in the scene is first listed with its active children, then its
 * components get Created, Enabled and, before the next round of per-frame handlers, Started.
 * Destroyed objects stay in memory until Sweep, near the end of the frame, so pointers to them
 * hold while handlers run. A scene change comes last and builds the new scene inside a Building,
 * which lets its objects enter together.
 */
#include "platform/stage/stage.h"

#include <stdexcept>

#include <spdlog/spdlog.h>

#include "platform/stage/clock.h"
#include "platform/stage/pool.h"
#include "platform/stage/stage_lists.h"
#include "platform/stage/tween.h"

Stage::Hooks Stage::hooks;

namespace {

// Components that have one of the per-frame handlers. A removed one leaves a gap, so that the others keep their places
// while the list is walked.
struct HandlerList {
    std::vector<Component*> components;
    bool gaps = false;
};
// In the order PhysicsStep, Frame, LateFrame. The same index selects the bit in `handles` and the
// entry in a component's `places`: handles of 5 (bits 0 and 2) means the first and the last list.
HandlerList lists[3];

std::map<std::string, std::function<void()>, std::less<>> scenes;
// An empty `next` means that no change is asked for.
std::string scene, next;
std::vector<std::string> faults;
bool loading = false;

// Counts the Building objects that exist, as they may be nested. Meanwhile `asleep` collects what
// would have entered.
int building = 0;
std::vector<Ref<Object>> asleep;
std::vector<Ref<Component>> toStart;

double unspentPhysics = 0;
bool quitting = false, quitHeld = false;
bool hasFocus = true;

void Call(const std::function<void()>& hook) {
    if (hook) hook();
}

bool StandsStill() { return !hasFocus && Stage::hooks.needsFocus && Stage::hooks.needsFocus(); }

template <class Each>
void ForEachInScene(const char* handler, Each each) {
    // Walks a snapshot, since handlers may change the scene; an object that has left it by its
    // turn is skipped. Whether a component is switched on makes no difference here.
    for (Object* object : Stage::InScene()) {
        if (!object->InScene()) continue;
        for (size_t i = 0; i < object->Components().size(); ++i) {
            Component& component = *object->Components()[i];
            Stage::Guard(component, handler, [&] { each(component); });
        }
    }
}

}  // namespace

// --- Objects enter and leave ---

Object& Stage::Add(std::string_view name) {
    Object* object = new Object(name);
    StageLists::AddTop(*object);
    Settle(*object);
    return *object;
}

void Stage::Settle(Object& object) {
    // An active object under a parent outside the scene stays out; it enters with the parent.
    const bool shouldBe = object.active && (!object.parent || object.parent->inScene);
    if (shouldBe == object.inScene) return;
    if (!shouldBe) return Leave(object);
    // Only entering is put off while building; leaving takes effect at once.
    if (building) return asleep.push_back(object);
    std::vector<Object*> entering;
    Enter(object, entering);
    Waken(entering);
}

void Stage::Enter(Object& object, std::vector<Object*>& entered) {
    object.inScene = true;
    StageLists::Insert(object);
    entered.push_back(&object);
    for (Object* child : object.children) {
        if (child->active && !child->inScene) Enter(*child, entered);
    }
}

void Stage::Waken(const std::vector<Object*>& entered) {
    // Each pass covers the whole group, so every Created comes before the first Enabled. Sizes and
    // inScene are read anew, since a handler may add components or take an object out.
    const auto each = [&](auto call) {
        for (Object* object : entered) {
            for (size_t i = 0; object->inScene && i < object->components.size(); ++i) call(*object->components[i]);
        }
    };
    each([](Component& component) {
        if (!std::exchange(component.created, true)) Guard(component, "Created", [&] { component.Created(); });
    });
    // A scene with faults will not open, so its components are neither enabled nor queued for
    // Started.
    if (loading && !faults.empty()) return;
    each([](Component& component) {
        if (std::exchange(component.enabled, true)) return;
        if (component.switchedOn) ListHandlers(component, true);
        // One that leaves and returns before its Started is queued twice; StartPending calls it
        // only once.
        if (!component.started) toStart.push_back(component);
        Guard(component, "Enabled", [&] { component.Enabled(); });
    });
}

void Stage::Leave(Object& object) {
    // Cleared and unlisted first, so that look-ups made by the handlers below no longer find the
    // object. If one of them brings it back, the loops stop, and components not reached yet simply
    // remain enabled.
    object.inScene = false;
    StageLists::Remove(object);
    // A handler, or a variable that a stopped routine destroys, may bring the object back or detach its children.
    for (size_t i = 0; !object.inScene && i < object.components.size(); ++i) {
        Component& component = *object.components[i];
        component.StopRoutines();  // Created may have started some
        if (object.inScene || !std::exchange(component.enabled, false)) continue;
        ListHandlers(component, false);
        Guard(component, "Disabled", [&] { component.Disabled(); });
    }
    // A copy, since handlers may detach children while this walks.
    const std::vector<Object*> below = object.children;
    for (Object* child : below) {
        if (!object.inScene && child->parent == &object && child->inScene) Leave(*child);
    }
}

void Stage::ListHandlers(Component& component, bool on) {
    for (int i = 0; i < 3; ++i) {
        int& place = component.places[i];
        auto& components = lists[i].components;
        // A place of -1 means not listed, so listing or unlisting twice changes nothing.
        if (on && place < 0 && component.type->handles & 1 << i) {
            place = static_cast<int>(components.size());
            components.push_back(&component);
        } else if (!on && place >= 0) {
            components[static_cast<size_t>(place)] = nullptr;
            lists[i].gaps = true;
            place = -1;
        }
    }
}

void Stage::CallHandlers(int which, void (Component::*handler)()) {
    static constexpr const char* names[] = {"PhysicsStep", "Frame", "LateFrame"};
    // Nothing gets a per-frame handler before its Started has been called.
    StartPending();
    auto& [components, gaps] = lists[which];
    const size_t amount = components.size();  // components added meanwhile wait for the next call
    for (size_t i = 0; i < amount; ++i) {
        if (Component* component = components[i]) Guard(*component, names[which], [&] { (component->*handler)(); });
    }
    // Gaps are closed only after the walk; earlier, the shift would make it skip components. [A,
    // null, C] becomes [A, C], and C's place goes from 2 to 1.
    if (!std::exchange(gaps, false)) return;
    std::erase(components, nullptr);
    for (size_t i = 0; i < components.size(); ++i) components[i]->places[which] = static_cast<int>(i);
}

void Stage::StartPending() {
    // Started may bring in further components, so this repeats until none are left.
    while (!toStart.empty()) {
        for (const auto& component : std::exchange(toStart, {})) {
            // One that is disabled by now is dropped with `started` still false; Waken queues it
            // again when it is next enabled.
            if (!component || !component->enabled || std::exchange(component->started, true)) continue;
            Guard(*component, "Started", [&] { component->Started(); });
        }
    }
}

// No handler of the game runs while objects are deleted: it would find some of them half deleted.
void Stage::Sweep() {
    // Taking the list empties it: what is buried during this sweep waits for the next one.
    const auto destroyed = StageLists::TakeBuried();
    if (destroyed.empty()) return;
    Call(hooks.partings);
    // Waiting handlers are destroyed in a round of their own, while all the objects they may refer
    // to still exist.
    for (const auto& root : destroyed) {
        if (!root) continue;
        for (Object* object : root->Everything()) {
            for (Component* component : object->components) component->DropHandlers();
        }
    }
    for (const auto& object : destroyed) {
        // It may have been deleted along with another object of this list; its Ref is then null.
        if (!object) continue;
        if (object->parent) {
            std::erase(object->parent->children, object.Get());
        } else {
            StageLists::RemoveTop(*object);
        }
        delete object.Get();
    }
}

void Stage::DestroyAll(bool keptToo) {
    {
        Building nobodyWakes;  // objects that Disabled handlers still add are destroyed in the second round
        for (int round = 0; round < 2; ++round) {
            // TopLevel returns a copy, so Destroy may change the list during the walk.
            for (Object* object : TopLevel()) {
                if (keptToo || !object->kept) object->Destroy();
            }
        }
    }
    Sweep();
}

Stage::Building::Building() { ++building; }

Stage::Building::~Building() noexcept(false) {
    // Only the end of the outermost one lets objects enter.
    if (--building > 0) return;
    std::vector<Object*> entered;
    for (const auto& object : std::exchange(asleep, {})) {
        // By now it may be deleted, switched off, or already brought in by its parent. If a child
        // comes before its parent in this list, it is passed over here, and the parent's Enter
        // brings it in.
        if (!object || object->inScene || !object->active) continue;
        if (!object->parent || object->parent->inScene) Enter(*object, entered);
    }
    Waken(entered);
}

// --- Look-ups ---

std::vector<Object*> Stage::WithTag(std::string_view tag) { return StageLists::WithTag(tag); }
int Stage::CountTag(std::string_view tag) { return static_cast<int>(StageLists::WithTag(tag).size()); }
std::vector<Object*> Stage::InScene() { return StageLists::InScene(); }
std::vector<Object*> Stage::TopLevel() { return StageLists::Top(); }

Object* Stage::FirstWithTag(std::string_view tag) {
    // Reads the list in place; only WithTag pays for a copy.
    const auto& all = StageLists::WithTag(tag);
    return all.empty() ? nullptr : all.front();
}

Object* Stage::Find(std::string_view name) {
    for (Object* object : StageLists::InScene()) {
        if (object->Name() == name) return object;
    }
    return nullptr;
}

Object* Stage::FindAlsoInactive(std::string_view name) {
    if (Object* found = Find(name)) return found;
    for (Object* top : StageLists::Top()) {
        for (Object* object : top->Everything()) {
            // Destroyed objects remain in the tree until Sweep, so they have to be left out here.
            if (object->Name() == name && !object->Destroyed()) return object;
        }
    }
    return nullptr;
}

// --- Scenes ---

void Stage::TeachScene(std::string_view name, std::function<void()> build) {
    scenes.insert_or_assign(std::string(name), std::move(build));
}

// Only notes the name: the last call before the change wins, and an unknown name throws in
// ChangeScene.
void Stage::OpenScene(std::string_view name) { next = name; }
const std::string& Stage::Scene() { return scene; }

void Stage::Missing(std::string what) {
    // Outside of loading the error ends the caller at once. While loading, faults are gathered, so
    // that one message can name them all.
    if (!loading) throw std::runtime_error("missing: " + what);
    faults.push_back(std::move(what));
}

void Stage::ChangeScene() {
    // Taken out first, so that a failed change is not tried again in the next frame. An unknown
    // name throws while the old scene is still whole.
    const std::string name = std::exchange(next, {});
    const auto found = scenes.find(name);
    if (found == scenes.end()) throw std::runtime_error("There is no scene \"" + name + "\".");
    DestroyAll(false);
    Call(hooks.sceneEnded);
    scene = name;
    loading = true;
    faults.clear();
    {
        // Its end calls the Created handlers while `loading` is still set, so what they find
        // missing is gathered too.
        Building all;
        found->second();
    }
    loading = false;
    // With faults, the old scene is already gone, and the new objects were Created but not
    // Enabled.
    if (faults.empty()) return;
    std::string message = "The scene \"" + name + "\" cannot open:";
    for (const std::string& fault : faults) message += "\n  " + fault;
    throw std::runtime_error(message);
}

// --- The frame ---

void Stage::RunFrame(double realSeconds) {
    Clock::Advance(realSeconds, StandsStill());
    Call(hooks.answers);
    Routines::RunRealTimers();
    // Needed here too, for what the answers brought in: if the scene stands still, CallHandlers
    // does not run.
    StartPending();
    Call(hooks.input);
    if (!StandsStill()) RunObjects();
    Call(hooks.draw);
    Call(hooks.endOfFrame);
    Sweep();
    if (!next.empty() && !Clock::frozen) ChangeScene();  // whoever watches an advert sees its end, and is paid
}

void Stage::RunObjects() {
    unspentPhysics += Clock::Frame();
    // With a step of 0.02, a frame of 0.05 runs two steps and keeps 0.01; the next has 0.06 and
    // runs three. The margin of 1e-6 keeps that third step from slipping a frame through rounding.
    while (unspentPhysics > Clock::physicsStep - 1e-6) {
        unspentPhysics -= Clock::physicsStep;
        CallHandlers(0, &Component::PhysicsStep);
        Call(hooks.physicsStep);
    }
    CallHandlers(1, &Component::Frame);
    Routines::RunDue();
    Tweens::Run();
    Call(hooks.afterTweens);
    CallHandlers(2, &Component::LateFrame);
}

void Stage::TellFocus(bool gained) {
    hasFocus = gained;
    ForEachInScene(gained ? "FocusGained" : "FocusLost",
                   [&](Component& component) { gained ? component.FocusGained() : component.FocusLost(); });
}

void Stage::AskToQuit() {
    // A hold counts only for the question being asked, so an earlier one is forgotten. All
    // components are asked, even after one has held.
    quitHeld = false;
    ForEachInScene("QuitAsked", [](Component& component) { component.QuitAsked(); });
    if (!quitHeld) Quit();
}

void Stage::HoldQuit() { quitHeld = true; }
void Stage::Quit() { quitting = true; }
bool Stage::Quitting() { return quitting; }

void Stage::Clear() {
    Pool::Clear();
    Tweens::Clear();
    // Disabled handlers run in here and may start routines or ask for a scene, so the state is
    // reset only afterwards. Taught scenes and hooks are kept.
    DestroyAll(true);
    Routines::Clear();
    scene.clear();
    next.clear();
    asleep.clear();
    toStart.clear();
    unspentPhysics = 0;
    building = 0;
    loading = quitting = quitHeld = false;
    hasFocus = true;
}

// --- Errors ---

void Stage::LogError(const Component& component, const char* handler) {
    LogHandlerError("\"" + component.owner.Path() + "\", " + component.TypeName() + "::" + handler);
}

std::function<void(const std::string& error)> heardError;

void LogHandlerError(std::string_view where) {
    std::string error(where);
    try {
        // Throws the current exception again to learn its type, so this may only be called from
        // within a catch block.
        throw;
    } catch (const std::exception& what) {
        error += std::string(": ") + what.what();
    } catch (...) {
        error += ": an unknown error";
    }
    spdlog::error("{}", error);
    if (heardError) heardError(error);
}
