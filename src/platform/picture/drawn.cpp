#include "platform/picture/drawn.h"

#include "platform/picture/map_drawing.h"

Colour& Tint::Named(std::string_view name) {
    static std::map<std::string, Colour, std::less<>> tints;
    const auto found = tints.find(name);
    return found == tints.end() ? tints.emplace(name, Colour{}).first->second : found->second;
}

Drawn::Drawn() { MapDrawing::Add(*this); }
Drawn::Drawn(const Drawn& other)
    : Component(other),
      layer(other.layer),
      order(other.order),
      tint(other.tint),
      alpha(other.alpha),
      visible(other.visible),
      shared(other.shared) {
    MapDrawing::Add(*this);
}
Drawn::~Drawn() { MapDrawing::Remove(*this); }

Tween Drawn::Fade(float to, float seconds) {
    return Tweens::Value(*this, "alpha", alpha, to, seconds, [this](float value) { alpha = value; });
}
