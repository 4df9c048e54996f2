#pragma once

#include <string>
#include <vector>

#include "platform/widgets/callback.h"
#include "platform/widgets/widget.h"

class Label;

/// One choice out of a few: `<dropdown name="language" options="english,spanish,russian"/>`
///
/// Options are text keys or patterns, as in labels, and follow the language; the choice stays. While the list is open,
/// they are buttons: "language/options/0".
class DropDown : public Widget {
public:
    Callback<void(int value)> changed;

    void SetOptions(std::vector<std::string> keys);
    int Value() const { return value; }
    /// Calls `changed` if it does change.
    void Set(int now);
    /// A number without an option leaves the choice as it is.
    void SetSilently(int now);

    bool IsOpen() const { return static_cast<bool>(list); }
    void Open();
    void Close();

    Vec2 OwnSize() const override;
    void Arrange(Vec2 full) override;
    void Draw(Canvas& canvas, const Stand& stand) const override;
    bool TakesTouch() const override { return true; }
    void TouchEnded(Vec2 place) override;
    void Frame() override;
    void Disabled() override;

private:
    Label& Caption();

    std::vector<std::string> options;
    int value = 0;
    Ref<Label> caption;
    Ref<Object> list;
};
