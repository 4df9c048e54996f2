#include "army/creature_walk.h"

#include "platform/picture/animation.h"
#include "platform/picture/canvas.h"
#include "platform/picture/decor_chance.h"
#include "platform/picture/textures.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/letters.h"
#include "state/species.h"
#include "units/long_body.h"

static const bool taught = [] {
    Layout::TeachElement("creature", [](const Layout::Element& element) {
        element.object.Add<CreatureWalk>().size = element.Pair("size");
    });
    return true;
}();

/// A seamless ground, 8 by 8 units, over a plain colour, and what lies about on it.
struct CreatureWalk::Habitat {
    std::string_view ground;
    Colour under;
    std::vector<std::string_view> things;

    static const Habitat& Of(const Species& species);
    /// That of a seasonal event; the species' own if the event has none.
    static const Habitat& At(std::string_view feast, const Species& species);
};

namespace {

constexpr float pace = 1.5f, fullPace = 2.5f;  // map units a second; at `fullPace` the legs keep step with the ground
constexpr float stride = 1.2f;                 // of the pieces of a long body, in map units
constexpr float groundSize = 8, thingsApart = 0.7f;
constexpr uint32_t thingsUntilTheyRepeat = 40;

/// It walks in gentle curves: how far off its straight way it is at a place, and which way it looks there.
constexpr float windsBy = 0.22f, windings = 1.1f;
float Off(float x) { return windsBy * std::sin(x * windings); }
float Heading(float x) { return TurnOf({1, windsBy * windings * std::cos(x * windings)}); }

float Wrapped(float value, float length) { return value - std::floor(value / length) * length; }

const Clip& Walking(const Species& species) { return Animation::ClipNamed(LowerCase(species.tag) + "/walking"); }

std::vector<const Clip*> Pieces(const Species& species) {
    std::vector<const Clip*> pieces;
    for (const Animation::Row& row : Animation::Of(LowerCase(species.tag)).rows) {
        if (row.flag.starts_with("piece")) pieces.push_back(row.clip);
    }
    return pieces;
}

}  // namespace

const CreatureWalk::Habitat& CreatureWalk::Habitat::Of(const Species& species) {
    constexpr Colour grass = Colour::Hex(0x7aa845);
    static const Habitat meadow{"ground/blades",
                                grass,
                                {"grass/clover1", "flower/white2", "grass/tuft1", "flower/yellow2", "grass/broad1",
                                 "grass/tall1", "stone/small1"}};
    static const Habitat flowers{"ground/blades",
                                 grass,
                                 {"flower/white1", "grass/clover2", "flower/pink1", "flower/blue2", "flower/yellow1",
                                  "grass/tuft2", "flower/violet2"}};
    static const Habitat bank{"ground/blades",
                              Colour::Hex(0x638f45),
                              {"pond/reeds1", "grass/clover1", "stone/moss1", "grass/broad1", "pond/reeds2",
                               "grass/clover3", "stone/small2"}};
    static const Habitat wood{"ground/earth",
                              {},
                              {"flower/mushroom1", "grass/clover2", "stone/moss1", "grass/broad3", "stone/small3",
                               "flower/mushroom2", "grass/tuft3"}};
    static const Habitat sand{
        "ground/sand",
        {},
        {"stone/small1", "grass/tuft2", "stone/small3", "stone/big2", "stone/small2", "grass/tuft3"}};
    switch (species.family) {
        case Family::Butterfly:
            return flowers;
        case Family::Frog:
        case Family::Dragonfly:
            return bank;
        case Family::TigerBeetle:
        case Family::Scorpion:
        case Family::Crab:
            return sand;
        case Family::Mantis:
            return meadow;
        default:
            return wood;
    }
}

const CreatureWalk::Habitat& CreatureWalk::Habitat::At(std::string_view feast, const Species& species) {
    static const std::pair<std::string_view, Habitat> feasts[] = {
        {"EvtHalloween",
         {"ground/dusk",
          {},
          {"feast/pumpkin_glad", "flower/mushroom2", "feast/pumpkin_cross", "stone/small3", "feast/pumpkin_amazed"}}},
        {"EvtXmas",
         {"ground/snow",
          {},
          {"feast/fir1", "feast/bauble_red", "feast/fir2", "feast/bauble_gold", "feast/present_red",
           "feast/bauble_blue"}}},
        {"EvtValentine",
         {"ground/rose",
          {},
          {"feast/petals1", "feast/chocolate_milk", "feast/petals2", "feast/chocolate_rose", "feast/chocolate_dark"}}},
        {"EvtEaster",
         {"ground/blades",
          Colour::Hex(0x9ccb56),
          {"feast/egg_red", "flower/white2", "feast/egg_blue", "flower/yellow2", "feast/egg_violet", "grass/clover3",
           "feast/egg_yellow"}}},
        {"EvtAnniv",
         {"ground/party", {}, {"feast/present_blue", "feast/confetti", "feast/present_red", "feast/present_violet"}}},
        {"Summer",
         {"ground/towel",
          {},
          {"feast/pineapple_slice", "flower/yellow1", "grass/tuft1", "flower/red1", "feast/pineapple_slice"}}},
        {"Summer2",
         {"ground/sand",
          {},
          {"feast/scallop_rose", "feast/starfish", "feast/conch", "stone/small1", "feast/scallop_blue",
           "feast/scallop_cream"}}},
    };
    const auto found = std::ranges::find(feasts, feast, &std::pair<std::string_view, Habitat>::first);
    return found == std::end(feasts) ? Of(species) : found->second;
}

