#pragma once

#include <string>

/// Prints what is on the stage, one object a line: where it stands in the tree, its tag, its place, what can be read on
/// it and whether it can be pressed. Of hidden objects only the first is listed, not what is in them; `path` names one
/// of which everything is listed.
void PrintStage(const std::string& path);
