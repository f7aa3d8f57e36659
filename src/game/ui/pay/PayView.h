// The gem packs that real money buys, and the gifts for players who have paid once. This client can't take money, and
// tells the player so.
#pragma once

#include "game/ui/PageView.h"

struct GC_GET_RECHARGE_LIST;

class PayView : public PageView {
public:
    PayView() : PageView("PayView", "recharge") {}
    static std::shared_ptr<PayView> Create() { return std::make_shared<PayView>(); }

    void OnEnterContext(const ViewArgs& args) override;

private:
    void ShowOffers(const GC_GET_RECHARGE_LIST& list);
    void ShowGifts();

    Weak<Node> _offers;
    Weak<Node> _gifts;
};
