#include <charconv>

#include "platform/picture/animation.h"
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
    static constexpr std::string_view names[] = {"ground", "paths",   "things", "units",
                                                 "above",  "weather", "signs",  "map"};
    const std::string text = element.Text("order");
    std::string_view rest = text;
    for (size_t i = 0; i < std::size(names); ++i) {
        if (!rest.starts_with(names[i])) continue;
        drawn.layer = static_cast<DrawLayer>(i);
        rest.remove_prefix(names[i].size());
        if (rest.starts_with(' ')) rest.remove_prefix(1);
        break;
    }
    const auto [end, error] = std::from_chars(rest.data(), rest.data() + rest.size(), drawn.order);
    if (!rest.empty() && (error != std::errc() || end != rest.data() + rest.size())) {
        element.Fault("order=\"" + text + "\" is neither a layer nor a number");
    }
}

void ReadDrawn(const Element& element, Drawn& drawn) {
    if (element.Has("order")) ReadOrder(element, drawn);
    drawn.tint = element.Tint("tint", drawn.tint);
    drawn.alpha = element.Number("alpha", drawn.alpha);
    if (element.Has("shares")) drawn.ShareTint(element.Text("shares"));
}

// `picture` and `animation` may stand together or alone; one sprite serves both.
void MakeSprite(const Element& element) {
    if (element.object.Get<Sprite>()) return;
    auto& sprite = element.object.Add<Sprite>();
    if (element.Has("picture")) sprite.Show(element.Text("picture"));
    if (element.Has("animation")) sprite.layer = DrawLayer::Units;
    sprite.flipX = element.Flag("flip");
    sprite.size = element.Pair("size");
    sprite.SetSkin(element.Text("skin"));
    ReadDrawn(element, sprite);
}

void MakeAnimator(const Element& element) {
    MakeSprite(element);
    element.object.Add<Animator>(element.Text("animation"));
}

void MakeTiles(const Element& element) {
    auto& tiles = element.object.Add<Tiles>();
    tiles.layer = DrawLayer::Ground;
    tiles.Show(element.Text("picture"));
    tiles.size = element.Pair("size", {1, 1});
    tiles.scale = element.Number("tile", 1);
    ReadDrawn(element, tiles);
}

void MakeScatter(const Element& element) {
    Scatter::Plan plan;
    const std::string names = element.Text("picture");
    for (size_t from = 0; from <= names.size();) {
        const size_t end = std::min(names.find(',', from), names.size());
        plan.pictures.push_back(&Pictures::Get(std::string_view(names).substr(from, end - from)));
        from = end + 1;
    }
    plan.amount = element.Whole("amount", 10);
    plan.size = element.Pair("size", {10, 10});
    plan.seed = static_cast<uint64_t>(element.Whole("seed", 1));
    plan.turns = element.Flag("turns");
    plan.round = element.Flag("round");
    const Vec2 sizes = element.Pair("sizes", {0.8f, 1.2f});
    plan.smallest = sizes.x;
    plan.largest = sizes.y;
    plan.keepOff = element.Points("keepOff");
    plan.clear = element.Number("clear", 2);
    auto& scatter = element.object.Add<Scatter>();
    scatter.layer = DrawLayer::Ground;
    scatter.order = 1;
    scatter.Strew(std::move(plan));
    ReadDrawn(element, scatter);
}

void MakeTrail(const Element& element) {
    auto& trail = element.object.Add<Trail>();
    trail.layer = DrawLayer::Paths;
    const std::string style = element.Text(element.Has("picture") ? "picture" : "style", "sand");
    if (element.Has("oval")) {
        trail.LayOval(style, element.Pair("oval"));
    } else {
        const Vec2 width = element.Pair("width", {1, 1});
        trail.Lay(style, element.Points("points"), width.x, !element.Flag("straight"), width.y / width.x);
    }
    ReadDrawn(element, trail);
}

void MakeParticles(const Element& element) {
    auto& particles = element.object.Add<Particles>(element.Text("particles"));
    particles.strength = element.Number("strength", 1);
    particles.hidesWhenOver = element.Flag("hidesWhenOver");
}

void MakeCamera(const Element& element) {
    auto& camera = element.object.Add<Camera>();
    camera.size = element.Number("size", camera.size);
    camera.background = element.Tint("background", camera.background);
}

const bool taught = [] {
    Layout::TeachAttribute("picture", MakeSprite);
    Layout::TeachAttribute("animation", MakeAnimator);
    Layout::TeachAttribute("particles", MakeParticles);
    Layout::TeachElement("tiles", MakeTiles);
    Layout::TeachElement("scatter", MakeScatter);
    Layout::TeachElement("trail", MakeTrail);
    Layout::TeachElement("camera", MakeCamera);
    return true;
}();

}  // namespace
