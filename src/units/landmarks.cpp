/*
 * Finds scene objects by name and keeps the results from call to call. Landmark reads the object's
 * position anew each time, while Way gives the children's positions as they were when the object
 * was found.
 */
#include "units/landmarks.h"

#include "platform/stage/stage.h"

namespace {

struct Known {
    Ref<Object> object;  // becomes null with the end of its scene
    std::vector<Vec2> children;
};

const Known& Look(std::string_view name) {
    static std::map<std::string, Known, std::less<>> known;
    auto found = known.find(name);
    // A null object means that its scene has ended or that it wasn't found, so the search runs
    // again and replaces the old points.
    if (found != known.end() && found->second.object) return found->second;
    Object* object = Stage::Find(name);
    if (!object) Stage::Missing("landmark \"" + std::string(name) + "\"");
    Known& look = known.insert_or_assign(std::string(name), Known{object, {}}).first->second;
    if (object) {
        for (const Object* child : object->Children()) look.children.push_back(child->Position());
    }
    return look;
}

}  // namespace

Vec2 Landmark(std::string_view name) {
    const Known& known = Look(name);
    return known.object ? known.object->Position() : Vec2{};
}

const std::vector<Vec2>& Way(std::string_view name) { return Look(name).children; }

void ShowScenery(std::string_view name, bool shown) {
    if (Object* object = Stage::FindAlsoInactive(name)) object->SetActive(shown);
}
