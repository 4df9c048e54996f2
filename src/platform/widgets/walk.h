#pragma once

#include <optional>
#include <vector>

#include "platform/widgets/widget.h"

/// All visible widgets, in the order in which they are drawn.
class Walk {
public:
    struct Entry {
        Widget* widget;
        Widget::Stand stand;
        float alpha;
        std::optional<Area> clip;  ///< on the canvas; none shows all
        bool above;                ///< its second turn, after the widgets in it: DrawAbove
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
        bool scrolled = false;  ///< directly in a list: widgets out of sight are left out, with all that is in them
    };
    void VisitIfSeen(Object& object, const Surroundings& outer);
    void Visit(Object& object, Widget* widget, const Surroundings& outer);
    void Add(Widget& widget, const Surroundings& at, bool above);

    std::vector<std::pair<Object*, Surroundings>> onTop;
};
