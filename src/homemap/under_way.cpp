#include "homemap/under_way.h"

#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "state/home_map.h"
#include "state/stocks.h"

static const Behaviour known("UnderWay", Behaviour::Adds<UnderWay>);

namespace {

struct Load {
    Ref<Object> piece;
    Ref<Object> source;                // or
    int* store = nullptr;              // or
    std::shared_ptr<DeadInsect> gone;  // a carcass of which nothing else is left

    /// Carcasses come from a pool: if the same object is used again, it is another source.
    bool IsFrom(const Object& object) const { return source == &object && source.SameLife(); }
};
std::vector<Load> loads;

}  // namespace

void UnderWay::Take(Object& piece, Object& source) {
    Over(piece);
    loads.push_back({.piece = piece, .source = source});
}

void UnderWay::Take(Object& piece, int* store) {
    Over(piece);
    loads.push_back({.piece = piece, .store = store});
}

void UnderWay::Over(const Object& piece) {
    const auto load = std::ranges::find_if(loads, [&piece](const Load& one) { return one.piece == &piece; });
    if (load == loads.end()) return;
    if (load->gone && --load->gone->ammount < 1) std::erase(Puntos.map.deadresinsects, load->gone);
    loads.erase(load);
}

int UnderWay::From(const Object& source) {
    return static_cast<int>(std::ranges::count_if(loads, [&source](const Load& one) { return one.IsFrom(source); }));
}

int UnderWay::From(int* store) { return static_cast<int>(std::ranges::count(loads, store, &Load::store)); }

void UnderWay::Emptied(const Object& carcass) {
    auto& bodies = Puntos.map.deadresinsects;
    const auto body = std::ranges::find_if(bodies, [&carcass](const auto& one) { return one->obj == &carcass; });
    if (body == bodies.end()) return;
    (*body)->source = Puntos.map.sourceinsect == &carcass;
    (*body)->ammount = From(carcass);
    (*body)->obj = nullptr;
    for (Load& load : loads) {
        if (load.IsFrom(carcass)) load.gone = *body;
    }
    if ((*body)->ammount < 1) return void(bodies.erase(body));
    std::rotate(bodies.begin(), body, body + 1);  // if there are too many carcasses, this one is removed first
}

void UnderWay::PutBack() {
    for (const Load& load : loads) {
        if (load.store) Stocks::Add({load.store, 1});
    }
    std::erase_if(loads, [](const Load& load) { return load.store; });
}

// Not when the map closes: other objects still save while it is being removed.
void UnderWay::Created() { loads.clear(); }
