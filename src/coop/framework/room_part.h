#pragma once

#include "platform/stage/component.h"

class Data;
struct RoomMate;

/// One of those who share the work in a room: ready check, presence, chat, fight. It sits beside the SharedRoom, which
/// tells all of them what happens, in the order in which the layout names them.
class RoomPart : public Component {
public:
    /// The player is in: from now on it may write, unless he only watches, and friends come.
    virtual void Entered() {}
    /// A friend is there, as a name and an ant.
    virtual void Came(RoomMate&) {}
    /// What he brings is known: `Stat/$id`. Two seconds after he came.
    virtual void Dressed(RoomMate&, const Data& /*stat*/) {}
    /// Something about him has changed: all of `Dyn/$id`.
    virtual void Reported(RoomMate&, const Data& /*dyn*/) {}
    /// He has gone. What the mate holds goes by itself, right after this.
    virtual void Left(RoomMate&) {}
    /// He is there, or has gone with all that he held.
    virtual void PlayersChanged() {}
    /// The fight has begun, on this screen too.
    virtual void Began() {}
    /// The player leaves, or reads the result: nothing is written after this, and nobody is heard.
    virtual void Leaving() {}
};

/// The same, reached by its class: `ReadyCheck::The()`. Null in a scene without one.
template <class T>
class OnlyPart : public RoomPart {
public:
    static T* The() { return static_cast<T*>(the.Get()); }

protected:
    OnlyPart() { the = this; }
    OnlyPart(const OnlyPart&) = delete;

private:
    inline static Ref<OnlyPart> the;
};
