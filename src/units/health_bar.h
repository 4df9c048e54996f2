#pragma once

#include "platform/stage/component.h"

class Fighter;

/// Name and hit points over a fighter. Its object holds a bar "HPBar" and a label "hptext".
class HealthBar : public Component {
public:
    /// As he is now.
    void Show(const Fighter& fighter);
};
