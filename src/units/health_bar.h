#pragma once

#include "platform/stage/component.h"

class Fighter;

/// Name and hit points over a fighter. Its object holds a bar "HPBar", and may hold a label "hptext".
class HealthBar : public Component {
public:
    /// As he is now: half as large and as strong while he is unhurt.
    void Show(const Fighter& fighter);
    /// Unless it is told so again, it goes after so many seconds.
    void HideAfter(float seconds);
    /// Over the bar, for one that has "stars".
    void ShowStars(int amount) const;

private:
    RoutineHandle hiding;
};
