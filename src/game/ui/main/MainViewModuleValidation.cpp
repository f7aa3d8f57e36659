// The part of MainViewModule that deals with the real-name verification.
#include "app/layer/Toast.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/utility/GameInfo.h"
#include "app/utility/UserInfo.h"
#include "game/ui/Popup.h"
#include "game/ui/dialog/real/RealNameDialog.h"
#include "game/ui/dialog/real/RealNameWarnThree.h"
#include "game/ui/main/MainViewModule.h"

bool MainViewModule::ValidateComplete() const { return !GameInfo::getNeedValidate() || UserInfo::getIsValidate(); }

void MainViewModule::OfferValidation() {
    if (!ValidateComplete() && !std::exchange(_validationOffered, true)) RealNameDialog::Offer();
}

// The reward follows in a message of its own.
void MainViewModule::OnValidateSuccess(const GC_IDCARD_VALIDATE&, Dialog& form) {
    UserInfo::setIsValidate(true);
    form.OnClose();
}

void MainViewModule::OnValidateFail(const GC_IDCARD_VALIDATE& reply, Dialog& form) {
    Toast::show(LocalText(reply.errMsg.empty() ? "ValidationFailed" : reply.errMsg));
    if (++_validateFailCount < RealNameDialog::MostFailures) return;
    const auto notice = RealNameWarnThree::Create();
    if (form.HasClose()) notice->AddAgreeButton();
    form.OnClose();
    SetValidateInProgress(true);
    Popup::Enqueue(notice);
}
