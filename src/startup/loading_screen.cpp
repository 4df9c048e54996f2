/*
 * Keeps a bar gliding towards the loading step that the game has reached. Progress stores the
 * highest step in Puntos.account.loading, and LoadingScreen turns it into a share of the whole on
 * each frame, so whoever reports a step needs no access to the screen. Puntos.account.customscreen
 * chooses the season's pictures.
 */
#include "startup/loading_screen.h"

#include "platform/picture/animation.h"
#include "platform/services/device.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "state/account.h"

static const Behaviour known("LoadingScreen", Behaviour::Adds<LoadingScreen>);

namespace {

constexpr float steps = 25;
// The constant part lets the bar arrive instead of creeping ever closer. With 0.2 left it moves at
// 0.03 + 5 * 0.2 = 1.03 per second, and close to the step at about 0.03.
constexpr float slowest = 0.03f, quickening = 5;  // per second: parts of the whole way, and of what is left

}  // namespace

void Progress(float step) { Puntos.account.loading = std::max(Puntos.account.loading, step); }

std::string_view SeasonsPicture(std::string_view otherwise) {
    return Puntos.account.customscreen == 1   ? "title/winter"
           : Puntos.account.customscreen == 2 ? "title/halloween"
                                              : otherwise;
}

std::string_view SeasonsWord() {
    return Puntos.account.customscreen == 1   ? "title/word_winter"
           : Puntos.account.customscreen == 2 ? "title/word_halloween"
                                              : "title/word";
}

void CoverScene() { Layout::Load("panels/raid_loading").Need<Image>("spl").Show(SeasonsPicture("title/loading")); }

void LoadingScreen::Created() {
    lBar = owner.Need<Image>("way/lBar");
    ant = owner.Need<Image>("way/lBar/ant");
    owner.Need<Label>("betatx").SetText(std::string("v") + Device::Version());
    owner.Need<Image>("spl").Show(SeasonsPicture("title/loading"));
    owner.Need<Image>("word").Show(SeasonsWord());
    // Starts at the share already reached, so a bar in the second scene doesn't begin at zero
    // again.
    Show(Puntos.account.loading / steps);
}

// The bar glides from step to step.
void LoadingScreen::Frame() {
    const float whole = Puntos.account.loading / steps;
    Show(std::min(whole, shown + (slowest + quickening * (whole - shown)) * Clock::RealFrame()));
}

// An ant walks ahead of the filled part.
void LoadingScreen::Show(float share) {
    shown = lBar->fill = share;
    const Clip& walk = Animation::ClipNamed("ant/walking");
    const auto frame = static_cast<size_t>(Clock::Real() * walk.framesPerSecond);
    ant->picture = walk.frames[frame % walk.frames.size()];
    // Places count from the middle of the bar: with a width of 400, a share of 0.75 puts the ant
    // at 100, and a share of 0 at -200.
    ant->owner.SetLocalPosition({(share - 0.5f) * lBar->FullSize().x, ant->owner.LocalPosition().y});
}
