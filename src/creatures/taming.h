#pragma once

#include "platform/stage/single.h"

class MapBar;
struct Species;

/// The creature in the creatures' chamber: it lies there under a progress bar until it joins the army. There is one at
/// a time.
///
/// The taming goes on while the game is closed. At its end the server has to be reached: if the game is offline, the
/// creature joins once the connection is back, or when the map opens again.
class Taming : public Single<Taming> {
public:
    void Created() override;
    void Frame() override;

    void StartCapture(const Species& species, int skin);
    /// Goes on with the taming that was saved.
    void ResumeCapture();

private:
    void LayDown(const Species& species);
    void ShowTime(float whole);
    void AddToArmy();

    Ref<MapBar> bar;
    Ref<Object> creature;
    const Species* tamed = nullptr;
    bool running = false;  // the taming is going on
};
