#pragma once

#include "platform/stage/component.h"

/// The title as a picture: the season's, with its music, falling leaves and a start button that breathes. Whoever
/// played before is forgotten here.
class TitleScene : public Component {
public:
    void Created() override;
    void Started() override;
    void Frame() override;

    /// Once `Puntos.account.customscreen` is known.
    void ShowSeason();

private:
    void ShowPicture();

    Ref<Object> startbt;
};
