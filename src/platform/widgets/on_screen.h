#pragma once

#include "platform/stage/vec.h"

class Widget;

/// Puts a widget's middle somewhere else on the canvas, as far as all of it is seen there.
void PutOnScreen(const Widget& widget, Vec2 middle);
