#pragma once

#include <string>
#include <vector>

class Object;

/// The texts on the screen that a player can't read well, one line each: too large for their place, broken within a
/// word, shrunk too much, sticking out of their background, or covered by another text or a button.
std::vector<std::string> Misfits();
/// The same for an object and everything in it, hidden or not. Doesn't check whether texts cover each other.
std::vector<std::string> MisfitsIn(Object& top);
