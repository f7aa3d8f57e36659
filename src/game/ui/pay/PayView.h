// The gem packs that real money buys. This client can't take any, and says so.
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

    Weak<Node> _offers;
};
