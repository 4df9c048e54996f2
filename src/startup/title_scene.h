#pragma once

#include "platform/stage/component.h"

/// How the title looks and sounds: the season's picture and music, falling leaves, and a start button that breathes. It
/// also clears all data of an earlier player.
class TitleScene : public Component {
public:
    void Created() override;
    void Started() override;
    void Frame() override;

    /// To be called once `Puntos.account.customscreen` is known.
    void ShowSeason();

private:
    void ShowPicture();

    Ref<Object> startbt;
};
