/*
 * Draws a tongue as four lines between the parent's position and this object's own. Created builds
 * the lines from a table, and LateFrame lays them out anew each frame, so they follow both ends;
 * `out` switches the lines and the tip's picture together. Flash works apart from this, on another
 * child of the parent that it switches on and off again.
 */
#include "units/frog_tongue.h"

#include "platform/picture/line.h"
#include "platform/picture/sprite.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/tween.h"

static const Behaviour known("FrogTongue", Behaviour::Adds<FrogTongue>);

namespace {

constexpr struct {
    float width;
    Colour colour;
    float aside;
} strandsOfTongue[] = {{0.36f, Colour::Hex(0x7d1f2c), 0},
                       {0.27f, Colour::Hex(0xef8a98), 0},
                       {0.05f, Colour::Hex(0xd05f74), 0},
                       {0.06f, Colour::Hex(0xffdbe0), 0.08f}};

}  // namespace

void FrogTongue::Created() {
    flash = owner.Parent()->Need("flash");
    const auto& end = owner.Need<Sprite>("end");
    for (const auto& row : strandsOfTongue) {
        auto& line = owner.AddChild("strand").Add<Line>();
        line.layer = end.layer;
        line.order = end.order - 1;
        line.width = row.width * owner.Scale().x;
        line.tint = row.colour;
        line.ShareTint("ants");
        // Width and offset are scaled once, here, so a later change of the tip's scale doesn't
        // reach the strands.
        strands.push_back({line, row.aside * owner.Scale().x});
    }
}

void FrogTongue::LateFrame() {
    owner.Need<Sprite>("end").visible = out;
    const Vec2 from = owner.Parent()->Position(), to = owner.Position(), way = (to - from).Unit();
    if (out) owner.SetTurn(TurnOf(way));
    for (const Strand& strand : strands) {
        strand.line->visible = out;
        // This is perpendicular to the tongue: at scale 1 the fourth strand runs 0.08 beside the
        // middle along its whole length.
        const Vec2 aside = Turned(way, 90) * strand.aside;
        strand.line->SetPoints({from + aside, to + aside});
    }
}

void FrogTongue::Flash() {
    flash->SetPosition(owner.Position());
    flash->SetTurn(0);
    flash->SetActive(true);
    auto& light = *flash->Get<Sprite>();
    // The last flash faded to 0, so the alpha has to be set anew each time, like the turn above.
    light.alpha = 0.8f;
    light.Fade(0, 1);
    Tweens::TurnTo(*flash, 90, 1).Curve(Ease::Out).Then([this] { flash->SetActive(false); });
}
