// Asks for the gems of one more box, after the day's free openings.
#pragma once

#include "game/ui/dialog/Dialog.h"

class MMainFragmentBox;

class BuyOpenTimesDialog : public Dialog {
public:
    static std::shared_ptr<BuyOpenTimesDialog> Create(MMainFragmentBox& box) {
        return std::make_shared<BuyOpenTimesDialog>(box);
    }
    explicit BuyOpenTimesDialog(MMainFragmentBox& box);

    // Asks for the opening, and answers whether it could; only then are the gems taken.
    void RegisterClickBuy(std::function<bool()> buy) { _buy = std::move(buy); }

private:
    void _OnClickBuy();

    MMainFragmentBox& _box;
    std::function<bool()> _buy;
};
