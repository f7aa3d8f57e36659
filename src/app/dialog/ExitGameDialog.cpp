#include "app/dialog/ExitGameDialog.h"

#include "varogame/LocalText.h"

ExitGameDialog::ExitGameDialog(Data data) : BaseDialog(std::move(data)) {
    setTitle("Tips");
    setContent("exitGameDialogContent");
    setCancelBtn();
    setSureBtn();
}
