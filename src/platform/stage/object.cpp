/*
 * Keeps the tree of objects in step with the scene. Changes of activity or parent are written to
 * the fields first, then Stage::Settle brings the scene into line with them. World places are
 * worked out through the parents on demand, never stored. Copying takes two passes: CopyTree
 * builds the twins and maps each original to its twin, then CopyInactive redirects references
 * through that map.
 */
#include "platform/stage/object.h"

#include "platform/stage/stage.h"
#include "platform/stage/stage_lists.h"

Object* Object::adding = nullptr;

namespace {
// A layer's number is its index here. Names are only added at the end, so numbers held by objects
// stay valid; "Default" comes first because objects start with layer 0.
std::vector<std::string> layers = {"Default"};
uint64_t bornSoFar = 0;
}  // namespace

Object::Object(std::string_view name) : name(name), tag(StageLists::TagWord("")), born(++bornSoFar) {}

Object::~Object() {
    while (!components.empty()) {
        Component* last = components.back();
        // Taken off the list before it is deleted, so that its destructor cannot find it through
        // Get.
        components.pop_back();
        delete last;
    }
    for (Object* child : children) delete child;
}

void Object::SetName(std::string_view text) { name = text; }

void Object::SetTag(std::string_view text) {
    if (*tag == text) return;
    if (inScene) StageLists::Remove(*this);
    tag = StageLists::TagWord(text);
    if (inScene) StageLists::Insert(*this);
}

const std::string& Object::Layer() const { return layers[static_cast<size_t>(layer)]; }

void Object::SetLayer(std::string_view text) {
    auto found = std::find(layers.begin(), layers.end(), text);
    if (found == layers.end()) found = layers.insert(layers.end(), std::string(text));
    layer = static_cast<int>(found - layers.begin());
}

void Object::SetActive(bool now) {
    if (destroyed && now) return;
    active = now;
    Stage::Settle(*this);
}

void Object::Destroy() {
    if (destroyed) return;
    // Both flags are set before Settle runs handlers: a handler that calls Destroy again returns
    // at once, and SetActive(true) can no longer revive the object.
    destroyed = true;
    active = false;
    Stage::Settle(*this);
    StageLists::Bury(*this);
}

Vec2 Object::ToWorld(Vec2 local) const {
    // Scale, then turn, then move. With scale 2, turn 180 and position (5, 0), the local point (1,
    // 0) becomes (2, 0), (-2, 0) and at last (3, 0).
    const Vec2 scaled = Turned(local * localScale, localTurn) + localPosition;
    return parent ? parent->ToWorld(scaled) : scaled;
}

Vec2 Object::ToLocal(Vec2 world) const {
    // Undoes ToWorld in reverse order, starting with the outermost parent. A scale of 0 cannot be
    // undone and gives 0 on that axis.
    const Vec2 way = Turned((parent ? parent->ToLocal(world) : world) - localPosition, -localTurn);
    return {localScale.x ? way.x / localScale.x : 0, localScale.y ? way.y / localScale.y : 0};
}

void Object::Attach(Object* to, bool keepPlace) {
    // Checked before anything changes, so the tree is still whole when this throws.
    for (Object* above = to; above; above = above->parent) {
        if (above == this) throw std::logic_error("\"" + name + "\" cannot be put below itself");
    }
    if (to == parent) return;
    // Has to be read while the old parent still counts.
    const Vec2 place = Position(), scale = Scale();
    const float turn = Turn();
    if (parent) {
        std::erase(parent->children, this);
    } else {
        StageLists::RemoveTop(*this);
    }
    parent = to;
    if (parent) {
        parent->children.push_back(this);
    } else {
        StageLists::AddTop(*this);
    }
    if (keepPlace) {
        SetPosition(place);
        SetTurn(turn);
        // A world scale of 2 below a parent of scale 4 needs a local scale of 0.5. Below a parent
        // of scale 0 the world scale is taken unchanged.
        const Vec2 above = parent ? parent->Scale() : Vec2{1, 1};
        localScale = {above.x ? scale.x / above.x : scale.x, above.y ? scale.y / above.y : scale.y};
    }
    Stage::Settle(*this);
}

