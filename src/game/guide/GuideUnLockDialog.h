// Announces what the player's latest match has unlocked. The main menu opens it on SHOW_UNLOCK_DIALOG, outside the
// popup queue; a tap anywhere closes it.
#pragma once

#include "game/ui/dialog/Dialog.h"

class GuideUnLockDialog : public Dialog {
public:
    static std::shared_ptr<GuideUnLockDialog> Create(int matchTimes);

    explicit GuideUnLockDialog(int matchTimes);

    void AddBg(const LocalText& title = {}, Size size = DefaultSize) override;
    void AddUnlockItem(int matchTimes);

protected:
    void _OnClickSpace() override;
};
