#include "app/dialog/WeaponTrialDialog.h"

#include "engine/Log.h"

WeaponTrialDialog::WeaponTrialDialog(Data data)
    : BaseDialog({.sureCallback = std::move(data.sureCallback), .cancelCallback = std::move(data.cancelCallback)}) {
    logInfo("[WeaponTrialDialog] {}", data.content);
    setTitle("Tips");
    setContent(ReadyText(data.content));
    setSureBtn();
    setCancelBtn();
}
