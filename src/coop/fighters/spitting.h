#pragma once

#include "platform/stage/component.h"

class ArmyCommand;
class Button;
class Fighter;
class Image;
class Label;

/// At a puddle the player's ant drinks its fill, and can spit once at a boss from then on. Where there are soldiers it
/// only does so when it has none left, or has bought this.
class Spitting : public Component {
public:
    void Created() override;
    void Started() override;
    void OverlapStay(const Touch& touch) override;
    void OverlapEnd(const Touch& touch) override;

    void Spit();
    /// What one sees of it: also of a friend's ant.
    static void Shoot(Object& ant);
    /// What it has drunk is gone: it has died, or needs its jaws for something else.
    void Lose();
    /// It has drunk its fill.
    bool Full() const { return full; }

private:
    bool Thirsty() const;
    Routine Drink();
    void Show(bool shown) const;

    Ref<Fighter> fighter;
    Ref<ArmyCommand> army;
    Ref<Object> drinkobj;
    Ref<Image> drinkbar;
    Ref<Label> drinktx;
    Ref<Button> spitbt;
    RoutineHandle drinking;
    bool full = false;
};
