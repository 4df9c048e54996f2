#pragma once

#include "platform/stage/vec.h"

class Widget;

/// Moves a widget's middle to a place on the canvas, but only so far that the whole widget stays visible.
void PutOnScreen(const Widget& widget, Vec2 middle);

/// Moves a widget's middle to a place on the canvas, or beside the other widgets that catch fingers there. If they
/// leave no room for it anywhere, it is only kept on the screen.
void PutWhereFree(const Widget& widget, Vec2 middle);

/// The same, but only beside the widgets that it would cover: those in front of it don't count. Use this for the widget
/// behind, if both make way, or they would push each other around.
void PutWithoutCovering(const Widget& widget, Vec2 middle);
