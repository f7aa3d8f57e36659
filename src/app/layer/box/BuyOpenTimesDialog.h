// Offers one more box for gems, once the day's free openings are used up.
#pragma once

#include "game/ui/dialog/Dialog.h"

class MMainFragmentBox;

class BuyOpenTimesDialog : public Dialog {
public:
    static std::shared_ptr<BuyOpenTimesDialog> Create(MMainFragmentBox& box) {
        return std::make_shared<BuyOpenTimesDialog>(box);
    }
    explicit BuyOpenTimesDialog(MMainFragmentBox& box);

    // `buy` requests the opening and returns whether that was possible; only then are the gems taken.
    void RegisterClickBuy(std::function<bool()> buy) { _buy = std::move(buy); }

private:
    void _OnClickBuy();

    MMainFragmentBox& _box;
    std::function<bool()> _buy;
};
