#pragma once

#include "platform/stage/component.h"

class Object;

/// Prepares the raid's scene, and once the opponent's colony is known places both sides behind the loading panel, in
/// one frame: the defender's plants and creatures, the player's soldiers. In that frame the raid begins. The
/// defender's ants come with PVPAntsGenerator.
class PVPPopulate : public Component {
public:
    void Created() override;
    void Started() override;
    void Frame() override;

    static void LoadPVPEnemy();
    void LoadPVPPlayer();

private:
    static void PlacePlants();
    static void PlaceCreatures();
    static void ColourBanners();
    void ShowInsectParts();

    Ref<Object> loadingpanel, insectpplayer, insectpenemy, resultinsectpimg;
};
