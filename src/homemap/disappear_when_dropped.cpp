/*
 * Takes a dropped piece out of the scene. With an instance present, a routine fades it for about a
 * second and then deactivates it; without one it is deactivated at once.
 */
#include "homemap/disappear_when_dropped.h"

#include "homemap/under_way.h"
#include "platform/picture/sprite.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"

static const Behaviour known("DisappearWhenDropped", Behaviour::Adds<DisappearWhenDropped>);

void DisappearWhenDropped::Dropped(Object& piece) {
    UnderWay::Over(piece);
    if (The()) {
        The()->Start(The()->Fade(piece));
    } else {
        piece.SetActive(false);
    }
}

Routine DisappearWhenDropped::Fade(Ref<Object> piece) {
    const std::string tag = piece->Name() == "ResiItem" || piece->Name() == "DewItem" ? "Pickable" : piece->Tag();
    piece->SetTag("TerrainToWalk");  // it can be walked over, and no longer selected
    Ref<Sprite> sprite = piece->Get<Sprite>();
    // Subtracting the frame's time makes the fade last equally long at any frame rate.
    for (float alpha = 1; alpha > 0 && piece.SameLife() && sprite; alpha -= Clock::Frame()) {
        sprite->alpha = alpha;
        co_await NextFrame();
    }
    if (!piece.SameLife()) co_return;  // it has been taken from its pool again
    // The object will be used again, so its full alpha and tag must be back first.
    if (sprite) sprite->alpha = 1;
    piece->SetTag(tag);
    piece->SetActive(false);
}
