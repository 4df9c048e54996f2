#pragma once

#include <deque>
#include <memory>

#include "platform/stage/single.h"
#include "state/home_map.h"

class Fighter;
struct DeadInsect;
struct Species;

/// What becomes of a creature that has fallen in the meadow: it is cut up for its parts, or carried into the creatures'
/// chamber and tamed. The player says so in a window that has no other way out; a second one waits for its turn.
///
/// Until then the body lies where it fell. Who leaves the map meanwhile finds it as if it had been killed.
class Defeat : public Single<Defeat> {
public:
    void Created() override;
    void Disabled() override;

    /// It has just fallen, in the skin that it wore.
    void ShowAlertInsectWindow(Fighter& fallen, int skin);
    /// Without a line nothing happens, and the window stays.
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
    void ForgetFirst();
    /// The saved colony hears that it is dead and lies there.
    static void Save(const Body& body);

    std::deque<Body> bodies;
    Ref<Object> window;
    bool capting = false;  // one of the two buttons was pressed
};
