#include "platform/physics/collider.h"
#include "platform/physics/physics_body.h"
#include "platform/stage/layout.h"

// What layouts say about colliders: see physics.h.

namespace {

using Element = Layout::Element;

Shape ReadShape(const Element& element) {
    const Vec2 offset = element.Pair("offset");
    if (element.Has("circle")) return Shape::Circle(element.Number("circle"), offset);
    if (element.Has("box")) return Shape::Box(element.Pair("box"), offset);
    if (element.Has("capsule")) return Shape::Capsule(element.Pair("capsule"), offset);
    Shape chain = Shape::Chain(element.Points("chain"), element.Number("thickness", 1));
    chain.offset = offset;
    return chain;
}

// Makes all colliders of an element at once, so that the main one comes before the one that senses, whatever the order
// of the attributes.
void MakeColliders(const Element& element) {
    if (element.object.Get<Collider>()) return;
    if (element.Has("circle") || element.Has("box") || element.Has("capsule") || element.Has("chain")) {
        element.object.Add<Collider>(ReadShape(element), element.Flag("trigger"));
    }
    if (!element.Has("senses")) return;
    element.object.Add<Collider>(Shape::Circle(element.Number("senses")), true).findable = false;
}

void MakeBody(const Element& element) {
    const std::string kind = element.Text("body");
    element.object.Add<PhysicsBody>().kinematic = kind == "kinematic";
    if (kind != "kinematic" && kind != "dynamic") {
        element.Fault("body=\"" + kind + "\" is neither dynamic nor kinematic");
    }
}

const bool taught = [] {
    for (const char* name : {"circle", "box", "capsule", "chain", "senses"}) {
        Layout::TeachAttribute(name, MakeColliders);
    }
    Layout::TeachAttribute("body", MakeBody);
    return true;
}();

}  // namespace
