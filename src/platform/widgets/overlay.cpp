/*
 * Places the widget against the whole canvas, whatever stand surrounds it.
 */
#include "platform/widgets/overlay.h"

#include "platform/picture/canvas.h"

Widget::Stand Overlay::StandIn(const Stand&) const { return Widget::StandIn({{}, Canvas::Size()}); }
