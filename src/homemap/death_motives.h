#pragma once

#include "texts/text.h"

/// What the player reads when the ant has died, by the number that its killer gives: 1 to 24. Other numbers say
/// nothing.
Text DeathText(int motive);
