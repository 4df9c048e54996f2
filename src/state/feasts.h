#pragma once

/// The feasts that do something of their own, as `Puntos.events.evento` has them. What all have in common stands in the
/// table of seasonal events.
struct Feast {
    static constexpr int christmas = 2, easter = 4, anniversary = 5, summer = 11;
};
