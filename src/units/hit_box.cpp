/*
 * Each time it is enabled, puts its object on the layer for its fighter's side; whoever isn't ours
 * counts as a rival.
 */
#include "units/hit_box.h"

#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "units/fighter.h"

static const Behaviour known("HitBox", Behaviour::Adds<HitBox>);

void HitBox::Enabled() { owner.SetLayer(Fighter::Of(owner)->Whose() == Side::Ours ? "OurHitBoxes" : "RivalHitBoxes"); }
