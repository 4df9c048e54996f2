/*
 * Draws the chosen part of the map into the widget's box.
 */
#include "platform/widgets/map_view.h"

#include "platform/picture/canvas.h"

void MapView::Draw(Canvas& canvas, const Stand& stand) const { canvas.DrawMap(stand.Box(), middle, reach); }
