// A card that gives gems at once and more on each day that it runs: what it holds, the days that are left, and its
// price. The local server pays out the same numbers.
#pragma once

#include "engine/Node.h"

class UILanguageLabel;

class MonthlyCard : public Node {
public:
    enum class Types { None, Monthly, Week };
    struct Source {
        Types type;
        double price; // in money
        int nowDiamonds;
        int dayDiamonds;
    };

    // `type` is one of the two cards.
    static Source SourceOf(Types type);

    explicit MonthlyCard(Types type);

    void updateDays();

private:
    void addGift(const char* key, int gems, float y);

    Types _type;
    std::shared_ptr<UILanguageLabel> _daysLabel;
};
