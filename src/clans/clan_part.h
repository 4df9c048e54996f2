#pragma once

#include "platform/stage/component.h"

/// What goes on in a clan whether its windows are open or not: the chat, gifts that arrive, perks that run out. It sits
/// beside ClanMirror, which tells all of them what happens, in the order in which the scene names them.
class ClanPart : public Component {
public:
    /// The clan has loaded. Its members come in one of the next frames, all else within five seconds.
    virtual void Entered() {}
    /// Something in the mirror is no longer as it was.
    virtual void Changed() {}
    /// The player has no clan: when the map opens without one, and when it is over with the last one.
    virtual void Alone() {}
};

/// A page or panel of the clan's windows. It is written when it comes into sight, and then once in each frame in which
/// something in the mirror has changed.
class ClanPage : public Component {
public:
    void Enabled() override;
    void Frame() override;

protected:
    virtual void Show() = 0;

private:
    int seen = 0;
};
