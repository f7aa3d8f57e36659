// Advertises the season over the whole screen.
#pragma once

#include "engine/Node.h"

class SeasonSaleDialog : public Node {
public:
    SeasonSaleDialog();

private:
    void addHero();
    void onClickClose();
    void onClickSeason();

    bool _hasTicket;
};
