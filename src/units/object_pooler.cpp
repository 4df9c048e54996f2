/*
 * Gets pooled objects by passing the tag on to Pool.
 */
#include "units/object_pooler.h"

#include "platform/stage/pool.h"

Object* ObjectPooler::GetPooledObject(std::string_view tag) { return Pool::TakeByTag(tag); }
