#pragma once

#include <string>

#include "platform/stage/component.h"

class Button;
class Label;
class TextField;

/// The panel on which a player without a name chooses one.
class NickName : public Component {
public:
    void Created() override;

    /// The "Check" button.
    Handler Enternickname();
    /// The "Confirm" button: the name is taken, and the game begins.
    Handler ConfirmNickname();

private:
    void Tell(bool good, std::string_view text);

    Ref<TextField> entrada;
    Ref<Button> confirmnickbt;
    Ref<Label> nickinfo;
    std::string nickname;  ///< as it was checked last
    bool confirming = false;
};
