#pragma once

#include <string>

#include "platform/stage/ref.h"
#include "platform/stage/routine.h"

class Label;

/// Lets a text appear on the label letter by letter, as it is spoken. Ends with the last one.
Routine Speak(Ref<Label> label, std::string text, double secondsPerLetter);
