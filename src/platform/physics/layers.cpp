/*
 * Gives each layer named in the table a small row number, and looks up by row which layers touch
 * and how fingers treat them. The layout's "layer" elements fill the table through ReadRow; after
 * that, Row turns a name into the number that Meet and FingerOf take. Clear hands out numbers
 * afresh, so rows asked for earlier no longer hold.
 */
#include "platform/physics/layers.h"

#include <array>
#include <bitset>
#include <map>
#include <string>

#include "platform/stage/layout.h"

namespace {

constexpr size_t most = 64;

// Which layers pass through which. Row 0 stands for all layers that the table does not name.
std::array<std::bitset<most>, most> passes;
std::array<Layers::Finger, most> fingers{};
std::map<std::string, int, std::less<>> names;

// Adds the layer if it is new, whereas Layers::Row answers 0 for it.
size_t RowFor(std::string_view layer) {
    const auto found = names.find(layer);
    if (found != names.end()) return static_cast<size_t>(found->second);
    // Rows start at 1, as 0 is taken, which leaves 63 for named layers.
    const size_t row = names.size() + 1;
    if (row == most) throw std::length_error("too many physics layers");
    names.emplace(layer, static_cast<int>(row));
    return row;
}

void ReadRow(const Layout::Element& element) {
    const std::string layer = element.Text("name");
    for (const std::string& other : element.Words("passes")) Layers::Pass(layer, other);
    const std::string finger = element.Text("finger", "first");
    if (finger == "last") {
        Layers::SetFinger(layer, Layers::Finger::Last);
    } else if (finger == "never") {
        Layers::SetFinger(layer, Layers::Finger::Never);
    } else if (finger != "first") {
        element.Fault("finger=\"" + finger + "\" is neither first, last nor never");
    }
    element.object.Destroy();  // it was only a row of a table, not a thing for the stage
}

const bool taught = [] {
    Layout::TeachElement("layer", ReadRow);
    return true;
}();

}  // namespace

void Layers::Pass(std::string_view layer, std::string_view other) {
    const size_t row = RowFor(layer);
    if (other == "all") {
        // Sets row 0 too, and the rows of layers that are only named later.
        passes[row].set();
    } else {
        passes[row].set(RowFor(other));
    }
}

void Layers::SetFinger(std::string_view layer, Finger finger) { fingers[RowFor(layer)] = finger; }

void Layers::Clear() {
    passes = {};
    fingers = {};
    names.clear();
}

int Layers::Row(std::string_view layer) {
    const auto found = names.find(layer);
    return found == names.end() ? 0 : found->second;
}

bool Layers::Meet(int row, int other) {
    const auto a = static_cast<size_t>(row), b = static_cast<size_t>(other);
    // One direction is enough: if row 1 passes 2, then Meet(2, 1) is false as well.
    return !passes[a][b] && !passes[b][a];
}

Layers::Finger Layers::FingerOf(int row) { return fingers[static_cast<size_t>(row)]; }
