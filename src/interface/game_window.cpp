#include "interface/game_window.h"

#include "interface/menus.h"
#include "interface/sound_fxs.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "platform/widgets/button.h"
#include "platform/widgets/panel.h"
#include "state/home_map.h"

static const Behaviour known("Window", Behaviour::Adds<GameWindow>);
using Stands = GameWindow::Stands;
static const Behaviour sideKnown("SideWindow", [](Object& object) { object.Add<GameWindow>(Stands::Apart); });
static const Behaviour topKnown("TopWindow", [](Object& object) { object.Add<GameWindow>(Stands::OnTop); });

namespace {

std::vector<GameWindow*> open;

/// The window on which this one lies.
GameWindow* Under(const GameWindow& window) {
    const Object* parent = window.owner.Parent();
    return parent ? parent->Above<GameWindow>() : nullptr;
}

/// A button's `opens="armypanel"`: the path is looked for in every object around the button, the nearest first.
class OpensWindow : public Component {
public:
    std::string path;

    void Created() override {
        const Ref<GameWindow> window = Find();
        if (!window) return Stage::Missing("window \"" + path + "\" of \"" + owner.Path() + "\"");
        owner.Need<Button>("").pressed = [window] { window->Toggle(); };
    }

private:
    GameWindow* Find() const {
        for (const Object* around = owner.Parent(); around; around = around->Parent()) {
            if (const Object* panel = around->Child(path)) return panel->Get<GameWindow>();
        }
        return nullptr;
    }
};

const bool taught = [] {
    Layout::TeachAttribute("opens", [](const Layout::Element& element) {
        element.object.Add<OpensWindow>().path = element.Text("opens");
    });
    return true;
}();

}  // namespace

void GameWindow::Created() {
    if (const Object* close = owner.Child("close")) close->Need<Button>("").pressed = [this] { Toggle(); };
}

bool GameWindow::IsOpen() const { return owner.Active(); }

void GameWindow::Open() {
    ++openings;
    if (IsOpen()) return;
    if (stands == Stands::Alone && !Under(*this)) Menus::DisableOtherWindows();
    owner.SetActive(true);
    if (opened) opened();
}

void GameWindow::Close() {
    if (!IsOpen()) return;
    leaving = false;
    for (GameWindow* window : std::vector(open)) {
        if (window->GoesWith(*this)) window->Close();
    }
    leaving = waiting || std::ranges::count(open, this, [](const GameWindow* window) { return Under(*window); });
    if (leaving) return;
    owner.SetActive(false);
    if (closed) closed();
    if (GameWindow* below = Under(*this); below && below->leaving) below->Close();
}

void GameWindow::Wait(bool waits) {
    waiting = waits;
    if (!waits && leaving) Close();
}

bool GameWindow::GoesWith(const GameWindow& other) const {
    return Under(*this) == &other || (stands == Stands::OnTop && other.stands == Stands::Alone);
}

void GameWindow::Toggle() {
    SoundFxs::MenuOpen();
    // The map is hidden behind another window: a press then closes that one and shows the map.
    const bool behind = IsApart() && Puntos.map.menuopen;
    if (behind) CloseAll();
    IsOpen() && !behind ? Close() : Open();
}

void GameWindow::CloseAll() {
    for (GameWindow* window : std::vector(open)) {
        if (window->IsApart()) continue;
        window->waiting = false;
        window->Close();
    }
}

// --- What is open ---

void GameWindow::Enabled() {
    open.push_back(this);
    TellPlayer();
}

void GameWindow::Disabled() {
    std::erase(open, this);
    TellPlayer();
}

void GameWindow::TellPlayer() {
    Puntos.map.menuopen = !std::ranges::all_of(open, &GameWindow::IsApart);
    // Behind another window, only half of the map's frame and a second close button would be seen.
    for (const GameWindow* window : open) {
        if (window->IsApart()) window->owner.Need<Panel>("").alpha = Puntos.map.menuopen ? 0 : 1;
    }
}
