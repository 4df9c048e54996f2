/*
 * Shows the chosen option and, while open, a list of buttons for all of them. A press on a row
 * goes through Set, which calls `changed` only if SetSilently really altered the value. `list`
 * alone tells whether it is open: Open fills it and Close clears it.
 */
#include "platform/widgets/drop_down.h"

#include "platform/picture/canvas.h"
#include "platform/stage/object.h"
#include "platform/widgets/button.h"
#include "platform/widgets/interface.h"
#include "platform/widgets/label.h"
#include "platform/widgets/list.h"
#include "platform/widgets/press_sound.h"

namespace {

constexpr float rowHeight = 44;
constexpr size_t mostRows = 6;  // more are scrolled

/// The open options: over everything, and never cut off by a list around them.
class Options : public List {
public:
    bool OnTop() const override { return true; }
    void Draw(Canvas& canvas, const Stand& stand) const override {
        canvas.Draw(Pictures::Get("ui/tooltip"), {stand.middle, stand.size + Vec2{16, 16}});
    }
};

}  // namespace

Label& DropDown::Caption() {
    if (!caption) {
        caption = owner.AddChild("text").Add<Label>();
        caption->align = {-1, 0};
    }
    return *caption;
}

void DropDown::SetOptions(std::vector<std::string> keys) {
    // The open rows carry the numbers and texts of the old options, so they have to go first.
    Close();
    options = std::move(keys);
    // A choice beyond the new end becomes the last option: 4 becomes 2 when there are three.
    // `changed` is not called for this.
    if (!options.empty()) SetSilently(std::min(value, static_cast<int>(options.size()) - 1));
}

void DropDown::SetSilently(int now) {
    if (now < 0 || now >= static_cast<int>(options.size())) return;
    value = now;
    Caption().Say(options[static_cast<size_t>(value)]);
}

void DropDown::Set(int now) {
    const int before = value;
    SetSilently(now);
    if (value != before && changed) changed(value);
}

void DropDown::Open() {
    if (IsOpen() || options.empty()) return;
    const Vec2 full = FullSize();
    Object& rows = owner.AddChild("options");
    list = rows;
    auto& entries = rows.Add<Options>();
    const float height = rowHeight * static_cast<float>(std::min(options.size(), mostRows));
    entries.size = {full.x, height};
    entries.gap = {};
    entries.fixed = true;
    // Below if there is room, else above.
    const bool below = StandOf(owner).middle.y - full.y / 2 - height - 20 > -Canvas::Size().y / 2;
    // From middle to middle it is half the field, 10 points and half the list: a field 46 high
    // with three rows gives (46 + 132 + 20) / 2 = 99, negative when below.
    rows.SetLocalPosition({0, (full.y + height + 20) / (below ? -2 : 2)});
    for (size_t i = 0; i < options.size(); ++i) {
        auto& row = rows.AddChild(std::to_string(i)).Add<Button>();
        row.size = {full.x - 16, rowHeight};
        row.SetLook(static_cast<int>(i) == value ? "card_selected" : "");
        row.Text().font = Font::Text;
        row.Text().Say(options[i]);
        row.pressed = [this, i] {
            // Closed first, so that `changed` finds the list shut and may set new options or open
            // it again.
            Close();
            Set(static_cast<int>(i));
        };
    }
}

void DropDown::Close() {
    if (list) list->Destroy();
    // Cleared at once, so IsOpen is false whenever the object itself is deleted.
    list = {};
}

Vec2 DropDown::OwnSize() const { return {220, 46}; }

void DropDown::Arrange(Vec2 full) {
    // Together with the shift by -14, this leaves 14 points free on the left and 42 on the right,
    // where the arrow is.
    Caption().size = full - Vec2{56, 10};
    Caption().owner.SetLocalPosition({-14, 0});
}

void DropDown::Draw(Canvas& canvas, const Stand& stand) const {
    canvas.Draw(Pictures::Get(IsOpen() ? "ui/field_active" : "ui/field"), stand.Box());
    canvas.Draw(Pictures::Get("ui/arrow_small"), {{stand.Box().Right() - 24, stand.middle.y}, {}}, {.turn = -90});
}

void DropDown::TouchEnded(Vec2 place) {
    if (!Has(place, FullSize())) return;
    const PressSound sound;
    IsOpen() ? Close() : Open();
}

void DropDown::Frame() {
    if (IsOpen() && Interface::TouchedOutside(owner)) Close();
}

void DropDown::Disabled() {
    Widget::Disabled();
    Close();
}
