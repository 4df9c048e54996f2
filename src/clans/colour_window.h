#pragma once

#include "platform/stage/single.h"
#include "platform/widgets/callback.h"

struct Colour;

/// The window in which any colour is chosen, with a finger or by its six digits.
class ColourWindow : public Single<ColourWindow> {
public:
    void Created() override;

    /// Opens it with a colour. Whoever asked hears of each other one that the player tries, and has the last.
    void Pick(const Colour& now, std::function<void(const Colour& colour)> chosen);
    void Close();

private:
    void Show(const Colour& colour);
    void FinishEditHex(const std::string& digits);

    Callback<void(const Colour& colour)> chosen;
};
