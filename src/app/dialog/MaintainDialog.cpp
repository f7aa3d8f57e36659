#include "app/dialog/MaintainDialog.h"

#include "MyApp.h"
#include "engine/Clock.h"
#include "varogame/LocalText.h"

namespace {
constexpr std::string_view Placeholder = "@@";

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
    std::string notice = data.content;
    if (data.openTime <= 0) return notice;
    const std::string left = timeLeftUntil(data.openTime);
    for (size_t at = notice.find(Placeholder); at != std::string::npos;
         at = notice.find(Placeholder, at + left.size())) {
        notice.replace(at, Placeholder.size(), left);
    }
    return notice;
}
} // namespace

MaintainDialog::MaintainDialog(const Data& data) {
    setTitle("SystemNotice");
    setContent(noticeOf(data));
    setSureBtn();
}

void MaintainDialog::sureCallback() {
    closeCallback();
    MyApp::start();
}
