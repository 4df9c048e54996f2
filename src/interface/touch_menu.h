#pragma once

#include <string>
#include <string_view>

#include "platform/stage/single.h"

/// What the player's ant can do with the thing it touches: a title, a picture, what is left, and the buttons that fit.
class TouchMenu : public Single<TouchMenu> {
public:
    enum Action : unsigned { PickUp = 1, Gather = 2, MakeSource = 4, Drop = 8 };

    void Created() override;

    void Show(const std::string& title, std::string_view icon, unsigned actions, const std::string& amount = "");
    void SetActions(unsigned actions);
    void SetAmount(const std::string& amount);
    /// The workers gather there already.
    void SetSourceChosen(bool chosen);
    void Hide();
    bool Open() const;

private:
    struct ButtonOf {
        Action action;
        const char* name;
    };
    static const ButtonOf buttons[4];
};
