#pragma once

#include "platform/stage/vec.h"

class Widget;

/// Moves a widget's middle to a place on the canvas, but only so far that the whole widget stays visible.
void PutOnScreen(const Widget& widget, Vec2 middle);
