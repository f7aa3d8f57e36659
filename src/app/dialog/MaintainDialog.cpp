#include "app/dialog/MaintainDialog.h"

#include "MyApp.h"
#include "app/utility/TextTools.h"
#include "engine/Clock.h"
#include "varogame/LocalText.h"

namespace {
// In days, hours and minutes, and never less than a minute.
std::string timeLeftUntil(int64_t openTime) {
    constexpr std::pair<int64_t, std::string_view> Units[] = {{86400, "day"}, {3600, "hour"}, {60, "minute"}};
    int64_t seconds = std::max<int64_t>(openTime / 1000 - Clock::nowSeconds(), 60);
    std::string text;
    for (const auto& [length, key] : Units) {
        if (seconds >= length) text += std::to_string(seconds / length) + LocalText(key).resolve();
        seconds %= length;
    }
    return text;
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
