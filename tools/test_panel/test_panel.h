#pragma once

#include <functional>

#include "tools/test_panel/test_script.h"

/// The developers' workbench: a row for each operation of TestScript, with its fields, a button, and its answer. Only
/// `drive` and the tests can open it, not the players' program.
class TestPanel : public Component {
public:
    static constexpr std::string_view scene = "TestPanel";
    static void Open();

    void Created() override;

private:
    /// Shows the answer as soon as it arrives, or the error if the query fails or takes too long.
    Routine AskTime(TestScript::TimeQuery query);
    /// Runs `operation` and writes its result, or its error, beside the row.
    void Answer(std::string_view row, const std::function<std::string()>& operation) const;
};
