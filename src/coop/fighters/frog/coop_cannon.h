#pragma once

#include "platform/stage/component.h"

/// One of eight seed pods with which ants shoot at the great frog. All screens show every shot, but only the shooter's
/// game counts the damage and reports it.
class CoopCannon : public Component {
public:
    static constexpr int amount = 8;
    /// 1 to 8.
    static CoopCannon& Of(int number);

    int number = 0;  ///< 1 to 8

    void Created() override;
    /// It points at the frog, wherever the frog sits.
    void Frame() override;

    /// This player's ant has shot. `quality` is 1, 2, 4 or, for a perfect shot, 6.
    void Fire(int quality);
    void FireOthers();
    /// Shows whether somebody holds it.
    void Charge(bool on);
    /// While it is hidden nobody can hold it, but a ball in the air flies on.
    void Show(bool shown);

private:
    Routine Fly(int damage);

    Ref<Object> gun, ball;
};
