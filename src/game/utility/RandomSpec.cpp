#include "game/utility/RandomSpec.h"

#include <sstream>

#include "engine/Json.h"
#include "engine/Log.h"
#include "engine/Random.h"

RandomSpec RandomSpec::read(const Json& spec) {
    RandomSpec read(spec.asFloat());
    if (spec.isArray()) {
        read.form = Form::Between;
        for (const Json& bound : spec.items()) read.values.push_back(static_cast<float>(bound.asInt()));
    } else if (spec.isString()) {
        read.form = Form::OneOf;
        std::istringstream text(spec.asString());
        for (std::string piece; std::getline(text, piece, ',');) {
            if (!piece.empty()) read.values.push_back(static_cast<float>(Json(piece).toNumber().value_or(0)));
        }
    }
    return read;
}

float G_Utility::ParseRandom(const RandomSpec& spec) {
    const std::vector<float>& values = spec.values;
    if (spec.form == RandomSpec::Form::Number) return spec.number;
    if (spec.form == RandomSpec::Form::Between) {
        if (values.size() == 2) {
            return static_cast<float>(Random::between(static_cast<int>(values[0]), static_cast<int>(values[1])));
        }
        logInfo("[G_Utility]ParseRandom() fail! --数组长度~=2");
        return 0;
    }
    if (!values.empty()) return values[Random::between(0, static_cast<int>(values.size()) - 1)];
    logInfo("[G_Utility]ParseRandom() fail! --数组长度为0");
    return 0;
}
