// A card that gives gems at once and more on each day that it runs: what it holds, the days that are left, and its
// price.
#pragma once

#include "engine/Node.h"
#include "game/tables/GemCards.h"

class UILanguageLabel;

class MonthlyCard : public Node {
public:
    using Types = GemCards::Types;

    // `type` is one of the two cards.
    explicit MonthlyCard(Types type);

    void updateDays();

private:
    void addGift(const char* key, int gems, float y);

    Types _type;
    std::shared_ptr<UILanguageLabel> _daysLabel;
};
