// Up to five rewards in a row. New heroes are announced when the dialog is built, and introduced after the ok.
#pragma once

#include "app/dialog/BaseDialog.h"

class GetRewardDialog : public BaseDialog {
public:
    struct Reward {
        int rewardType = 0; // an `ItemType`
        int number = 0;
        int content = 0; // the item's id; of a hero the skin's
    };
    struct Data {
        LocalText title;
        std::vector<Reward> rewards;
        std::function<void(BaseDialog&)> sureCallback;
        bool needShowSureBtn = false;
    };

    explicit GetRewardDialog(Data data);

    void sureCallback() override;

private:
    static std::shared_ptr<Node> createReward(const Reward& reward);
    static void announceHero(int skinId);
};
