// The choice of one ability after a room. The grow-up module opens it, and closes it on the server's answer.
#pragma once

#include "game/ui/ViewContext.h"

class GrowUpCards;

class GrowUpDialog : public ViewContext {
public:
    GrowUpDialog() : ViewContext("GrowUpDialog") {}

    // `args` holds the GrowUpOffers.
    void OnEnterContext(const ViewArgs& args) override;

private:
    void _Choose(int index);

    Weak<GrowUpCards> _cards;
};
