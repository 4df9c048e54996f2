#pragma once

#include <cstdint>
#include <string>

class Piece;

/// Chooses the language saved on this device, or else the device's own. An invalid saved number becomes English.
void ChooseLanguage();

/// The date of a server second in the current language, without the weekday: "5 de enero de 2024".
std::string LongDate(int64_t serverSeconds);

enum class TimeUnit { Day, Hour, Minute, Second };

/// A length of time with the current language's letters, in the units from `first` to `last`: "05h 03m 09s".
/// Larger units than `first` are added if the time is long enough: "1d 05h 03m 09s".
std::string Duration(double seconds, TimeUnit first = TimeUnit::Hour, TimeUnit last = TimeUnit::Second);

/// The number with its percent sign, which Turkish puts in front: "7.5%", "%7.5".
std::string WithPercent(Piece number);
