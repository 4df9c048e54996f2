#include "pvp/combatants/raid_creature.h"

#include "platform/picture/sprite.h"
#include "platform/stage/layout.h"
#include "platform/stage/letters.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "state/species.h"
#include "units/body.h"
#include "units/creature.h"
#include "units/families.h"

static const Behaviour known("RaidCreature", Behaviour::Adds<RaidCreature>);

namespace {

constexpr int lastBaseKind = 12;  // a golden one of these is as strong as with one star more

class Stands : public Station {
    void Step(Body& body) override { body.Walk(false); }
};

}  // namespace

void RaidCreature::Dress(const Species& species, Side side, const DefInsect& creature) {
    Unbuilt("raids: creatures that fight");
    static constexpr Habits quiet;
    stars = creature.stars;
    skin = creature.skin;
    status = creature.pos;
    const int strength = stars + (skin > 0 && species.id <= lastBaseKind ? 1 : 0);
    owner.Get<Creature>()->Dress(species, quiet, {.hitpoints = species.hp[strength], .speed = species.speed[strength]},
                                 side, std::make_unique<Stands>());
    owner.Below<Sprite>()->SetSkin(skin > 0 ? LowerCase(species.tag) + "_gold" : "");
}
