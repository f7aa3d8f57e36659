// The plate with a place's number: gold, silver and bronze for the first three.
#pragma once

#include "engine/NineSlice.h"

class UILanguageLabel;

struct RankMedal {
    const char* frame;
    Color row; // background of a row with that place
    Color rowEnd;
    Color rim; // outline of the number

    static const RankMedal& of(int64_t rank);
};

class RankBadge : public NineSlice {
public:
    RankBadge();

    // -1 is "unranked".
    void SetRank(int64_t rank);

private:
    std::shared_ptr<UILanguageLabel> _number;
};
