#pragma once

#include "platform/stage/single.h"

/// The menus in a room: the way out, the chat, and the buttons that hide names and damage. It also sets the texts that
/// differ for the leader. A game master who only watches doesn't need the way out, having never entered the room.
class CoopMenus : public Single<CoopMenus> {
public:
    void Created() override;
    void Frame() override;

    void ConfirmReturn();
    void CloseChat();
    /// Shows or hides the names over all ants.
    void ClickHide();
    bool NamesShown() const { return names; }
    /// Shows or hides the damage bars in the list of players.
    void ClickHideDmgs();

private:
    void PrepareExit();

    bool names = true, damages = true;
};
