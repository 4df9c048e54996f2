/*
 * Fills an image from 0 to 1 over the wait given to Fill, and hides it if there is no wait.
 */
#include "units/cooldown_bar.h"

#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/image.h"
#include "units/creature.h"

static const Behaviour known("CooldownBar", Behaviour::Adds<CooldownBar>);

void CooldownBar::Fill(float wait) {
    seconds = wait;
    since = 0;
    owner.Get<Image>()->fill = 0;
    owner.SetActive(seconds > 0);
}

void CooldownBar::Frame() {
    // Time spent paralysed doesn't count toward the wait.
    if (owner.Above<Creature>()->Paralysed()) return;
    since += Clock::Frame();
    owner.Get<Image>()->fill = std::min(since / seconds, 1.0f);
}
