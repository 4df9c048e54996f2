#pragma once

#include "platform/stage/single.h"
#include "platform/widgets/callback.h"

struct Colour;

/// The window in which the player chooses any colour, with a finger or by typing its six digits.
class ColourWindow : public Single<ColourWindow> {
public:
    void Created() override;

    /// Opens the window with a colour, and calls `chosen` for each one that the player tries. The last one counts.
    void Pick(const Colour& now, std::function<void(const Colour& colour)> chosen);
    void Close();

private:
    void Show(const Colour& colour);
    void FinishEditHex(const std::string& digits);

    Callback<void(const Colour& colour)> chosen;
};
