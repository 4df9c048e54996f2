/*
 * Turns the scene into a map of distances. What marks a blow or does harm is painted alone on an
 * off-screen page, the alpha is read back, and each pixel gets its distance from the nearest
 * painted one. Watch fills a queue with these pictures, and the queries read the oldest one, which
 * gives the player a reaction time. AwayFromAll also asks a kept copy of the last noticed picture
 * that held a warning.
 */
#include "tools/drive/danger.h"

#include "coop/fighters/frog/coop_poison_puddle.h"
#include "coop/fighters/frog/frog_fly.h"
#include "platform/picture/drawn.h"
#include "platform/picture/gl.h"
#include "platform/picture/map_drawing.h"
#include "platform/picture/painter.h"
#include "platform/picture/sprite.h"
#include "platform/picture/textures.h"
#include "platform/stage/clock.h"
#include "platform/stage/stage.h"
#include "units/fighter.h"
#include "units/hazard.h"

namespace {

constexpr double takesIn = 1.0 / 3, apart = 0.1, falls = 2.5;  // seconds
constexpr float sharp = 4;                                     // pixels a map unit
constexpr int faintest = 20;                                   // alpha, of 255: the inside of a mark
constexpr float far = 100;                                     // map units

/// Marks on the ground that announce a blow are drawn in the orders 20 to 22.
bool IsMark(const Drawn& drawn) {
    // A mark whose owner belongs to no fighter counts too, since `ours` needs a bearer on our
    // side.
    const Fighter* bearer = Fighter::Of(drawn.owner);
    const bool ours = bearer && bearer->Whose() == Side::Ours;
    return !ours && drawn.layer == DrawLayer::Things && drawn.order >= 20 && drawn.order <= 22;
}

bool HarmsUs(const Drawn& drawn) {
    const auto* fly = drawn.owner.Above<FrogFly>();
    if (drawn.owner.Above<CoopPoisonPuddle>() || (fly && fly->owner.Name() == "fly")) return true;
    // A hazard without a fighter is ignored, and so is the light layer, which would otherwise be
    // painted as dangerous ground.
    const auto* hazard = drawn.owner.Above<Hazard>();
    const Fighter* bearer = hazard ? Fighter::Of(hazard->owner) : nullptr;
    return bearer && bearer->Whose() != Side::Ours && drawn.layer != DrawLayer::Light;
}

/// Sets each pixel to its distance from the nearest one that is 0. Distances are passed on from neighbour to neighbour,
/// once forwards and once backwards.
void Measure(std::vector<float>& away, int width) {
    // With `way` -1 only pixels with lower indices are asked, which the forward pass has already
    // settled; with 1 only higher ones. A pixel two columns and one row from danger gets 0.25 +
    // 0.35 = 0.6 map units, where the exact distance is about 0.56.
    const auto over = [&, last = static_cast<int>(away.size()) - 1](int pixel, int way) {
        const float straight = 1 / sharp, slanting = 1.4f / sharp;
        const std::pair<int, float> neighbours[] = {
            {1, straight}, {width, straight}, {width - 1, slanting}, {width + 1, slanting}};
        for (const auto& [step, length] : neighbours) {
            const int other = pixel + way * step;
            if (other < 0 || other > last) continue;
            away[static_cast<size_t>(pixel)] =
                std::min(away[static_cast<size_t>(pixel)], away[static_cast<size_t>(other)] + length);
        }
    };
    const int amount = static_cast<int>(away.size());
    for (int pixel = 0; pixel < amount; ++pixel) over(pixel, -1);
    for (int pixel = amount - 1; pixel >= 0; --pixel) over(pixel, 1);
}

}  // namespace

