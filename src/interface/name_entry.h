#pragma once

#include <functional>
#include <string>

#include "persistence/names.h"
#include "platform/stage/component.h"

class Button;
class Label;
class TextField;

/// Where a player types a name: it is checked first, then it can be taken. What that means is up to the panel.
class NameEntry : public Component {
public:
    /// Checks whether a cleaned name is allowed and free; by default, a player's name.
    std::function<Answer<Names::Verdict>(std::string name)> check = Names::Check;
    /// Takes a name that has passed the check. If it is refused, the verdict's text is shown; without a text, the
    /// player can press the button again.
    std::function<Answer<Names::Verdict>(std::string name)> take;
    std::function<void()> taken;

    void Created() override;
    void Clear();

    /// The "Check" button.
    Handler Enternickname();
    /// The "Confirm" button.
    Handler ConfirmNickname();

private:
    void Edited(const std::string& name);
    void Tell(const Names::Verdict& verdict);

    Ref<TextField> entrada;
    Ref<Button> confirmnickbt;
    Ref<Label> nickinfo;
    std::string nickname;  ///< as it was checked last; empty once it was edited
    bool confirming = false;
};
