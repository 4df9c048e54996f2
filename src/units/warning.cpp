/*
 * Show sets the child back to no size before the tween starts, so a mark that is used again grows
 * from nothing.
 */
#include "units/warning.h"

#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/tween.h"

static const Behaviour known("Warning", Behaviour::Adds<Warning>);

void Warning::Show(float seconds) {
    owner.SetActive(true);
    Object& growing = owner.Need("growing");
    growing.SetLocalScale({});
    Tweens::Scale(growing, {1, 1}, seconds);
}

void Warning::Hide() { owner.SetActive(false); }
