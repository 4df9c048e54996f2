#pragma once

class Object;

/// Puts on an ant of either side what its colony wears, as far as the two can still be told apart.
void DressForRaid(const Object& ant);
