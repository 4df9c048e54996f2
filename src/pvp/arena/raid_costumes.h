#pragma once

class Object;

/// Dresses an ant of either side as its colony does, unless the two sides would look alike.
void DressForRaid(const Object& ant);
