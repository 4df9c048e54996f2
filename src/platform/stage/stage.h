#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/stage/object.h"

/// Holds all objects, changes scenes and runs the frames.
///
/// A frame: input; physics steps, each followed by its contacts; Frame handlers; due routines; tweens; LateFrame
/// handlers; drawing. Answers from outside arrive before all of it.
///
/// While the window has no focus, a scene may stand still: then its objects only get answers and window events.
class Stage {
public:
    static Object& Add(std::string_view name);

    // --- Look-ups: only objects in the scene ---
    /// By exact tag, in order of creation, as a snapshot that stays valid while the caller retags and destroys.
    static std::vector<Object*> WithTag(std::string_view tag);
    static Object* FirstWithTag(std::string_view tag);
    static int CountTag(std::string_view tag);
    static Object* Find(std::string_view name);
    /// Also one that is switched off: for scenery that comes and goes. Walks the whole stage.
    static Object* FindAlsoInactive(std::string_view name);
    template <class T>
    static T* First() {
        for (Object* object : InScene()) {
            if (T* found = object->Get<T>()) return found;
        }
        return nullptr;
    }
    /// All objects in the scene, in order of creation.
    static std::vector<Object*> InScene();
    /// Top-level objects, inactive ones included.
    static std::vector<Object*> TopLevel();

    // --- Scenes ---
    /// Registers how a scene is built. `build` adds its objects; afterwards they enter the scene together.
    static void TeachScene(std::string_view name, std::function<void()> build);
    /// Ends the scene and opens another at the end of this frame. A scene with anything missing (see Object::Need, and
    /// `Missing`) does not open: one error lists all of it.
    static void OpenScene(std::string_view name);
    static const std::string& Scene();
    /// Notes a fault of the scene that is loading.
    static void Missing(std::string what);

    /// While one exists, new objects do not enter the scene. When it ends, all are Created, then all Enabled.
    struct Building {
        Building();
        ~Building() noexcept(false);
    };

    // --- The frame, driven by the main loop ---
    /// What physics, input and drawing do at their place in the frame.
    struct Hooks {
        std::function<void()> input;
        std::function<void()> physicsStep;  ///< one step, then its contacts
        std::function<void()> afterTweens;  ///< between tweens and LateFrame: animations choose their pictures
        std::function<void()> draw;
        std::function<void()> answers;     ///< what came from outside since the last frame
        std::function<void()> endOfFrame;  ///< what the frame sends out
        std::function<void()> partings;    ///< before destroyed objects are deleted: ends their contacts
        std::function<void()> sceneEnded;  ///< its objects are deleted, the next one's are not made yet
        std::function<bool()> needsFocus;  ///< whether the scene stands still without the window's focus
    };
    static Hooks hooks;
    static void RunFrame(double realSeconds);
    static void TellFocus(bool gained);
    /// Asks all handlers, then quits unless one held it.
    static void AskToQuit();
    static void HoldQuit();
    static void Quit();
    static bool Quitting();

    /// Destroys everything, as at the start of the process.
    static void Clear();

    /// Calls a handler of a component; an error is logged with both their names and goes no further.
    template <class Call>
    static void Guard(const Component& component, const char* handler, Call&& call) {
        try {
            call();
        } catch (...) {
            LogError(component, handler);
        }
    }
    static void LogError(const Component& component, const char* handler);

private:
    friend class Object;
    friend class Component;
    /// Brings an object into the scene or out of it, as its flags say.
    static void Settle(Object& object);
    static void Enter(Object& object, std::vector<Object*>& entered);
    /// Created and Enabled, for those that have not had them yet.
    static void Waken(const std::vector<Object*>& entered);
    static void Leave(Object& object);
    static void ListHandlers(Component& component, bool on);
    static void CallHandlers(int which, void (Component::*handler)());
    static void StartPending();
    static void RunObjects();
    static void Sweep();
    static void DestroyAll(bool keptToo);
    static void ChangeScene();
};
