#pragma once

#include "platform/stage/component.h"

class ArmyCommand;
class Button;
class Fighter;
class Image;
class Label;

/// At a puddle the player's ant drinks its fill, and can then spit once at a boss. In rooms with soldiers it only
/// drinks when it has none left, or when the player has bought the booster for it.
class Spitting : public Component {
public:
    void Created() override;
    void Started() override;
    void OverlapStay(const Touch& touch) override;
    void OverlapEnd(const Touch& touch) override;

    void Spit();
    /// Lets an ant spit: the player's own, or a friend's.
    static void Shoot(Object& ant);
    /// The ant loses what it has drunk, for example when it dies or takes hold of a cannon.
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
