#pragma once

#include <string_view>

#include "platform/stage/component.h"

class Image;

/// The way from the start button to the finished home map has 25 steps, and two scenes share it. Told of an earlier
/// step, the bar stays where it is.
void Progress(float step);

/// What lies behind title and loading bar: the season's picture, or another one between seasons.
std::string_view SeasonsPicture(std::string_view otherwise);
/// The game's name in the season's colours.
std::string_view SeasonsWord();

/// Covers a scene until it is ready, and shows how far it is: `panels/loading_screen`.
class LoadingScreen : public Component {
public:
    void Created() override;
    void Frame() override;

private:
    void Show(float share);

    Ref<Image> lBar, ant;
    float shown = 0;
};
