// The base of the real-name invitation, its form and its notice: closing any of them ends the verification.
#pragma once

#include "game/ui/dialog/Dialog.h"

class RealNameStep : public Dialog {
public:
    void OnClose() override;

    // The banner and the gold tile, which the reward dialog shows too.
    static void AddReward(Dialog& dialog, const LocalText& banner);

protected:
    explicit RealNameStep(const LocalText& title, Size size = DefaultSize);
};
