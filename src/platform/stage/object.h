#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "platform/stage/component.h"
#include "platform/stage/ref.h"
#include "platform/stage/vec.h"

/// A thing on the stage: a name, a tag, a layer, a place, and components that make it behave.
///
/// It is *in the scene* when it and all its parents are active. Name, tag and layer may change during play, with
/// immediate effect. Across frames keep a `Ref<Object>`, never a pointer.
class Object final : public Living {
public:
    const std::string& Name() const { return name; }
    void SetName(std::string_view name);
    bool NameHas(std::string_view part) const { return name.find(part) != std::string::npos; }

    const std::string& Tag() const { return *tag; }
    void SetTag(std::string_view tag);
    bool TagHas(std::string_view part) const { return tag->find(part) != std::string::npos; }

    const std::string& Layer() const;
    int LayerNumber() const { return layer; }
    void SetLayer(std::string_view layer);

    /// The object's own flag, whatever its parents say.
    bool Active() const { return active; }
    bool InScene() const { return inScene; }
    /// Runs the Created (once) and Enabled, or the Disabled handlers of everything below it before it returns.
    void SetActive(bool active);
    /// Leaves the scene now and is deleted at the end of the frame, with everything that is still below it then:
    /// children that are detached before that live on.
    void Destroy();
    bool Destroyed() const { return destroyed || (parent && parent->Destroyed()); }
    /// Stays when the scene ends (only an object without a parent can).
    void KeepAcrossScenes() { kept = true; }

    // --- Place. Position and Turn are in world coordinates; the Local ones are relative to the parent. ---
    Vec2 Position() const { return parent ? parent->ToWorld(localPosition) : localPosition; }
    void SetPosition(Vec2 position) { localPosition = parent ? parent->ToLocal(position) : position; }
    float Turn() const { return parent ? parent->Turn() + localTurn : localTurn; }
    void SetTurn(float degrees) { localTurn = parent ? degrees - parent->Turn() : degrees; }
    /// Scales of parents and child multiplied.
    Vec2 Scale() const { return parent ? parent->Scale() * localScale : localScale; }
    Vec2 LocalPosition() const { return localPosition; }
    void SetLocalPosition(Vec2 position) { localPosition = position; }
    float LocalTurn() const { return localTurn; }
    void SetLocalTurn(float degrees) { localTurn = degrees; }
    Vec2 LocalScale() const { return localScale; }
    void SetLocalScale(Vec2 scale) { localScale = scale; }
    Vec2 ToWorld(Vec2 local) const;
    Vec2 ToLocal(Vec2 world) const;
    /// The way that the object faces.
    Vec2 Forward() const { return Turned({1, 0}, Turn()); }

    // --- Family ---
    Object* Parent() const { return parent; }
    /// `keepPlace` keeps place, turn and scale in the world; otherwise the local ones stay. Null makes it top-level.
    void Attach(Object* parent, bool keepPlace = true);
    void Detach(bool keepPlace = true) { Attach(nullptr, keepPlace); }
    /// One level, in order, inactive ones included.
    const std::vector<Object*>& Children() const { return children; }
    /// This one first, then everything below it, depth first in order, inactive ones included.
    std::vector<Object*> Everything();
    /// "HPBar/pbarMid", also while inactive; null when there is none.
    Object* Child(std::string_view path) const;
    /// Like Child, for an object that the layout must have: a missing one is noted and stops the loading scene with one
    /// message that lists all of them (see Stage::OpenScene); outside of loading it throws.
    Object& Need(std::string_view path) const;
    int SiblingIndex() const;
    void SetSiblingIndex(int index);
    Object& AddChild(std::string_view name);
    /// The names of its parents and its own, for messages: "hud/stocks/fungus".
    std::string Path() const;

    // --- Components ---
    template <class T, class... Arguments>
    T& Add(Arguments&&... arguments);
    /// The first component that is a T (or derived from it), or null.
    template <class T>
    T* Get() const;
    /// The same on this object, else on the nearest parent that has one.
    template <class T>
    T* Above() const;
    /// On this object, else on anything below it, inactive ones included.
    template <class T>
    T* Below() const;
    /// The component of a child; the layout must have both.
    template <class T>
    T& Need(std::string_view path) const;
    const std::vector<Component*>& Components() const { return components; }

    /// A copy of this object and everything below it; references among its parts point into the copy. The copy is
    /// top-level, with the place, turn, local scale and exact name of the original, and always inactive: place it, then
    /// SetActive(true). Routine handles in it still refer to the original's routines: copy templates, not objects that
    /// are in play.
    Object& CopyInactive() const;

    /// Numbers all objects in the order in which they were made; look-ups return them in this order.
    uint64_t Born() const { return born; }

private:
    friend class Stage;
    friend class Component;
    Object(std::string_view name);
    ~Object() override;

    static Object* adding;  // the owner of the component that is being constructed
    void Adopt(Component* component, const Component::Type& type);
    Object* CopyTree(std::unordered_map<const Living*, Living*>& copies) const;
    void CheckNeed(bool found, std::string_view path, const char* what) const;

    std::string name;
    const std::string* tag;
    int layer = 0;
    Object* parent = nullptr;
    std::vector<Object*> children;
    std::vector<Component*> components;
    Vec2 localPosition, localScale{1, 1};
    float localTurn = 0;
    uint64_t born;
    bool active = true, inScene = false, destroyed = false, kept = false;
};

template <class T, class... Arguments>
T& Object::Add(Arguments&&... arguments) {
    Object* before = std::exchange(adding, this);
    T* component;
    try {
        component = new T(std::forward<Arguments>(arguments)...);
    } catch (...) {
        adding = before;
        throw;
    }
    adding = before;
    Adopt(component, Component::TypeOf<T>());
    return *component;
}

template <class T>
T* Object::Get() const {
    for (Component* component : components) {
        if (T* found = dynamic_cast<T*>(component)) return found;
    }
    return nullptr;
}

template <class T>
T* Object::Above() const {
    for (const Object* object = this; object; object = object->parent) {
        if (T* found = object->Get<T>()) return found;
    }
    return nullptr;
}

template <class T>
T* Object::Below() const {
    if (T* found = Get<T>()) return found;
    for (const Object* child : children) {
        if (T* found = child->Below<T>()) return found;
    }
    return nullptr;
}

template <class T>
T& Object::Need(std::string_view path) const {
    Object& object = path.empty() ? const_cast<Object&>(*this) : Need(path);
    T* found = object.Get<T>();
    CheckNeed(found, path, typeid(T).name());
    return found ? *found : object.Add<T>();
}
