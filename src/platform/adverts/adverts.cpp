/*
 * Keeps one flag for a loaded advert: Load sets it after a second, and Show uses it up and opens a
 * card. The card freezes game time, counts down from ten, pays the reward and closes itself, or is
 * closed early by its button.
 */
#include "platform/adverts/adverts.h"

#include "platform/stage/clock.h"
#include "platform/stage/component.h"
#include "platform/stage/layout.h"
#include "platform/widgets/button.h"
#include "platform/widgets/label.h"

Adverts::Manner Adverts::manner = Manner::Works;

namespace {

bool held = false;

/// Stands in for a video advert: counts down, then pays the reward.
class AdvertCard : public Component {
public:
    Adverts::Events events;

    void Created() override {
        owner.Need<Button>("closead").pressed = [this] { Close(); };
    }
    void Started() override {
        Clock::frozen = true;
        Start(Play());
    }
    void Disabled() override { Clock::frozen = false; }

private:
    Routine Play() {
        for (int left = 10; left > 0; --left) {
            owner.Need<Label>("seconds").SetText(std::to_string(left));
            co_await RealSeconds(1);
        }
        if (events.rewarded) events.rewarded(1);
        Close();
    }
    void Close() {
        // Copied first, so that the call below doesn't rely on the card's own members after its
        // object is destroyed.
        const auto closed = events.closed;
        owner.Destroy();
        if (closed) closed("");
    }
};

const Behaviour known("AdvertCard", Behaviour::Adds<AdvertCard>);

}  // namespace

Answer<std::string> Adverts::Load() {
    held = false;
    co_await AfterRealSeconds(1);
    if (manner == Manner::LoadsNone) co_return "no advert left";
    held = true;
    co_return "";
}

bool Adverts::Ready() { return held; }

void Adverts::Show(Events events) {
    // The flag is cleared even if `manner` then forbids showing, so each further Show needs a new
    // Load.
    const bool opens = std::exchange(held, false) && manner != Manner::ShowsNone;
    if (!opens) return events.closed("the advert does not open");
    Layout::Load("panels/advert").Need<AdvertCard>("").events = std::move(events);
}
