#pragma once

#include <string_view>

#include "platform/stage/component.h"

class Image;

/// Moves the loading bar to a step. There are 25 steps from the start button to the finished home map, in two scenes.
/// The bar never moves back.
void Progress(float step);

/// The picture behind the title and the loading bar: the season's, or `otherwise` between seasons.
std::string_view SeasonsPicture(std::string_view otherwise);
/// The game's name in the season's colours.
std::string_view SeasonsWord();

/// Covers the scene until the next one opens.
void CoverScene();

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
