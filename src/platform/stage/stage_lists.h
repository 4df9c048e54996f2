#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/stage/ref.h"

class Object;

/// The stage's own lists: objects in the scene, by tag and in order of creation. Only the stage and its objects use it.
class StageLists {
public:
    static const std::string* TagWord(std::string_view tag);
    static void Insert(Object& object);
    static void Remove(Object& object);
    static const std::vector<Object*>& WithTag(std::string_view tag);
    static const std::vector<Object*>& InScene();

    static std::vector<Object*>& Top();
    static void AddTop(Object& object);
    static void RemoveTop(Object& object);

    /// Objects to delete at the end of the frame; some may be deleted earlier, together with a parent.
    static void Bury(Object& object);
    static std::vector<Ref<Object>> TakeBuried();
};
