#pragma once

#include <string>
#include <string_view>

#include "platform/stage/single.h"

class Image;
class Label;
struct Picture;

/// The numbers of the home map's interface: stocks, ants, and a line about what is going on. It reads `Puntos` and
/// changes nothing there. However often a refresh is asked for, it writes once a frame.
class ResourceDisplay : public Single<ResourceDisplay> {
public:
    void Created() override;
    void Started() override { Refresh(); }
    void LateFrame() override;

    static void Refresh();
    /// Shows the text in the status line until the next refresh.
    static void ShowStatus(const std::string& text);
    static void Write(std::string_view label, const std::string& text);
    /// Something was won at a place on the map: its picture flies to the number with the same icon, which then pulses.
    /// False when the place or the number can't be seen.
    static bool Fly(Vec2 place, const Picture& won);
    /// Something was claimed: for each stock that is now higher than the number shown, an icon flies to that number. It
    /// starts at the given place on the map, or else where the player last touched the screen.
    static void FlyClaimed(const std::optional<Vec2>& place = {});

private:
    Image* NumberOf(const Picture& icon) const;
    void Launch(Vec2 from, Image& icon);
    Label& Display(std::string_view label) const;
    void WriteStocks();
    void WriteAnts();
    void FadeStatus();

    std::map<std::string, Ref<Label>, std::less<>> labels;  // by name
    std::map<std::string_view, int> shown;                  // the stocks as last written, by their labels
    std::optional<std::string> status;
    double launched = 0;    // real seconds
    double statusSeen = 0;  // real seconds: since when the status line has been fully visible
    bool stale = false;
};
