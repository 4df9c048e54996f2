#include "interface/breeding_buttons.h"

#include "colony/queen_ant.h"
#include "interface/game_window.h"
#include "interface/menus.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"

static const Behaviour known("BreedingButtons", Behaviour::Adds<BreedingButtons>);

void BreedingButtons::Created() {
    const auto press = [this](const char* name, void (QueenAnt::*handler)()) {
        owner.Need<Button>(name).pressed = [handler] {
            if (QueenAnt* queen = QueenAnt::The()) (queen->*handler)();
        };
    };
    press("breed", &QueenAnt::BreedSoldiers);
    press("auto", &QueenAnt::AutoBreed);
    press("gems", &QueenAnt::ClickBornWithGems);
    owner.Above<GameWindow>()->opened = &Menus::UpdateResources;
}

void BreedingButtons::SetPressable(bool pressable) {
    if (The()) The()->owner.Need<Button>("breed").pressable = pressable;
}

void BreedingButtons::Fill(float share) {
    if (The()) The()->owner.Need<Image>("progress").fill = share;
}

void BreedingButtons::ShowAuto(bool on) {
    if (The()) The()->owner.Need<Button>("auto").selected = on;
}
