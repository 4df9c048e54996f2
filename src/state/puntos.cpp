#include "state/puntos.h"

GameState Puntos;

Upgrades* CreatureState::GetCr(int species) const {
    const auto found = std::ranges::find(mejoras, species, [](const auto& record) { return record->cr; });
    return found == mejoras.end() ? nullptr : found->get();
}
