#pragma once

#include "platform/stage/single.h"

/// What can be pressed in a room beside the fight: the way out, the chat, and the names that can be hidden. It also
/// writes what differs between the leader and the others. Whoever only watches has no way out: he was never in.
class CoopMenus : public Single<CoopMenus> {
public:
    void Created() override;
    void Frame() override;

    void ConfirmReturn();
    void CloseChat();
    /// The names over all ants, at once.
    void ClickHide();
    bool NamesShown() const { return names; }
    /// The bars in the list of players.
    void ClickHideDmgs();

private:
    void PrepareExit();

    bool names = true, damages = true;
};
