#pragma once

#include <string>
#include <string_view>

#include "platform/stage/single.h"

class Label;

/// The numbers of the home map's interface: stocks, ants, and a line about what is going on. It reads `Puntos` and
/// changes nothing there. However often a refresh is asked for, it writes once a frame.
class ResourceDisplay : public Single<ResourceDisplay> {
public:
    void Created() override;
    void Started() override { Refresh(); }
    void LateFrame() override;

    static void Refresh();
    /// Stands in the status line until the next refresh.
    static void ShowStatus(const std::string& text);
    static void Write(std::string_view label, const std::string& text);

private:
    Label& Display(std::string_view label) const;
    void WriteStocks();
    void WriteAnts();

    std::map<std::string, Ref<Label>, std::less<>> labels;  // by name
    std::optional<std::string> status;
    bool stale = false;
};