std::vector<Object*> Object::Everything() {
    std::vector<Object*> all{this};
    for (size_t i = 0; i < children.size(); ++i) {
        const auto below = children[i]->Everything();
        all.insert(all.end(), below.begin(), below.end());
    }
    return all;
}

Object* Object::Child(std::string_view path) const {
    const size_t slash = path.find('/');
    const std::string_view first = path.substr(0, slash);
    for (Object* child : children) {
        if (child->name != first || child->destroyed) continue;
        if (slash == path.npos) return child;
        // If this child lacks the rest of the path, the search goes on with later siblings of the
        // same name.
        if (Object* found = child->Child(path.substr(slash + 1))) return found;
    }
    return nullptr;
}

Object& Object::Need(std::string_view path) const {
    Object* found = Child(path);
    CheckNeed(found, path, "object");
    static Object& nowhere = *new Object("missing");  // keeps the loading going, so that one message can list all
    return found ? *found : nowhere;
}

void Object::CheckNeed(bool found, std::string_view path, const char* what) const {
    if (found) return;
    Stage::Missing(std::string(what) + " \"" + Path() + (path.empty() ? "" : "/") + std::string(path) + "\"");
}

int Object::SiblingIndex() const {
    const auto& siblings = parent ? parent->children : StageLists::Top();
    return static_cast<int>(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

void Object::SetSiblingIndex(int index) {
    auto& siblings = parent ? parent->children : StageLists::Top();
    std::erase(siblings, this);
    // The index counts places without this object, which was just erased: moving a to 1 in a, b, c
    // gives b, a, c.
    siblings.insert(siblings.begin() + std::clamp(index, 0, static_cast<int>(siblings.size())), this);
}

Object& Object::AddChild(std::string_view childName) {
    Object* child = new Object(childName);
    child->parent = this;
    children.push_back(child);
    Stage::Settle(*child);
    return *child;
}

std::string Object::Path() const { return parent ? parent->Path() + "/" + name : name; }

void Object::Adopt(Component* component, const Component::Type& type) {
    component->type = &type;
    components.push_back(component);
    if (inScene) Stage::Waken({this});
}

Object* Object::CopyTree(std::unordered_map<const Living*, Living*>& copies) const {
    Object* copy = new Object(name);
    copies[this] = copy;
    copy->tag = tag;
    copy->layer = layer;
    copy->localPosition = localPosition;
    copy->localTurn = localTurn;
    copy->localScale = localScale;
    copy->active = active;
    // Component copies are constructed with `copy` as the object being added to. The former value
    // is put back afterwards, since a copy may be made while another component is under
    // construction.
    Object* before = std::exchange(adding, copy);
    for (const Component* component : components) {
        Component* twin = component->type->copy(*component);
        twin->type = component->type;
        copy->components.push_back(twin);
        copies[component] = twin;
    }
    adding = before;
    for (const Object* child : children) {
        if (child->destroyed) continue;
        Object* twin = child->CopyTree(copies);
        twin->parent = copy;
        copy->children.push_back(twin);
    }
    return copy;
}

Object& Object::CopyInactive() const {
    std::unordered_map<const Living*, Living*> copies;
    // Has to exist before CopyTree runs, because only references made during its lifetime are
    // noted for Redirect.
    Copying copying;
    Object* copy = CopyTree(copies);
    copying.Redirect([&](const Living* original) {
        const auto found = copies.find(original);
        return found == copies.end() ? nullptr : found->second;
    });
    // The copy has no parent, so its local place and turn must be the original's world ones.
    copy->localPosition = Position();
    copy->localTurn = Turn();
    copy->active = false;
    StageLists::AddTop(*copy);
    return *copy;
}
