#pragma once

#include "platform/stage/component.h"

/// One of eight seed pods with which ants shoot at the great frog. Every shot is seen on all screens, and costs the
/// frog hit points on the shooter's.
class CoopCannon : public Component {
public:
    static constexpr int amount = 8;
    /// 1 to 8.
    static CoopCannon& Of(int number);

    int number = 0;  ///< 1 to 8

    void Created() override;
    /// It points at the frog, wherever that one sits.
    void Frame() override;

    /// This player's ant has shot, as well as 1, 2, 4 or 6 of 6.
    void Fire(int quality);
    void FireOthers();
    /// Somebody holds it.
    void Charge(bool on);
    /// While it is hidden nobody can hold it, and what has been shot flies on.
    void Show(bool shown);

private:
    Routine Fly(int damage);

    Ref<Object> gun, ball;
};
