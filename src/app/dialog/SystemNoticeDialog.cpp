#include "app/dialog/SystemNoticeDialog.h"

#include "app/manager/NetworkManager.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/ui/RichText.h"
#include "app/utility/GameMarks.h"
#include "engine/NineSlice.h"
#include "engine/ui/ScrollView.h"
#include "varogame/Look.h"

namespace {
constexpr Size NoticeView{850, 380};
constexpr float ParagraphSpace = 10;
} // namespace

SystemNoticeDialog::SystemNoticeDialog(Data data) : _closed(std::move(data.closeCallback)) {
    setBg({880, 511});
    setTitle("system_bulletin");
    setCloseBtn();
    if (const GC_SYSTEM_ANNOUNCE* notice = NetworkManager::getSystemNotice()) {
        GameInfo::setSystemNotice(notice->announceId);
        showContents(notice->contents);
    } else {
        _bg->addChild(label("no_announcement", {40, Colors::White, 2, Colors::Black}, 0.8f * _bgSize.width),
                      Vec2{_cx, _cy});
    }
}

void SystemNoticeDialog::showContents(const std::vector<std::string>& contents) {
    std::vector<std::shared_ptr<RichText>> paragraphs;
    float height = -ParagraphSpace;
    for (const std::string& text : contents) {
        paragraphs.push_back(RichText::create());
        paragraphs.back()->init({{.txt = text, .color = Colors::Black, .fontSize = 20}}, 0.8f * NoticeView.width);
        height += paragraphs.back()->getHeight() + ParagraphSpace;
    }
    const auto view = _bg->addChild(ScrollView::create(NoticeView), Vec2{_cx - NoticeView.width / 2, 50});
    view->setContainerSize({NoticeView.width, std::max(height, NoticeView.height)});
    view->setTouchEnabled(height > NoticeView.height);
    float top = std::max(height, NoticeView.height);
    for (const auto& paragraph : paragraphs) {
        view->container().addChild(paragraph);
        paragraph->setPos({0.08f * NoticeView.width, top});
        top -= paragraph->getHeight() + ParagraphSpace;
    }
    view->jumpToTop();
}

void SystemNoticeDialog::closeCallback() {
    const auto closed = _closed;
    BaseDialog::closeCallback();
    if (closed) closed();
}
