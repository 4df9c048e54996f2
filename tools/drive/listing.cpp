#include "tools/drive/listing.h"

#include <spdlog/fmt/fmt.h>

#include "platform/stage/stage.h"
#include "platform/widgets/interface.h"
#include "platform/widgets/label.h"
#include "platform/widgets/slider.h"
#include "platform/widgets/text_field.h"
#include "platform/widgets/toggle.h"
#include "tools/drive/script.h"

namespace {

std::string Pressable(const Widget& widget) {
    if (!widget.TakesTouch()) return "";
    return widget.pressable ? "  press" : "  not pressable";
}

std::string InQuotes(std::string text) {
    std::ranges::replace(text, '\n', ' ');
    return "  \"" + text + "\"";
}

std::string Value(const Object& object) {
    if (const auto* label = object.Get<Label>()) return InQuotes(label->Text());
    if (const auto* field = object.Get<TextField>()) return InQuotes(field->Text());
    if (const auto* toggle = object.Get<Toggle>()) return toggle->On() ? "  on" : "  off";
    if (const auto* slider = object.Get<Slider>()) return fmt::format("  {:g}", slider->Value());
    return "";
}

std::string Describe(const Object& object) {
    std::string text = object.Path();
    if (!object.Tag().empty()) text += "  [" + object.Tag() + "]";
    if (!object.InScene()) text += "  hidden";
    if (const auto* widget = object.Get<Widget>()) {
        if (object.InScene() && !widget->shown && object.Children().empty()) text += "  not shown";
        return text + Value(object) + Pressable(*widget);
    }
    return text + fmt::format("  at {:.1f} {:.1f}", object.Position().x, object.Position().y);
}

void Collect(Object& object, bool all, std::vector<std::string>& lines) {
    if (object.Destroyed()) return;
    lines.push_back(Describe(object));
    if (!all && !object.InScene()) return;
    for (Object* child : object.Children()) Collect(*child, all, lines);
}

/// Copies that wait in a pool all give the same line. It is printed once, with their number.
void Print(const std::vector<std::string>& lines) {
    for (auto line = lines.begin(); line != lines.end();) {
        const auto next = std::find_if(line, lines.end(), [&](const std::string& other) { return other != *line; });
        fmt::print("      {}{}\n", *line, next - line > 1 ? fmt::format("  ({} times)", next - line) : "");
        line = next;
    }
}

}  // namespace

void PrintStage(const std::string& path) {
    std::vector<std::string> lines;
    if (path.empty()) {
        lines.push_back("scene " + Stage::Scene());
        for (Object* object : Stage::TopLevel()) Collect(*object, false, lines);
    } else {
        Object* object = Interface::Find(path);
        if (!object) throw StepFailed("there is no \"" + path + "\"");
        Collect(*object, true, lines);
    }
    Print(lines);
}
