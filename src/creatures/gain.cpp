/*
 * Takes a pooled object, fills in icon and text before switching it on, and shows nothing if the
 * pool has none.
 */
#include "creatures/gain.h"

#include "platform/stage/pool.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"

void ShowGain(Vec2 place, std::string_view icon, const std::string& text) {
    Object* gain = Pool::Take("Gain");
    if (!gain) return;
    gain->Need<Image>("plate/icon").Show(icon);
    gain->Need<Label>("plate/amount").SetText(text);
    gain->SetPosition(place);
    gain->SetActive(true);
}
