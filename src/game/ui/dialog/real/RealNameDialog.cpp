#include "game/ui/dialog/real/RealNameDialog.h"

#include "game/ui/Popup.h"
#include "game/ui/dialog/real/RealNameEditBox.h"
#include "game/ui/dialog/real/RealNameWarnThree.h"
#include "game/ui/main/MainViewModule.h"

void RealNameDialog::Offer() {
    const auto invitation = Create();
    invitation->AddClose();
    Popup::Enqueue(invitation);
}

RealNameDialog::RealNameDialog() : RealNameStep("实名认证") {
    MainViewModule::get().SetValidateInProgress(true);
    AddReward(*this, "完成实名认证，领取认证大礼包~ ");
    AddAgreeButton("认证");
}

void RealNameDialog::_OnClickAgree() {
    if (MainViewModule::get().ValidateFailCount() < MostFailures) {
        const auto form = RealNameEditBox::Create();
        if (_isClose) form->AddClose();
        Popup::Enqueue(form);
    } else {
        const auto notice = RealNameWarnThree::Create();
        if (_isClose) notice->AddAgreeButton();
        Popup::Enqueue(notice);
    }
    // Not RealNameStep::OnClose, which would end the verification.
    Dialog::OnClose();
}
