#pragma once

#include <deque>
#include <memory>

#include "platform/stage/single.h"
#include "state/home_map.h"

class Fighter;
struct Species;

/// What happens to a creature that has fallen in the meadow: it is cut up for its parts, or carried into the creatures'
/// chamber and tamed. The player decides in a window that can't be closed otherwise; if a second creature falls, it
/// waits for its turn.
///
/// Until then the body lies where it fell, and nothing is decided. A player who leaves the map meanwhile finds the
/// creature alive again, with a single hit point.
class Defeat : public Single<Defeat> {
public:
    void Created() override;
    void Frame() override;
    void Disabled() override;

    /// True while the player hasn't decided about a creature. Until then no other one can be attracted.
    static bool Asks() { return The() && !The()->bodies.empty(); }

    /// Asks about a creature that has just fallen. `skin` is the one that it wore.
    void ShowAlertInsectWindow(Fighter& fallen, int skin);
    /// While offline, nothing happens and the window stays open.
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
    /// The player has decided about the first body: it is removed and counted, and the next one is shown.
    void Settle();

    std::deque<Body> bodies;
    Ref<Object> window;
    bool capting = false;  // a press of one of the two buttons is being handled
};
