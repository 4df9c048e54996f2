#pragma once

/// Values of `Puntos.events.evento` for the seasonal events that have rules of their own. What all events share is in
/// `seasonalEvents`.
struct Feast {
    static constexpr int christmas = 2, easter = 4, anniversary = 5, summer = 11;
};
