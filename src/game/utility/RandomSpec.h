// A number of a data file that may be left to chance: 600, [500, 700] (a whole number from the first to the second)
// or "3,5,8" (one of these).
#pragma once

#include <vector>

class Json;

struct RandomSpec {
    enum class Form { Number, Between, OneOf };

    RandomSpec(float number = 0) : number(number) {}
    // Anything but a number, a list and a text is 0.
    static RandomSpec read(const Json& spec);

    Form form = Form::Number;
    float number = 0;          // 0 unless the form is Number
    std::vector<float> values; // of the other two forms
};

namespace G_Utility {

// Draws anew at every call. A malformed list or text is logged and gives 0.
float ParseRandom(const RandomSpec& spec);

} // namespace G_Utility
