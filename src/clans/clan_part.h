#pragma once

#include "platform/stage/component.h"

/// A part of the clan that also works while its windows are closed: the chat, incoming gifts, perks that run out. These
/// parts belong to the same object as ClanMirror, which calls them in the order in which the scene names them.
class ClanPart : public Component {
public:
    /// The clan has loaded. Its members follow in one of the next frames, everything else within about five seconds.
    virtual void Entered() {}
    /// Something in ClanMirror has changed.
    virtual void Changed() {}
    /// The player has no clan: called when the map opens without one, and when the player is no longer in one.
    virtual void Alone() {}
};

/// A page or panel of the clan's windows. `Show` fills it in when it becomes visible, and again in each frame in which
/// something in ClanMirror has changed.
class ClanPage : public Component {
public:
    void Enabled() override;
    void Frame() override;

protected:
    virtual void Show() = 0;

private:
    int seen = 0;
};
