#pragma once

#include <optional>
#include <vector>

#include "platform/widgets/widget.h"

/// All widgets that are seen, in the order in which they are drawn: once through everything on the canvas.
class Walk {
public:
    struct Entry {
        Widget* widget;
        Widget::Stand stand;
        float alpha;
        std::optional<Area> clip;  ///< on the canvas; none shows all
        bool above;                ///< its turn to draw over what is in it
        bool closing;              ///< only the picture is left: fingers do not find it
    };
    std::vector<Entry> entries;

    Walk();

private:
    struct Surroundings {
        Widget::Stand stand;
        float alpha = 1;
        std::optional<Area> clip;
        bool closing = false;
        bool scrolled = false;  ///< directly in a list: what is out of sight is left out, with all that is in it
    };
    void VisitIfSeen(Object& object, const Surroundings& outer);
    void Visit(Object& object, Widget* widget, const Surroundings& outer);
    void Add(Widget& widget, const Surroundings& at, bool above);

    std::vector<std::pair<Object*, Surroundings>> onTop;
};