Danger::Look Danger::Take(const Area& view) {
    static const int page = Textures::AddPainted();
    const Vec2 size{std::ceil(view.size.x * sharp), std::ceil(view.size.y * sharp)};
    Look look{Clock::Real(), view, static_cast<int>(size.x), static_cast<int>(size.y), {}};
    std::vector<uint32_t> pixels(static_cast<size_t>(look.width * look.height));
    Painter& painter = MapDrawing::ThePainter();
    Textures::PaintOn(page, look.width, look.height);
    painter.Begin(size, {0, 0, 0, 0});
    painter.Look(view, {size / 2, size});
    Paint(look);
    painter.End();
    // ReadPixels takes what is in the current target, so it has to come before PaintOnWindow.
    gl.ReadPixels(0, 0, look.width, look.height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    Textures::PaintOnWindow();
    // Alpha is the last of the four bytes, so on a little-endian machine it is the top one of the
    // number.
    for (const uint32_t pixel : pixels) look.away.push_back(pixel >> 24 >= faintest ? 0 : far);
    Measure(look.away, look.width);
    return look;
}

void Danger::Paint(Look& look) {
    for (const Object* object : Stage::InScene()) {
        const auto* drawn = object->Get<Drawn>();
        if (!drawn || !drawn->visible || !drawn->Bounds().Meets(look.view)) continue;
        const auto* sprite = dynamic_cast<const Sprite*>(drawn);
        const bool mark = IsMark(*drawn), harms = HarmsUs(*drawn);
        // A sprite that is fully transparent has to be skipped here, or it would still set the
        // flags below.
        if ((!mark && !harms) || (sprite && sprite->alpha == 0)) continue;
        for (int pass = 0; pass < drawn->Passes(); ++pass) drawn->Draw(MapDrawing::ThePainter(), pass);
        look.warns |= !harms;
        look.turns |= sprite && sprite->Shown().name.ends_with("/bend");
    }
}

void Danger::Watch() {
    const double now = Clock::Real();
    const Camera* camera = Camera::The();
    // The front is the newest picture that is at least a third of a second old, or the oldest
    // there is. With pictures from 0, 0.1, 0.2 and 0.3 s, at 0.35 s the second one is old enough
    // and the first is dropped. One always stays.
    if (camera && (looks.empty() || now - looks.back().at >= apart)) looks.push_back(Take(camera->View()));
    while (looks.size() > 1 && now - looks[1].at >= takesIn) looks.pop_front();
    // `at` is the time when the picture was taken, not noticed, so the 2.5 seconds in AwayFromAll
    // include the reaction time.
    if (Warns()) marked = looks.front();
}

float Danger::Look::Away(Vec2 place) const {
    if (!view.Has(place)) return far;
    const Vec2 share = view.ShareOf(place);
    // A share of 1 would give an index one past the end of the row, hence the limit.
    const int x = std::min(static_cast<int>(share.x * static_cast<float>(width)), width - 1);
    const int y = std::min(static_cast<int>(share.y * static_cast<float>(height)), height - 1);
    return away[static_cast<size_t>(y * width + x)];
}

float Danger::Away(Vec2 place) const { return looks.empty() ? far : looks.front().Away(place); }

float Danger::AwayFromAll(Vec2 place) const {
    const bool lately = Clock::Real() < marked.at + falls;
    return std::min(Away(place), lately ? marked.Away(place) : far);
}

float Danger::Farthest(Vec2 middle) const {
    constexpr float step = 0.5f, sides = 25, farthest = 20;
    float most = 0;
    for (float turn = 0; turn < 360; turn += sides) {
        // Starting at `most` skips reaches that can't raise the result. Free gaps don't end the
        // search, so danger at 2 and again at 7 gives 7.
        for (float reach = most; reach < farthest; reach += step) {
            if (Away(middle + Turned({reach, 0}, turn)) == 0) most = reach;
        }
    }
    return most;
}

float Danger::Around(Vec2 middle) const {
    constexpr float step = 0.5f, sides = 25, farthest = 10;
    float least = farthest;
    for (float turn = 0; turn < 360; turn += sides) {
        // Danger that reaches the edge of the screen is taken to go on beyond it.
        const auto marked = [&](Vec2 place) { return !looks.front().view.Has(place) || Away(place) == 0; };
        // Counts only danger without a gap from the middle outwards, and stops at the shortest
        // direction so far: reaches of 4, 6.5 and 3 give 3. At least one picture must have been
        // taken before, since `marked` reads the front of the queue.
        float reach = 0;
        while (reach < least && marked(middle + Turned({reach + step, 0}, turn))) reach += step;
        least = std::min(least, reach);
    }
    return least;
}
