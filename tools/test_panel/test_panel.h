#pragma once

#include <functional>

#include "tools/test_panel/test_script.h"

/// The developers' workbench: a row for each operation of TestScript, with its fields, a button, and the place where
/// its answer can be read. `drive` and the tests know its scene, the player's program does not.
class TestPanel : public Component {
public:
    static constexpr std::string_view scene = "TestPanel";
    static void Open();

    void Created() override;

private:
    /// Also when the query fails, or never ends by itself.
    Routine AskTime(TestScript::TimeQuery query);
    /// Writes what `operation` answers beside its row, or what went wrong there.
    void Answer(std::string_view row, const std::function<std::string()>& operation) const;
};
