#pragma once

#include "platform/stage/component.h"

class Data;
struct RoomMate;

/// One of the components that share the work in a room: ready check, presence, chat, fight. They belong to the same
/// object as the SharedRoom, which tells them what happens, in the order in which the layout names them.
class RoomPart : public Component {
public:
    /// The player has entered the room. From now on friends arrive, and this part may write unless the player only
    /// watches.
    virtual void Entered() {}
    /// A friend has arrived. So far only their name and ant are there.
    virtual void Came(RoomMate&) {}
    /// Called two seconds after a friend has arrived. `stat` is `Stat/$id`, which says what they bring.
    virtual void Dressed(RoomMate&, const Data& /*stat*/) {}
    /// Something about a friend has changed. `dyn` is all of `Dyn/$id`.
    virtual void Reported(RoomMate&, const Data& /*dyn*/) {}
    /// A friend has left. Right after this, the mate is deleted with all that it holds.
    virtual void Left(RoomMate&) {}
    /// A friend has arrived, or has left and their mate is deleted.
    virtual void PlayersChanged() {}
    /// The fight has begun, on this screen too.
    virtual void Began() {}
    /// The player leaves, or the result is shown. After this the part writes nothing and gets no more reports.
    virtual void Leaving() {}
};

/// A part that can be reached by its class: `ReadyCheck::The()`, null in a scene without one.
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
