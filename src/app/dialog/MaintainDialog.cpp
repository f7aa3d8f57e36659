#include "app/dialog/MaintainDialog.h"

#include "MyApp.h"
#include "app/utility/TextTools.h"
#include "app/utility/TimeTexts.h"
#include "engine/Clock.h"
#include "varogame/LocalText.h"

namespace {
// In whole minutes, at least one.
std::string timeLeftUntil(int64_t openTime) {
    const int64_t minutes = std::max<int64_t>((openTime / 1000 - Clock::nowSeconds()) / 60, 1);
    return timeInUnits(minutes * 60, 3, "");
}

std::string noticeOf(const MaintainDialog::Data& data) {
    return data.openTime > 0 ? replaceAll(data.content, "@@", timeLeftUntil(data.openTime)) : data.content;
}
} // namespace

MaintainDialog::MaintainDialog(const Data& data) {
    setTitle("SystemNotice");
    setContent(ReadyText(noticeOf(data)));
    setSureBtn();
}

void MaintainDialog::sureCallback() {
    closeCallback();
    MyApp::start();
}
