#pragma once

#include <string_view>

class Object;

/// Hands out free objects by the tag that their template carries. Place it, write its fields, then SetActive(true); it
/// goes back by being switched off. Null when the pool has none left and may not grow.
class ObjectPooler {
public:
    static Object* GetPooledObject(std::string_view tag);
};
