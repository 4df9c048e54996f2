#pragma once

#include "platform/stage/component.h"

class Fighter;

/// Name and hit points over a fighter. Its object holds a bar "HPBar", and may hold a label "hptext".
class HealthBar : public Component {
public:
    /// As he is now.
    void Show(const Fighter& fighter);
    /// Over the bar, for one that has "stars".
    void ShowStars(int amount) const;
};
