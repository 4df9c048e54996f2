/*
 * Swaps the ant's costume for a white copy of its picture and turns the wreath while that is
 * visible. Created has to find the parts before the other methods use them.
 */
#include "units/shine.h"

#include "platform/picture/sprite.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"

static const Behaviour known("Shine", Behaviour::Adds<Shine>);

void Shine::Created() {
    ant = owner.Need<Sprite>("ant");
    white = owner.Need<Sprite>("ant/skinwhite");
    wreath = owner.Need("inviflower");
}

void Shine::LateFrame() {
    constexpr double turns = 40;  // degrees a second
    if (white->owner.Active()) white->Show(ant->Shown());
    // A full turn takes 9 real seconds, whatever the game clock does.
    if (wreath->Active()) wreath->SetTurn(static_cast<float>(std::fmod(Clock::Real() * turns, 360)));
}

void Shine::Show(bool shines) {
    white->owner.SetActive(shines);
    if (!shines) return;
    wreath->SetActive(true);
    owner.Need("ant/skin").SetActive(false);
}

void Shine::HideWreath() { wreath->SetActive(false); }
