#include "persistence/online.h"
#include "platform/services/notifications.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/stage.h"
#include "platform/widgets/label.h"
#include "texts/lang.h"
#include "texts/news.h"

namespace {

/// The warning of closing the game. It only counts while the player can read it.
struct {
    Ref<Object> shown;
    double second = 0;  ///< when it appeared
    uint64_t frame = 0;
} warned;

}  // namespace

bool Online::HoldsQuit() {
    if (!offline) return false;
    constexpr double doubleClick = 0.5;
    constexpr uint64_t drawn = 3;  // frames: after a long one, the player has seen nothing yet
    if (warned.shown && Clock::Real() >= warned.second + doubleClick && Clock::Count() >= warned.frame + drawn)
        return false;
    Stage::HoldQuit();
    if (!warned.shown) WarnOfClosing();
    return true;
}

/// Above everything else, whatever the scene shows, and on the desktop: a window that is being closed may be hidden.
void Online::WarnOfClosing() {
    constexpr float readable = 10;
    Warn(Warning::Offline);
    const Text reason = WarningText();
    Object& warning = Layout::Load("panels/closing_loses");
    warning.Need<Label>("").SetText(Join({reason, "\n", Lang::closingloses}));
    warned = {warning, Clock::Real(), Clock::Count()};
    AfterRealSeconds(readable).Then([shown = warned.shown](auto) {
        if (shown) TakeWarningAway();
    });
    Notifications::show(reason, Lang::closingloses);
}

void Online::TakeWarningAway() {
    if (warned.shown) warned.shown->Destroy();
    warned = {};
}
