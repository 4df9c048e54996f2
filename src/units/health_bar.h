#pragma once

#include "platform/stage/component.h"

class Fighter;

/// Name and hit points over a fighter. Its object holds a bar "HPBar", and may hold a label "hptext".
class HealthBar : public Component {
public:
    /// Shows the fighter's current hit points. The bar is smaller and fainter while the fighter is unhurt.
    void Show(const Fighter& fighter);
    /// Hides the bar after so many seconds. Another call restarts the wait.
    void HideAfter(float seconds);
    /// Shows so many stars over the bar. Only for a bar with a child "stars".
    void ShowStars(int amount) const;

private:
    RoutineHandle hiding;
};
