#pragma once

#include <string>
#include <string_view>

/// Lower case of UTF-8 text with Latin (accents and all) and Cyrillic letters, the same in every language: I becomes i.
std::string LowerCase(std::string_view text);
