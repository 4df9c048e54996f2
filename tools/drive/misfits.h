#pragma once

#include <string>
#include <vector>

class Object;

/// The texts on the screen that a player cannot read well, one line each: larger than their place, broken within a
/// word, shrunk too far, out of what they stand on, or with another text or a button over them.
std::vector<std::string> Misfits();
/// The same of an object and all that is in it, hidden or not, each text for itself.
std::vector<std::string> MisfitsIn(Object& top);
