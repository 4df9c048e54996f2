#include "platform/stage/layout.h"
#include "platform/widgets/button.h"
#include "platform/widgets/drag.h"
#include "platform/widgets/drop_down.h"
#include "platform/widgets/follow.h"
#include "platform/widgets/image.h"
#include "platform/widgets/joystick.h"
#include "platform/widgets/label.h"
#include "platform/widgets/list.h"
#include "platform/widgets/map_view.h"
#include "platform/widgets/overlay.h"
#include "platform/widgets/panel.h"
#include "platform/widgets/picker.h"
#include "platform/widgets/slider.h"
#include "platform/widgets/text_field.h"
#include "platform/widgets/toggle.h"
#include "platform/widgets/waiting.h"

// Makes widgets from layouts. Their attributes are described at each widget's class.

namespace {

using Element = Layout::Element;

constexpr Colour paper = Colour::Hex(0xfff6e2);

/// "left top" is {-1, 1}.
Vec2 ReadEdge(const Element& element, const char* name, Vec2 otherwise = {}) {
    if (!element.Has(name)) return otherwise;
    static constexpr std::pair<std::string_view, Vec2> words[] = {
        {"left", {-1, 0}}, {"right", {1, 0}}, {"top", {0, 1}}, {"bottom", {0, -1}}, {"middle", {0, 0}}};
    Vec2 edge;
    for (const std::string& word : element.Words(name)) {
        const auto found = std::ranges::find(words, word, &std::pair<std::string_view, Vec2>::first);
        if (found == std::end(words)) {
            element.Fault(std::string(name) + "=\"" + element.Text(name) + "\" is no edge such as \"left top\"");
        } else {
            edge += found->second;
        }
    }
    return edge;
}

void CheckKey(const Element& element, std::string_view key) {
    for (const std::string& unknown : Label::UnknownKeys(key)) element.Fault("there is no text \"" + unknown + "\"");
}

std::string ReadKey(const Element& element, const char* name) {
    const std::string key = element.Text(name);
    CheckKey(element, key);
    return key;
}

void Say(const Element& element, const char* name, Label& label) { label.Say(ReadKey(element, name)); }

template <class T>
T& MakeWidget(const Element& element) {
    auto& widget = element.object.Add<T>();
    widget.size = element.Pair("size");
    widget.anchor = ReadEdge(element, "anchor");
    widget.covers = element.Flag("covers");
    widget.alpha = element.Number("alpha", 1);
    widget.pressable = element.Flag("pressable", true);
    widget.touchable = element.Flag("touch", true);
    widget.quick = element.Flag("quick", widget.quick);
    widget.yields = element.Flag("yields");
    widget.order = element.Whole("order");
    return widget;
}

void MakeGroup(const Element& element) { MakeWidget<Widget>(element).shown = false; }

void MakeLabel(const Element& element) {
    auto& label = MakeWidget<Label>(element);
    static constexpr std::pair<std::string_view, Font> fonts[] = {
        {"text", Font::Text}, {"bold", Font::TextBold}, {"title", Font::Title}, {"title light", Font::TitleRegular}};
    const std::string font = element.Text("font", "text");
    const auto found = std::ranges::find(fonts, font, &std::pair<std::string_view, Font>::first);
    if (found == std::end(fonts)) element.Fault("there is no font \"" + font + "\"");
    label.font = found == std::end(fonts) ? Font::Text : found->second;
    label.letters = element.Number("letters", label.letters);
    label.colour = element.Tint("colour", label.colour);
    label.align = ReadEdge(element, "align");
    label.outline = element.Number("outline");
    label.rich = element.Flag("rich");
    if (element.Has("on")) label.plate = &Pictures::Get(element.Text("on"));
    for (const std::string& name : element.Words("sprites", ',')) label.sprites.push_back(&Pictures::Get(name));
    if (element.Has("says")) Say(element, "says", label);
    if (element.Has("text")) label.SetText(element.Text("text"));
}

void MakeImage(const Element& element) {
    auto& image = MakeWidget<Image>(element);
    image.Show(element.Text("picture"));
    image.tint = element.Tint("tint");
    image.flip = element.Flag("flip");
}

void MakeBar(const Element& element) {
    auto& bar = MakeWidget<Image>(element);
    const std::string colour = element.Text("colour");
    bar.groove = &Pictures::Get("ui/bar");
    bar.Show("ui/bar_fill" + (colour.empty() ? "" : "_" + colour));
    bar.fill = 0;
}

void MakeButton(const Element& element) {
    auto& button = MakeWidget<Button>(element);
    button.SetLook(element.Text("look", "button"));
    button.colour = element.Tint("colour", button.colour);
    if (element.Has("icon")) button.Icon().Show(element.Text("icon"));
    if (element.Has("says")) Say(element, "says", button.Text());
    if (element.Has("text")) button.Text().SetText(element.Text("text"));
    if (element.Has("letters")) button.Text().letters = element.Number("letters");
}

/// Makes the panel around it inactive, unless the panel's own behaviour has other plans for the button.
class ClosesPanel : public Component {
    void Created() override {
        auto* button = owner.Get<Button>();
        if (button->pressed) return;
        button->pressed = [this] {
            if (auto* panel = owner.Above<Panel>()) panel->owner.SetActive(false);
        };
    }
};

void MakePanel(const Element& element) {
    auto& panel = MakeWidget<Panel>(element);
    panel.colour = element.Tint("colour", panel.colour);
    const std::string picture = element.Text("picture", element.Has("colour") ? "" : "ui/paper");
    panel.picture = picture.empty() ? nullptr : &Pictures::Get(picture);
    panel.dims = element.Flag("dims");
    panel.pops = element.Flag("pops", panel.picture != nullptr);
    // The title and the close button lie in the wooden band along the top of the frame.
    if (element.Has("title")) {
        auto& title = element.object.AddChild("title").Add<Label>();
        title.font = Font::Title;
        title.letters = 26;
        title.colour = paper;
        title.anchor = {0, 1};
        title.outline = 2;
        title.size = {panel.size.x - 130, 40};
        title.owner.SetLocalPosition({0, -9});
        Say(element, "title", title);
    }
    if (element.Flag("closes")) {
        auto& close = element.object.AddChild("close").Add<Button>();
        close.SetLook("close");
        close.anchor = {1, 1};
        close.owner.SetLocalPosition({-12, -6});
        close.owner.Add<ClosesPanel>();
    }
}

void MakeToggle(const Element& element) { MakeWidget<Toggle>(element).SetSilently(element.Flag("on")); }

void MakeSlider(const Element& element) {
    auto& slider = MakeWidget<Slider>(element);
    const Vec2 limits = element.Pair("limits", {0, 1});
    slider.SetLimits(limits.x, limits.y);
}

void MakeField(const Element& element) {
    auto& field = MakeWidget<TextField>(element);
    field.limit = element.Whole("limit");
    field.lines = element.Whole("lines", 1);
    field.SetText(element.Text("text"));
    if (element.Flag("digits")) field.allows = [](char32_t letter) { return letter >= '0' && letter <= '9'; };
    if (!element.Has("hint")) return;
    auto& hint = element.object.AddChild("hint").Add<Label>();
    hint.align = {-1, field.lines > 1 ? 1.0f : 0};
    hint.colour = Colour::Hex(0xa08a68);
    hint.Say(ReadKey(element, "hint"));
}

void MakeDropDown(const Element& element) {
    auto& choice = MakeWidget<DropDown>(element);
    const auto options = element.Words("options", ',');
    for (const std::string& key : options) CheckKey(element, key);
    choice.SetOptions(options);
}

void MakeList(const Element& element) {
    auto& list = MakeWidget<List>(element);
    list.columns = element.Whole("columns", 1);
    list.gap = element.Pair("gap", list.gap);
    list.fixed = element.Flag("fixed");
    list.centred = element.Flag("centred");
}

void MakeMap(const Element& element) {
    auto& map = MakeWidget<MapView>(element);
    map.middle = element.Pair("middle");
    map.reach = element.Number("reach", map.reach);
}

void MakeFollow(const Element& element) {
    auto& follow = MakeWidget<Follow>(element);
    follow.above = element.Number("above");
    follow.zooms = element.Flag("zooms");
    follow.stays = element.Flag("stays");
}

void MakeDrag(const Element& element) {
    if (element.Flag("drags")) element.object.Add<Drag>();
}

const bool taught = [] {
    Layout::TeachAttribute("drags", MakeDrag);
    Layout::TeachElement("group", MakeGroup);
    Layout::TeachElement("panel", MakePanel);
    Layout::TeachElement("text", MakeLabel);
    Layout::TeachElement("image", MakeImage);
    Layout::TeachElement("bar", MakeBar);
    Layout::TeachElement("button", MakeButton);
    Layout::TeachElement("waiting", [](const Element& element) { MakeWidget<Waiting>(element); });
    Layout::TeachElement("toggle", MakeToggle);
    Layout::TeachElement("slider", MakeSlider);
    Layout::TeachElement("field", MakeField);
    Layout::TeachElement("picker", [](const Element& element) { MakeWidget<Picker>(element); });
    Layout::TeachElement("dropdown", MakeDropDown);
    Layout::TeachElement("list", MakeList);
    Layout::TeachElement("joystick", [](const Element& element) { MakeWidget<Joystick>(element); });
    Layout::TeachElement("follow", MakeFollow);
    Layout::TeachElement("overlay", [](const Element& element) { MakeWidget<Overlay>(element); });
    Layout::TeachElement("map", MakeMap);
    return true;
}();

}  // namespace
