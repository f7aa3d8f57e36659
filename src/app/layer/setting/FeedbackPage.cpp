#include "app/layer/setting/FeedbackPage.h"

#include "app/events/PlayerEvents.h"
#include "app/i18n/i18n.h"
#include "app/layer/Toast.h"
#include "app/layer/setting/FeedbackChatLayer.h"
#include "app/layer/setting/FeedbackSubmitLayer.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/ColorRect.h"
#include "engine/Director.h"
#include "engine/Sprite.h"
#include "engine/ui/ListView.h"
#include "game/ui/PageFrame.h"
#include "game/ui/main/StackView.h"
#include "game/ui/main/ViewManager.h"
#include "varogame/Look.h"
#include "varogame/UIButton.h"

namespace {
constexpr float QuestionHeight = 72;
constexpr float QuestionGap = 10;
constexpr float ServerPatience = 10; // seconds
} // namespace

std::shared_ptr<StackView> FeedbackPage::CreateStacked() {
    const auto page = std::make_shared<StackView>("hide");
    page->addChild(std::make_shared<FeedbackPage>([] { G_ViewManager::Pop(); }));
    return page;
}

FeedbackPage::FeedbackPage(std::function<void()> onBack) {
    // Keeps the page below from showing through while one part fades into another.
    addChild(ColorRect::create(Palette::Midnight));
    _content = addChild(Node::create(Director::size()));
    _content->addChild(PageFrame::create("feedback", std::move(onBack)));
    const Rect body = PageFrame::body();
    const Size room{std::min(body.width - 40, 1000.f), body.height - 20};
    _list =
        _content->addChild(ListView::create(room, QuestionGap), Vec2{body.center().x - room.width / 2, body.y + 10});
    ShowList({});
    listen<GC_FEEDBACK_LIST>(this, &FeedbackPage::OnList);
    listen<FEEDBACK_STATE>(this, [this] { Ask(); });
    Ask();
}

void FeedbackPage::onExit() { _busy.release(); }

void FeedbackPage::Ask(int64_t feedBackId) {
    SendCG_FEEDBACK_LIST({.feedBackId = feedBackId});
    _busy.take();
    stopAction(_patience);
    _patience = after(ServerPatience, [this] {
        _busy.release();
        Toast::show("ServerNoAnswer");
    });
}

void FeedbackPage::AddRow(const std::string& text, bool isNew, std::function<void()> onTap) {
    const Size room{_list->width(), QuestionHeight};
    const auto button = UIButton::create(std::move(onTap));
    button->init9Sprite("#pb_white_rounded.png", room);
    button->getNormalNode()->setColor(Palette::Slate);
    button->getNormalNode()->setOpacity(140);
    button->setSwallowTouches(false);
    button->setEnableScroll(true);
    button->addChild(label(ReadyText(text), Style::Heading, room.width - 110),
                     {.at = Vec2{28, room.height / 2}, .anchor = Anchor::Left});
    if (isNew)
        button->addChild(Sprite::create("#main_ui_new.png"),
                         {.at = Vec2{room.width - 40, room.height / 2}, .name = "new"});
    _list->pushItem(button);
}

void FeedbackPage::ShowList(const GC_FEEDBACK_LIST& reply) {
    const float distance = _list->distance();
    _list->removeAllItems();
    AddRow("+ " + i18n::text("NewQuest"), false, [this] { OpenForm(); });
    for (const record::FeedBack& question : reply.feedBackList) {
        const bool isNew = question.readed == 0;
        AddRow(question.theme, isNew, [this, isNew, id = question.id] {
            Ask(id);
            if (isNew) UserInfo::setFeedback(0);
        });
    }
    _list->scrollTo(distance);
}

void FeedbackPage::OnList(const GC_FEEDBACK_LIST& reply) {
    _busy.release();
    stopAction(_patience);
    if (reply.feedBackId == 0) return ShowList(reply);
    if (_content->isVisible()) Open(std::make_shared<FeedbackChatLayer>(reply, [this](int64_t id) { Ask(id); }));
}

void FeedbackPage::OpenForm() {
    Open(std::make_shared<FeedbackSubmitLayer>([page = Weak<FeedbackPage>(this)] {
        if (page) page->Ask();
    }));
}

void FeedbackPage::Open(std::shared_ptr<Node> layer) {
    _content->setVisible(false);
    layer->whenExited([content = Weak<Node>(_content)] {
        if (content) content->setVisible(true);
    });
    addChild(std::move(layer));
}
