#pragma once

#include <cstdint>
#include <string>

class Piece;

/// Speaks the language kept on this device, else the device's own. A kept number that is no language becomes English.
void ChooseLanguage();

/// The day of a moment in the language spoken, without its weekday: "5 de enero de 2024".
std::string LongDate(int64_t serverSeconds);

enum class TimeUnit { Day, Hour, Minute, Second };

/// A length of time with the letters of the language spoken, from `first` to `last`: "05h 03m 09s".
/// Larger units than `first` join in once there is one of them: "1d 05h 03m 09s".
std::string Duration(double seconds, TimeUnit first = TimeUnit::Hour, TimeUnit last = TimeUnit::Second);

/// The number with its percent sign, which Turkish puts in front: "7.5%", "%7.5".
std::string WithPercent(Piece number);
