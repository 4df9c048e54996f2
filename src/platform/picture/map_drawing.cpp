#include "platform/picture/map_drawing.h"

#include "platform/picture/canvas.h"
#include "platform/picture/drawn.h"
#include "platform/picture/letters.h"
#include "platform/picture/painter.h"
#include "platform/picture/textures.h"
#include "platform/picture/window.h"
#include "platform/stage/object.h"

namespace {

// Everything on the stage that can be drawn, hidden or not.
std::vector<Drawn*>& All() {
    static std::vector<Drawn*> all;
    return all;
}

struct Turn {
    uint64_t key;  // layer, order, pass, age
    const Drawn* drawn;
    int pass;
};

uint64_t KeyOf(const Drawn& drawn, int pass) {
    const auto order = static_cast<uint64_t>(std::clamp(drawn.order, -0x8000, 0x7fff) + 0x8000);
    return static_cast<uint64_t>(drawn.layer) << 60 | order << 44 | static_cast<uint64_t>(pass) << 40 |
           (drawn.owner.Born() & 0xffffffffff);
}

bool Shown(const Drawn& drawn) { return drawn.visible && drawn.alpha > 0 && drawn.owner.InScene(); }

}  // namespace

void MapDrawing::Add(Drawn& drawn) {
    drawn.place = All().size();
    All().push_back(&drawn);
}

void MapDrawing::Remove(Drawn& drawn) {
    Drawn* last = All().back();
    All()[drawn.place] = last;
    last->place = drawn.place;
    All().pop_back();
}

Painter& MapDrawing::ThePainter() {
    static Painter painter;
    return painter;
}

void MapDrawing::DrawMap(Painter& painter, const Area& view, bool marks) {
    static std::vector<Turn> turns;
    turns.clear();
    const Area near{view.middle, view.size * 2};
    for (const Drawn* drawn : All()) {
        if (!Shown(*drawn)) continue;
        const bool ground = drawn->layer <= DrawLayer::Paths;
        if (marks ? !ground && drawn->layer != DrawLayer::Map : drawn->layer == DrawLayer::Map) continue;
        const Area bounds = drawn->Bounds();
        if (!bounds.Meets(near)) continue;
        drawn->Prepare();
        if (!bounds.Meets(view)) continue;
        for (int pass = 0; pass < drawn->Passes(); ++pass) turns.push_back({KeyOf(*drawn, pass), drawn, pass});
    }
    std::sort(turns.begin(), turns.end(), [](const Turn& a, const Turn& b) { return a.key < b.key; });
    for (const Turn& turn : turns) turn.drawn->Draw(painter, turn.pass);
}

void MapDrawing::Prepare(const Area& view) {
    for (const Drawn* drawn : All()) {
        if (Shown(*drawn) && drawn->Bounds().Meets(view)) drawn->Prepare();
    }
}

void MapDrawing::DrawFrame(bool present) {
    Painter& painter = ThePainter();
    const Vec2 window = Window::Size();
    const Area all{window / 2, window};
    const Camera* camera = Camera::The();
    painter.Begin(window, camera ? camera->background : Colour::Hex(0x2b1d14));
    if (camera) {
        painter.Look(camera->View(), all);
        DrawMap(painter, camera->View(), false);
    }
    if (Canvas::drawInterface) {
        painter.Look({{}, Canvas::Size()}, all);
        Canvas canvas(painter);
        Canvas::drawInterface(canvas);
    }
    painter.End();
    Textures::DropUnused();
    Letters::TidyUp();
    if (present) Window::Present();
}
