#pragma once

#include <cstdint>
#include <string>

/// Speaks the language kept on this device, else the device's own. A kept number that is no language becomes English.
void ChooseLanguage();

/// The day of a moment in the language spoken, without its weekday: "5 de enero de 2024".
std::string LongDate(int64_t serverSeconds);
