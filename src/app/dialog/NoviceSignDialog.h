// The newcomer's sign-in: a reward for each of the first seven days of play, the last a hero.
#pragma once

#include "app/dialog/SignInBoard.h"

class NoviceSignDialog : public SignInBoard {
public:
    explicit NoviceSignDialog(Data data);

private:
    // Also animates the stamp of a day that was just claimed.
    void changeItem(int day) override;
    LocalText titleOf(int day) const override;
    Size sizeOf(int day) const override;
    void addReward(Node& tile, int day, const record::BoxItem& item) override;
    void claim() override;
};
