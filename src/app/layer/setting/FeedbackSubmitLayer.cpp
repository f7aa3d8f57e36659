#include "app/layer/setting/FeedbackSubmitLayer.h"

#include "app/layer/Toast.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/utility/AskServer.h"
#include "engine/ui/EditBox.h"
#include "game/ui/PageFrame.h"
#include "varogame/ButtonFactory.h"
#include "varogame/RadioGroup.h"

namespace {
constexpr float FormWidth = 900;
constexpr size_t LongestTheme = 20, LongestWords = 200;

std::shared_ptr<EditBox> createFeedbackField(const LocalText& hint, float size, float height, size_t maxLength) {
    return EditBox::create({.size = {FormWidth, height},
                            .background = "#pb_white_rounded.png",
                            .fontSize = size,
                            .color = Palette::Ink,
                            .placeholder = hint.resolve(),
                            .maxLength = maxLength,
                            .wraps = height > 100});
}
} // namespace

FeedbackSubmitLayer::FeedbackSubmitLayer(std::function<void()> onSent) : _onSent(std::move(onSent)) {
    addChild(PageFrame::create("feedback", [this] { removeFromParent(); }));
    const auto types = RadioGroup::create(
        {.buttons = {{"battle_question"}, {"charge_question"}, {"account_question"}, {"other_question"}},
         .buttonSize = {220, 64},
         .space = 6,
         .eventHandler = [this](int type) { _feedbackType = type; }});
    _theme = createFeedbackField("SendQAContent", 30, 62, LongestTheme);
    _words = createFeedbackField("InputQAContent", 24, 220, LongestWords);
    _submit = ButtonFactory::createNormalYellowLabelButton(260, "submit", [this] { Submit(); });
    _submit->setName("submit");
    _theme->setName("theme");
    _words->setName("words");
    addChild(column({label("choose_question_type", Style::Heading), types, _theme, _words, _submit}, 18),
             pinTo(PageFrame::body(), Anchor::Center));
}

void FeedbackSubmitLayer::Submit() {
    if (_theme->text().empty()) return Toast::show("TitleCannotBeNull");
    if (_words->text().empty()) return Toast::show("ContentNoEmpty");
    const CG_CREATE_FEEDBACK question{
        .feedBackType = _feedbackType, .theme = _theme->text(), .content = _words->text()};
    const auto onReply = [form = Weak<FeedbackSubmitLayer>(this), onSent = _onSent](const GC_CREATE_FEEDBACK& reply) {
        if (reply.success != 1) return Toast::show(LocalText(reply.errMsg));
        Toast::show("QACommitted");
        onSent();
        if (form) form->removeFromParent();
    };
    askServer<GC_CREATE_FEEDBACK>(question, onReply, {.control = Weak<Control>(_submit)});
}
