#include "units/arena.h"

namespace {
std::vector<Arena*> arenas;  // in the order in which they were made
}

Arena::Arena() { arenas.push_back(this); }
Arena::~Arena() { std::erase(arenas, this); }

Arena* Arena::At(Vec2 place) {
    const auto last =
        std::find_if(arenas.rbegin(), arenas.rend(), [place](Arena* arena) { return arena->Holds(place); });
    return last == arenas.rend() ? nullptr : *last;
}
