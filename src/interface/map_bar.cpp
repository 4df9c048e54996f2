#include "interface/map_bar.h"

#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"

static const Behaviour known("MapBar", Behaviour::Adds<MapBar>);

void MapBar::Show(const std::string& text) {
    owner.Need<Label>("text").SetText(text);
    Fill(0);
    owner.SetActive(true);
}

void MapBar::Fill(float share) { owner.Need<Image>("bar").fill = share; }

Routine MapBar::FillIn(float seconds) {
    for (float passed = 0; passed < seconds; passed += Clock::Frame()) {
        Fill(passed / seconds);
        co_await NextFrame();
    }
}

void MapBar::Hide() { owner.SetActive(false); }
