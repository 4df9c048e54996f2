/*
 * Remembers where blows fell lately and draws a ring under each visible living fighter near them.
 * FightAt adds or renews a quarrel, LateFrame drops the old ones, and Draw asks StrengthAt how
 * opaque a ring should be.
 */
#include "units/side_rings.h"

#include "platform/picture/painter.h"
#include "platform/picture/sprite.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "units/fighter.h"

static const Behaviour known("SideRings", Behaviour::Adds<SideRings>);

namespace {

// In map units: fighters within `reach` of a blow get rings; a blow within `same` of another continues its quarrel.
constexpr float reach = 6, same = 2;
constexpr double stays = 4, fades = 1;        // seconds
// A picture whose larger side is 2 map units gets a ring 1.84 wide and about 1.51 high.
constexpr float share = 0.46f, flat = 0.82f;  // radius / the picture's larger side; height / width of the ring
constexpr float large = 1;                    // map units: above this radius, another picture keeps the ring thin
constexpr Colour ours = Colour::Hex(0x7fe0ff), foes = Colour::Hex(0xff5a36);

/// The fighter's picture; null if it can't be seen.
const Sprite* LooksOf(const Fighter& fighter) {
    const Sprite* sprite = fighter.owner.Below<Sprite>();
    return sprite && sprite->owner.InScene() && sprite->visible && sprite->alpha > 0 ? sprite : nullptr;
}

}  // namespace

SideRings::SideRings() {
    the = this;
    order = 30;
}

void SideRings::FightAt(Vec2 place) {
    // Without a SideRings object, blows are simply not recorded.
    if (!the) return;
    for (Quarrel& quarrel : the->quarrels) {
        if (SquaredDistance(quarrel.place, place) > same * same) continue;
        // The quarrel moves to the newest blow, so the rings follow a fight that drifts, and its
        // time starts again.
        quarrel = {place, Clock::Game()};
        return;
    }
    the->quarrels.push_back({place, Clock::Game()});
}

void SideRings::LateFrame() {
    std::erase_if(quarrels, [](const Quarrel& quarrel) { return Clock::Game() - quarrel.last > stays + fades; });
}

Area SideRings::Bounds() const {
    if (quarrels.empty()) return {};
    Area all{quarrels[0].place, {}};
    for (const Quarrel& quarrel : quarrels) all.Include(quarrel.place);
    // A quarrel reaches 6 units to either side, hence 12 more in width and height.
    all.size += Vec2{2, 2} * reach;
    return all;
}

float SideRings::StrengthAt(Vec2 place) const {
    double strongest = 0;
    for (const Quarrel& quarrel : quarrels) {
        if (SquaredDistance(quarrel.place, place) > reach * reach) continue;
        // The strongest quarrel counts, not the sum. Up to 4 seconds after the blow this is 1 or
        // more and is capped below; after 4.25 seconds it is 0.75.
        strongest = std::max(strongest, (stays + fades - (Clock::Game() - quarrel.last)) / fades);
    }
    return static_cast<float>(std::min(strongest, 1.0));
}

void SideRings::Draw(Painter& painter, int) const {
    static const Picture &thin = Pictures::Get("side/ring"), &wide = Pictures::Get("side/ring_large");
    for (const Fighter* fighter : Fighter::All()) {
        const Vec2 place = fighter->owner.Position();
        const float strength = fighter->dead ? 0 : StrengthAt(place);
        // The sprite is looked up only for fighters that would get a ring.
        const Sprite* looks = strength > 0 ? LooksOf(*fighter) : nullptr;
        if (!looks) continue;
        const Vec2 full = looks->Shown().Size() * looks->owner.Scale();
        // The size may be negative, so its absolute value is taken.
        const float across = 2 * share * std::max(std::abs(full.x), std::abs(full.y));
        const Colour colour = fighter->Whose() == Side::Ours ? ours : foes;
        // Half the size is taken off so that the ring is centred on the fighter's position.
        painter.Draw(across > 2 * large ? wide : thin, place - Vec2{across, across * flat} / 2, {across, 0},
                     {0, across * flat}, Painter::Packed(colour.Alpha(strength)));
    }
}
