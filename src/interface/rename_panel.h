#pragma once

#include "platform/stage/component.h"

class GameWindow;
class NameEntry;

/// The gem shop sells another name.
class RenamePanel : public Component {
public:
    void Created() override;

    void OpenNickPanel();
    void CancelNickPanel();

private:
    Ref<GameWindow> nickpanel;
    Ref<NameEntry> entry;
};
