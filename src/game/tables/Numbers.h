// Rounding, packed states and property values as text.
#pragma once

#include <cstdint>
#include <string>

namespace G_Utility {

// Rounded to two decimals.
double ParseFloat(double value);
// Cut toward zero.
int64_t ParseInt(double value);
// 3.001 counts as whole, 2.999 does not.
bool IsInt(double value);

// Replaces one of three hexadecimal digits of `state`, part 1 being the highest.
int NewState(int state, int value, int part = 1);
constexpr bool InState(int state, int value) { return (state & value) != 0; }

// A property's value as text. For types that are shares, the value is in ten-thousandths and shows as "12.5%".
std::string percentValue(int type, double value);

} // namespace G_Utility
