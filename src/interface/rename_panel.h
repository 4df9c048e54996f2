#pragma once

#include "platform/stage/component.h"

class NameEntry;

/// The gem shop sells another name.
class RenamePanel : public Component {
public:
    void Created() override;
    void Disabled() override;

    void OpenNickPanel();
    void CancelNickPanel();

private:
    Ref<Object> nickpanel;
    Ref<NameEntry> entry;
};
