#pragma once

#include "platform/stage/single.h"

class MapBar;
struct Species;

/// The creature in the creatures' chamber: it lies there under a bar until it joins the army. There is one at a time.
///
/// Its time goes on while the game is closed. When it is over, the server must hear of it: offline, the creature
/// joins once the connection is back, or when the map opens again.
class Taming : public Single<Taming> {
public:
    void Created() override;
    void Frame() override;

    void StartCapture(const Species& species, int skin);
    /// Goes on with the one that was saved.
    void ResumeCapture();

private:
    void LayDown(const Species& species);
    void ShowTime(float whole);
    void AddToArmy();

    Ref<MapBar> bar;
    Ref<Object> creature;
    const Species* tamed = nullptr;
    bool running = false;  // its time
};
