#pragma once

#include <deque>
#include <memory>

#include "platform/stage/single.h"
#include "state/home_map.h"

class Fighter;
struct Species;

/// What becomes of a creature that has fallen in the meadow: it is cut up for its parts, or carried into the creatures'
/// chamber and tamed. The player says so in a window that has no other way out; a second one waits for its turn.
///
/// Until then the body lies where it fell, and nothing is decided. Who leaves the map meanwhile finds the creature
/// alive again, if barely.
class Defeat : public Single<Defeat> {
public:
    void Created() override;
    void Disabled() override;

    /// The player has not said yet what becomes of a creature. Until then no other one can be attracted.
    static bool Asks() { return The() && !The()->bodies.empty(); }

    /// It has just fallen, in the skin that it wore.
    void ShowAlertInsectWindow(Fighter& fallen, int skin);
    /// Offline nothing happens, and the window stays.
    Handler Kill();
    Handler Capture();

private:
    struct Body {
        Ref<Object> creature;
        const Species& species;
        int skin;
        std::shared_ptr<DeadInsect> remains;
    };
    void ShowFirst();
    /// The first one is dead, and counts.
    void Settle();

    std::deque<Body> bodies;
    Ref<Object> window;
    bool capting = false;  // one of the two buttons was pressed
};
