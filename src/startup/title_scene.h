#pragma once

#include "platform/stage/single.h"

/// The title: the way into the game, signed in or as a guest.
class TitleScene : public Single<TitleScene> {
public:
    void Created() override;
    void Started() override;
    void Frame() override;

    void Buttonchecklogged();
    void GuestBT();

private:
    Ref<Object> startbt;
    bool leaving = false;
};
