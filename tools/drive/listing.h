#pragma once

#include <string>

/// Prints the objects on the stage, one a line: its path, tag, place and text, and whether it can be pressed. What is
/// inside of hidden objects is left out. With a `path`, prints that object and everything in it, hidden or not.
void PrintStage(const std::string& path);
