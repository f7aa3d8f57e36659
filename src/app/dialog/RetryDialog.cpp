#include "app/dialog/RetryDialog.h"

#include "varogame/UIButton.h"

RetryDialog::RetryDialog(Data data) : _retry(std::move(data.retry)) {
    setTitle("ConnectionFailed");
    setContent(ReadyText(data.cause));
    setSureBtn();
    _sureBtn->setMyString("TryAgain");
}

// Closes first, since a try that fails at once opens the next dialog.
void RetryDialog::sureCallback() {
    closeCallback();
    if (_retry) _retry();
}
