#include "clans/colour_window.h"

#include "clans/banner.h"
#include "interface/alerts.h"
#include "interface/game_window.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/picker.h"
#include "platform/widgets/text_field.h"
#include "texts/lang.h"
#include "texts/limits.h"

static const Behaviour known("ColourWindow", Behaviour::Adds<ColourWindow>);

void ColourWindow::Created() {
    owner.Need<Picker>("picker").changed = [this](const Colour& colour) { Show(colour); };
    owner.Need<TextField>("hexinput").finished = [this](const std::string& digits) { FinishEditHex(digits); };
    owner.Need<Button>("ok").pressed = [this] { Close(); };
}

void ColourWindow::Pick(const Colour& now, std::function<void(const Colour& colour)> tells) {
    chosen = {};
    owner.Need<Picker>("picker").SetSilently(now);
    Show(now);
    chosen = std::move(tells);
    owner.Need<GameWindow>("").Open();
}

void ColourWindow::Close() { owner.Need<GameWindow>("").Close(); }

void ColourWindow::Show(const Colour& colour) {
    owner.Need<Image>("colorsample").tint = colour;
    owner.Need<TextField>("hexinput").SetText(ClanBanner::HexOf(colour));
    if (chosen) chosen(colour);
}

void ColourWindow::FinishEditHex(const std::string& digits) {
    if (const auto colour = ClanBanner::ReadColour(digits)) return owner.Need<Picker>("picker").Set(*colour);
    Alerts::ShowAlert(Lang::invalidcode);
    owner.Need<TextField>("hexinput").SetText("");
}