void CreatureWalk::Show(const Species& species) { ShowAt({}, species); }

void CreatureWalk::ShowAt(std::string_view feast, const Species& species) {
    habitat = &Habitat::At(feast, species);
    walking = &Walking(species);
    pieces = Pieces(species);
    flies = species.Traits().flies;
    since = Clock::Real();
}

void CreatureWalk::Expect(const Species& species) {
    const Habitat& habitat = Habitat::Of(species);
    Textures::Prepare(Pictures::Repeated(habitat.ground).page);
    for (const std::string_view thing : habitat.things) Textures::Prepare(Pictures::Get(thing).page);
    std::vector<const Clip*> body = Pieces(species);
    body.push_back(&Walking(species));
    for (const Clip* clip : body) {
        for (const Picture* frame : clip->frames) Textures::Prepare(frame->page);
    }
}

void CreatureWalk::Draw(Canvas& canvas, const Stand& stand) const {
    if (!walking) return;
    const Area box = stand.Box();
    const Vec2 body = walking->frames.front()->Size();
    const float length = body.x + static_cast<float>(pieces.size()) * LongBody::spacing;
    const float scale = std::min({box.size.x * 0.6f / length, box.size.y * 0.66f / body.y, 70.f});
    const View view{box.middle, scale, static_cast<float>(Clock::Real() - since) * pace};
    canvas.BeginClip(box);
    DrawGround(canvas, view, box);
    DrawThings(canvas, view, box);
    DrawCreature(canvas, view);
    canvas.EndClip();
}

void CreatureWalk::DrawGround(Canvas& canvas, const View& view, const Area& box) const {
    canvas.Fill(box, habitat->under);
    Picture part = Pictures::Repeated(habitat->ground);
    const Vec2 low{Wrapped(view.walked, groundSize) / groundSize, 1}, size = box.size / view.scale / groundSize;
    part.low = low;
    part.high = {low.x + size.x, low.y - size.y};
    canvas.Draw(part, box);
}

/// Things lie along the edges, out of the creature's way.
void CreatureWalk::DrawThings(Canvas& canvas, const View& view, const Area& box) const {
    const Vec2 reach = box.size / view.scale / 2;
    const float beyond = 1.5f;
    for (auto i = static_cast<int>(std::floor((view.walked - reach.x - beyond) / thingsApart));
         static_cast<float>(i) * thingsApart < view.walked + reach.x + beyond; ++i) {
        const auto number = static_cast<uint32_t>(i + 1000) % thingsUntilTheyRepeat;
        DecorChance chance(number);
        const Picture& thing =
            Pictures::Get(habitat->things[chance.Whole(static_cast<uint32_t>(habitat->things.size()))]);
        const float side = number % 2 ? 1 : -1;
        const Vec2 place{static_cast<float>(i) * thingsApart, side * reach.y * chance.Between(0.74f, 1.1f)};
        const Vec2 size = thing.Size() * view.scale;
        const Vec2 middle = view.ToCanvas(place);
        canvas.Draw(thing, {middle + Vec2{0.05f, -0.07f} * view.scale, size}, Colour{0, 0, 0, 0.25f});
        canvas.Draw(thing, {middle, size});
    }
}

/// From the tail on, so that each piece lies over the one behind it; the shadows below them all.
void CreatureWalk::DrawCreature(Canvas& canvas, const View& view) const {
    for (const bool shadow : {true, false}) {
        for (size_t i = pieces.size(); i > 0; --i) {
            const auto& frames = pieces[i - 1]->frames;
            const auto frame = static_cast<size_t>(view.walked / stride * static_cast<float>(frames.size())) + i;
            DrawPiece(canvas, view, *frames[frame % frames.size()], static_cast<float>(i), shadow);
        }
        const float step = view.walked / fullPace * walking->framesPerSecond;
        DrawPiece(canvas, view, *walking->frames[static_cast<size_t>(step) % walking->frames.size()], 0, shadow);
    }
}

void CreatureWalk::DrawPiece(Canvas& canvas, const View& view, const Picture& piece, float number, bool shadow) const {
    const float x = view.walked + (static_cast<float>(pieces.size()) / 2 - number) * LongBody::spacing;
    const float turn = Heading(x);
    const Vec2 size = piece.Size();
    Vec2 place = Vec2{x, Off(x)} + Turned((Vec2{0.5f, 0.5f} - piece.pivot) * size, turn);
    if (shadow) place += Vec2{0.7f, -0.7f} * (flies ? 0.5f : 0.1f);
    const Colour own = secret ? Colour::Hex(0x1d1712) : Colour{};
    const Colour tint = shadow ? Colour{0, 0, 0, flies ? 0.25f : 0.4f} : own;
    canvas.Draw(piece, {view.ToCanvas(place), size * view.scale}, Canvas::Look{.tint = tint, .turn = turn});
}
