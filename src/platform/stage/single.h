#pragma once

#include "platform/stage/component.h"

/// A component of which a scene has one: others reach it by its class, `Menus::The()`.
/// Without one (a test, another scene) the answer is null.
template <class T>
class Single : public Component {
public:
    static T* The() { return static_cast<T*>(the.Get()); }

protected:
    Single() { the = this; }
    Single(const Single&) = delete;

private:
    inline static Ref<Single> the;
};
