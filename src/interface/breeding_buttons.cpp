#include "interface/breeding_buttons.h"

#include "colony/queen_ant.h"
#include "interface/colours.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "state/colony.h"
#include "state/stocks.h"

static const Behaviour known("BreedingButtons", Behaviour::Adds<BreedingButtons>);

void BreedingButtons::Created() {
    const auto press = [this](const char* name, void (QueenAnt::*handler)()) {
        owner.Need<Button>(name).pressed = [handler] {
            if (QueenAnt* queen = QueenAnt::The()) (queen->*handler)();
        };
    };
    press("breed", &QueenAnt::BreedSoldiers);
    press("auto", &QueenAnt::AutoBreed);
    owner.Need<Button>("gems").pressed = [] {
        if (QueenAnt* queen = QueenAnt::The()) queen->ClickBornWithGems();
    };
}

/// While something is missing, the button looks disabled, but a press still tells the player what it is.
void BreedingButtons::Frame() {
    const bool paid = Puntos.stock.fungusammount >= Puntos.colony.antsoldierbreedcost;
    Button& breed = owner.Need<Button>("breed");
    const QueenAnt* queen = QueenAnt::The();
    const bool now = queen && queen->CanBreed(false) && breed.pressable;
    if (std::exchange(ready, now) != now) breed.SetLook(now ? "button_green" : "button_off");
    breed.owner.Need<Label>("label").colour = now ? paperColour : inkColour;
    breed.owner.Need<Label>("price").colour = !paid ? alarmColour : now ? paperColour : inkColour;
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
