/*
 * Indexes the objects in the scene, by tag and all together, both sorted by Born, and keeps the
 * top-level objects and those waiting for deletion. Binary search relies on that order, so Born
 * must not change while an object is listed.
 */
#include "platform/stage/stage_lists.h"

#include "platform/stage/object.h"

namespace {
// is_transparent lets a string_view be looked up without making a string.
struct Hash {
    using is_transparent = void;
    size_t operator()(std::string_view text) const { return std::hash<std::string_view>()(text); }
};
// Tags are not erased, and map nodes stay put, so pointers from TagWord remain valid.
std::unordered_map<std::string, std::vector<Object*>, Hash, std::equal_to<>> byTag;
std::vector<Object*> inScene, top;
std::vector<Ref<Object>> buried;

bool Older(const Object* a, const Object* b) { return a->Born() < b->Born(); }

void InsertInto(std::vector<Object*>& list, Object* object) {
    // A returning object regains its place: 3 goes between 1 and 4.
    list.insert(std::upper_bound(list.begin(), list.end(), object, Older), object);
}

void RemoveFrom(std::vector<Object*>& list, Object* object) {
    // Relies on each Born being unique; an object that is not listed changes nothing.
    const auto found = std::lower_bound(list.begin(), list.end(), object, Older);
    if (found != list.end() && *found == object) list.erase(found);
}
}  // namespace

const std::string* StageLists::TagWord(std::string_view tag) {
    auto found = byTag.find(tag);
    if (found == byTag.end()) found = byTag.emplace(std::string(tag), std::vector<Object*>()).first;
    return &found->first;
}

void StageLists::Insert(Object& object) {
    // The tag must have gone through TagWord before, as the result of find is not checked.
    InsertInto(byTag.find(object.Tag())->second, &object);
    InsertInto(inScene, &object);
}

void StageLists::Remove(Object& object) {
    RemoveFrom(byTag.find(object.Tag())->second, &object);
    RemoveFrom(inScene, &object);
}

const std::vector<Object*>& StageLists::WithTag(std::string_view tag) {
    static const std::vector<Object*> none;
    const auto found = byTag.find(tag);
    return found == byTag.end() ? none : found->second;
}

const std::vector<Object*>& StageLists::InScene() { return inScene; }

std::vector<Object*>& StageLists::Top() { return top; }
void StageLists::AddTop(Object& object) { top.push_back(&object); }
void StageLists::RemoveTop(Object& object) { std::erase(top, &object); }

void StageLists::Bury(Object& object) { buried.push_back(object); }
std::vector<Ref<Object>> StageLists::TakeBuried() { return std::exchange(buried, {}); }
