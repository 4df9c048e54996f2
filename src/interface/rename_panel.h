#pragma once

#include "platform/stage/component.h"

class GameWindow;
class NameEntry;

/// Lets the player buy another name in the gem shop.
class RenamePanel : public Component {
public:
    void Created() override;

    void OpenNickPanel();
    void CancelNickPanel();

private:
    Ref<GameWindow> nickpanel;
    Ref<NameEntry> entry;
};
