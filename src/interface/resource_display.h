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
    /// Stands in the status line until the next refresh.
    static void ShowStatus(const std::string& text);
    static void Write(std::string_view label, const std::string& text);
    /// What was won at a place of the map flies to the number beside which the same picture stands, and that answers.
    /// False when one of the two cannot be seen.
    static bool Fly(Vec2 place, const Picture& won);
    /// All that is more than what stands there flies from a place of the map or from under the finger: something was
    /// claimed.
    static void FlyClaimed(const std::optional<Vec2>& place = {});

private:
    Image* NumberOf(const Picture& icon) const;
    void Launch(Vec2 from, Image& icon);
    Label& Display(std::string_view label) const;
    void WriteStocks();
    void WriteAnts();
    void FadeStatus();

    std::map<std::string, Ref<Label>, std::less<>> labels;  // by name
    std::map<std::string_view, int> shown;                  // stocks, by their labels
    std::optional<std::string> status;
    double launched = 0;    // real seconds
    double statusSeen = 0;  // since when it stands there in sight
    bool stale = false;
};
