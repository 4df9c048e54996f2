#pragma once

#include <span>

#include "tools/drive/script.h"

/// Everything that a script can do.
std::span<const StepKind> StepKinds();
