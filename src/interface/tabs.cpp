/*
 * Wires tab buttons to the pages whose names share their stem and keeps one page active. `Created`
 * collects the buttons and opens the first page; a press on another tab goes through `Show`, which
 * sets the buttons and pages anew from the chosen name.
 */
#include "interface/tabs.h"

#include "interface/sound_fxs.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"

static const Behaviour known("Tabs", Behaviour::Adds<Tabs>);

namespace {

/// "honey" for the button "honeytab"; empty for anything else.
std::string_view PageOf(const Object& object) {
    std::string_view name = object.Name();
    constexpr std::string_view end = "tab";
    if (!name.ends_with(end) || !object.Get<Button>()) return {};
    name.remove_suffix(end.size());
    return name;
}

}  // namespace

void Tabs::Created() {
    std::string first;
    for (Object* child : owner.Children()) {
        const std::string page(PageOf(*child));
        if (page.empty()) continue;
        if (first.empty()) first = page;
        child->Get<Button>()->pressed = [this, page] {
            if (Shows(page)) return;
            SoundFxs::MenuClick();
            Show(page);
        };
    }
    Show(first);
}

bool Tabs::Shows(std::string_view page) const { return shown == page; }

void Tabs::Show(std::string_view page) {
    // Set before the pages are switched, so that `Shows` already answers for the new page while
    // they wake up.
    shown = page;
    // A copy, so that a page may change the list of children while it is switched.
    for (Object* child : std::vector(owner.Children())) {
        const std::string name(PageOf(*child));
        if (name.empty()) continue;
        child->Get<Button>()->selected = name == page;
        Object* canvas = owner.Child(name + "canvas");
        (canvas ? *canvas : owner.Need(name + "panel")).SetActive(name == page);
    }
}
