#include "homemap/parallax.h"

#include "platform/picture/camera.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"

static const Behaviour known("Parallax", Behaviour::Adds<Parallax>);

void Parallax::Started() { start = owner.Position(); }

void Parallax::LateFrame() {
    const Camera* camera = Camera::The();
    if (init && camera) owner.SetPosition(camera->owner.Position() * Vec2{parallaxfxside, parallaxfx} + start);
}
