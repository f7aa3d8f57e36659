// The monthly and the weekly card: what they cost, and the gems that they give at once and on each day that they run.
#pragma once

#include "Settings.h"

namespace GemCards {

enum class Types { None, Monthly, Week };

struct Source {
    Types type;
    double price; // in money
    int nowDiamonds;
    int dayDiamonds;
};

// `type` is one of the two cards.
inline Source SourceOf(Types type) {
    if (type == Types::Week) return {type, 8, 80, 8};
    return {type, IS_OVERSEAS() ? 3.99 : 25, 250, 10};
}

} // namespace GemCards
