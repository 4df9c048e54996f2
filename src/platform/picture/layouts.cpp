/*
 * Turns what a layout says about pictures into components on the element's object. The initialiser
 * of `taught` hands the makers to Layout, which calls them for the attributes and elements they
 * are named for. A maker that draws first sets its own defaults, such as layer and order, and then
 * calls ReadDrawn or ReadGround, which overwrite only what the layout mentions; so the defaults
 * must come first. Text that cannot be read is reported through Element::Fault.
 */
#include <charconv>
#include <fstream>
#include <sstream>

#include "platform/picture/animation.h"
#include "platform/picture/depth.h"
#include "platform/picture/foreground.h"
#include "platform/picture/ground.h"
#include "platform/picture/particles.h"
#include "platform/picture/sprite.h"
#include "platform/picture/trail.h"
#include "platform/stage/layout.h"

// What layouts say about pictures of the map.

namespace {

using Element = Layout::Element;

// "units 3", "units" or "3"
void ReadOrder(const Element& element, Drawn& drawn) {
    // The position in this list is cast to DrawLayer, so the names must stand in the order of that
    // enum.
    static constexpr std::string_view names[] = {"ground", "paths",   "light", "things", "units",
                                                 "above",  "weather", "signs", "map"};
    // "units 3" matches the name at index 4, and what is left after the name and one space is "3".
    // "units" leaves nothing, so only the layer changes. "3" matches no name, so the layer stays
    // and only the order changes.
    const std::string text = element.Text("order");
    std::string_view rest = text;
    for (size_t i = 0; i < std::size(names); ++i) {
        if (!rest.starts_with(names[i])) continue;
        drawn.layer = static_cast<DrawLayer>(i);
        rest.remove_prefix(names[i].size());
        if (rest.starts_with(' ')) rest.remove_prefix(1);
        break;
    }
    // Where no number can be read, from_chars leaves drawn.order as it was, which is what "units"
    // alone relies on. The whole rest must be used up: "3x" is a fault, and so is "+3", since
    // from_chars takes a minus but no plus.
    const auto [end, error] = std::from_chars(rest.data(), rest.data() + rest.size(), drawn.order);
    if (!rest.empty() && (error != std::errc() || end != rest.data() + rest.size())) {
        element.Fault("order=\"" + text + "\" is neither a layer nor a number");
    }
}

void ReadDrawn(const Element& element, Drawn& drawn) {
    if (element.Has("order")) ReadOrder(element, drawn);
    // The present value is passed as the default, so an attribute that is missing keeps what the
    // maker has set before.
    drawn.tint = element.Tint("tint", drawn.tint);
    drawn.alpha = element.Number("alpha", drawn.alpha);
    if (element.Has("shares")) drawn.ShareTint(element.Text("shares"));
    drawn.painted = element.Flag("painted", drawn.painted);
    drawn.adds = element.Flag("adds", drawn.adds);
    // "8" or "8 0.5"
    const Vec2 shadow = element.Pair("shadow");
    // A single number fills both halves of the pair, so equal halves mean that no darkness was
    // given. "8" sets only `high`; "8 0.5" sets `high` to 8 and `dark` to 0.5.
    if (shadow.x > 0) drawn.shadow.high = shadow.x;
    if (shadow.y != shadow.x) drawn.shadow.dark = shadow.y;
}

/// Ground never moves, so it is painted once unless the layout says otherwise.
void ReadGround(const Element& element, Drawn& drawn) {
    // Set before ReadDrawn, so that a `painted` in the layout still has the last word.
    drawn.painted = true;
    ReadDrawn(element, drawn);
    // The backdrop is drawn beneath the other things from the ground upwards. Something that
    // `order` has lifted above the paths would end up too low in it, so it is drawn in each frame
    // unless the layout asks for painting.
    if (!element.Has("painted") && drawn.layer > DrawLayer::Paths) drawn.painted = false;
}

// `picture` and `animation` may stand together or alone; one sprite serves both.
void MakeSprite(const Element& element) {
    // With both attributes on one element this runs twice. The first call already reads
    // everything, including `animation`, so it doesn't matter which attribute comes first.
    if (element.object.Get<Sprite>()) return;
    auto& sprite = element.object.Add<Sprite>();
    if (element.Has("picture")) sprite.Show(element.Text("picture"));
    // Animated things belong among the creatures by default; ReadDrawn comes later, so `order` can
    // still move them.
    if (element.Has("animation")) sprite.layer = DrawLayer::Units;
    sprite.flipX = element.Flag("flip");
    sprite.size = element.Pair("size");
    sprite.SetSkin(element.Text("skin"));
    if (element.Has("rim")) sprite.rim = &Tint::Named(element.Text("rim"));
    ReadDrawn(element, sprite);
}

void MakeAnimator(const Element& element) {
    // Makes sure that the sprite exists before the Animator is added, even if `picture` is read
    // later or is missing.
    MakeSprite(element);
    element.object.Add<Animator>(element.Text("animation"));
}

void MakeTiles(const Element& element) {
    auto& tiles = element.object.Add<Tiles>();
    tiles.layer = DrawLayer::Ground;
    tiles.Show(element.Text("picture"));
    tiles.size = element.Pair("size", {1, 1});
    tiles.scale = element.Number("tile", 1);
    ReadGround(element, tiles);
}

void MakeTones(const Element& element) {
    auto& tones = element.object.Add<Tones>();
    tones.layer = DrawLayer::Ground;
    tones.Show(element.Text("picture"));
    ReadGround(element, tones);
}

void MakeDepth(const Element& element) {
    auto& depth = element.object.Add<Depth>();
    depth.layer = DrawLayer::Ground;
    // A negative order on the layer Ground is drawn before the backdrop, and so lies beneath it.
    // For the same reason ReadDrawn is used here and not ReadGround, which would have it painted
    // into the backdrop.
    depth.order = -1;
    depth.Show(element.Text("picture"));
    // Gaps are separated by commas, and each has four numbers: "-40 140 -12 270" goes from (-40,
    // 140) to (-12, 270).
    for (const std::string& text : element.Words("gaps", ',')) {
        std::istringstream words(text);
        Vec2 low, high;
        if (!(words >> low.x >> low.y >> high.x >> high.y)) element.Fault("\"" + text + "\" is no gap");
        depth.Open(low, high);
    }
    ReadDrawn(element, depth);
}

Scatter::Plan ReadPlan(const Element& element) {
    Scatter::Plan plan;
    for (const std::string& name : element.Words("picture", ',')) plan.pictures.push_back(&Pictures::Get(name));
    if (plan.pictures.empty()) element.Fault("there is no picture to strew");
    plan.amount = element.Whole("amount", 10);
    plan.size = element.Pair("size", {10, 10});
    plan.seed = static_cast<uint64_t>(element.Whole("seed", 1));
    plan.turns = element.Flag("turns");
    plan.round = element.Flag("round");
    // Smallest, then largest. A single number fills both, so "1" gives all things the same scale.
    const Vec2 sizes = element.Pair("sizes", {0.8f, 1.2f});
    plan.smallest = sizes.x;
    plan.largest = sizes.y;
    plan.keepOff = element.Points("keepOff");
    plan.clear = element.Number("clear", 2);
    return plan;
}

// "stone/big1 2.5 0.9 0.4 30": picture, place, scale, turn
void PutThing(const Element& element, Scatter& scatter, const std::string& text) {
    std::istringstream words(text);
    std::string picture;
    Vec2 place;
    float scale = 1, turn = 0;
    if (!(words >> picture >> place.x >> place.y)) return element.Fault("\"" + text + "\" is no thing with its place");
    // Scale and turn may be missing. At the end of the text the stream leaves them untouched, so
    // "stone/big1 2 1" keeps scale 1 and turn 0.
    words >> scale >> turn;
    scatter.Put(Pictures::Get(picture), place, scale, turn);
}

/// The shadows of swaying things hardly move. So they get a Scatter of their own, which is painted once.
void PaintShadows(Object& object, Scatter& scatter) {
    // The copy takes over the things and the shadow as they are now, so the scatter must be
    // complete before this is called. Only after copying may the original lose its shadow, or else
    // neither would have one.
    auto& shadows = object.Add<Scatter>(scatter);
    shadows.onlyShadows = shadows.painted = true;
    shadows.sways = shadows.fades = 0;
    shadows.layer = DrawLayer::Ground;
    shadows.order = 50;
    scatter.shadow.high = 0;
}

void MakeScatter(const Element& element) {
    auto& scatter = element.object.Add<Scatter>();
    scatter.layer = DrawLayer::Ground;
    scatter.order = 1;
    // The things come from one of three sources, tried in this order: a file with one thing per
    // line, a list in the layout itself, or a plan by which they are strewn.
    if (element.Has("list")) {
        const std::string file = Pictures::folder + "/" + element.Text("list") + ".list";
        std::ifstream lines(file);
        if (!lines) element.Fault("there is no " + file);
        for (std::string line; std::getline(lines, line);) PutThing(element, scatter, line);
    } else if (element.Has("things")) {
        for (const std::string& thing : element.Words("things", ',')) PutThing(element, scatter, thing);
    } else {
        scatter.Strew(ReadPlan(element));
    }
    scatter.yields = element.Flag("yields", true);
    scatter.sways = element.Number("sways");
    const Vec2 fades = element.Pair("fades");
    scatter.fades = fades.x;
    // As with `shadow`, equal halves mean a single number: "0.9" sets only `fades`, while "0.9
    // 0.5" also sets `covering` to 0.5.
    if (fades.y != fades.x) scatter.covering = fades.y;
    ReadGround(element, scatter);
    // Asks for the final layer and shadow, so it must follow ReadGround.
    if (scatter.layer == DrawLayer::Above && scatter.shadow.high > 0) PaintShadows(element.object, scatter);
}

void MakeLight(const Element& element) {
    auto& light = element.object.Add<Sprite>("light/glow");
    light.layer = DrawLayer::Light;
    light.adds = true;
    light.size = element.Pair("size", {2, 2});
    ReadDrawn(element, light);
    // Comes after ReadDrawn because it replaces the alpha of whatever tint was read there. Without
    // `strength` it becomes 1.
    light.tint.a = element.Number("strength", 1);
}

void MakeForeground(const Element& element) {
    auto& foreground = element.object.Add<Foreground>();
    foreground.layer = DrawLayer::Weather;
    foreground.order = 100;
    for (const std::string& text : element.Words("things", ',')) {
        std::istringstream words(text);
        std::string picture;
        Foreground::Thing thing{};
        words >> picture >> thing.corner.x >> thing.corner.y >> thing.inwards.x >> thing.inwards.y;
        // The picture and four numbers are required. This must be checked before scale and turn
        // are read, since the stream also fails when those optional two are missing.
        if (!words) element.Fault("\"" + text + "\" is no thing with its corner and place");
        words >> thing.scale >> thing.turn;
        thing.picture = &Pictures::Get(picture);
        foreground.things.push_back(thing);
    }
    ReadDrawn(element, foreground);
}

/// Where ants walk. Only assets/art/tones.py uses it, to paint the ground; here it is only checked.
void MakeWay(const Element& element) {
    element.Points("points");
    element.Pair("width");
}

void MakeEdgeShade(const Element& element) {
    auto& shade = element.object.Add<EdgeShade>();
    // As part of the layer Light, the shade goes onto the coarse page of light; order 100 puts it
    // after lights of a lower order.
    shade.layer = DrawLayer::Light;
    shade.order = 100;
    shade.strength = element.Number("strength", shade.strength);
    ReadDrawn(element, shade);
}

void MakeClearing(const Element& element) { element.object.Add<Clearing>().reach = element.Number("clears"); }

void MakeTrail(const Element& element) {
    auto& trail = element.object.Add<Trail>();
    // ReadGround stops painting only above Paths, so a trail on this layer stays in the backdrop
    // by default.
    trail.layer = DrawLayer::Paths;
    trail.Lay(element.Text("style"), element.Points("points"), element.Number("width", 1), !element.Flag("straight"));
    ReadGround(element, trail);
}

void MakeParticles(const Element& element) {
    auto& particles = element.object.Add<Particles>(element.Text("particles"));
    particles.strength = element.Number("strength", 1);
    particles.hidesWhenOver = element.Flag("hidesWhenOver");
}

void MakeCamera(const Element& element) {
    auto& camera = element.object.Add<Camera>();
    camera.size = element.Number("size", camera.size);
}

// The value itself doesn't matter: its initialiser runs the lambda as the program starts. The
// order among the statics of different source files isn't fixed, so whatever the Teach functions
// store into must be usable by then.
const bool taught = [] {
    Layout::TeachAttribute("picture", MakeSprite);
    Layout::TeachAttribute("animation", MakeAnimator);
    Layout::TeachAttribute("particles", MakeParticles);
    Layout::TeachAttribute("clears", MakeClearing);
    Layout::TeachElement("tiles", MakeTiles);
    Layout::TeachElement("tones", MakeTones);
    Layout::TeachElement("depth", MakeDepth);
    Layout::TeachElement("way", MakeWay);
    Layout::TeachElement("light", MakeLight);
    Layout::TeachElement("foreground", MakeForeground);
    Layout::TeachElement("edges", MakeEdgeShade);
    Layout::TeachElement("scatter", MakeScatter);
    Layout::TeachElement("trail", MakeTrail);
    Layout::TeachElement("camera", MakeCamera);
    return true;
}();

}  // namespace
