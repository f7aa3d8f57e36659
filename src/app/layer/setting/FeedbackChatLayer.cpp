#include "app/layer/setting/FeedbackChatLayer.h"

#include "app/layer/Toast.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/utility/AskServer.h"
#include "app/utility/UserInfo.h"
#include "engine/NineSlice.h"
#include "engine/ui/EditBox.h"
#include "engine/ui/ListView.h"
#include "game/ui/PageFrame.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
constexpr float TalkWidth = 960;
constexpr float WordsWidth = 800;
constexpr float WordsIndent = 30;
constexpr float ReplyRow = 92;
constexpr size_t LongestReply = 45;
} // namespace

FeedbackChatLayer::FeedbackChatLayer(const GC_FEEDBACK_LIST& talk, std::function<void(int64_t feedBackId)> ask)
    : _feedBackId(talk.feedBackId), _ask(std::move(ask)) {
    addChild(PageFrame::create("feedback", [this] {
        removeFromParent();
        _ask(0);
    }));
    const Rect body = PageFrame::body();
    _list = addChild(ListView::create({TalkWidth, body.height - ReplyRow - 10}, 14),
                     Vec2{body.center().x - TalkWidth / 2, body.y + ReplyRow});
    for (const record::FeedBack& message : talk.feedBackList) AddMessage(message.userName, message.content);
    AddReplyField();
}

void FeedbackChatLayer::AddReplyField() {
    _field = EditBox::create({.size = {TalkWidth - 220, 62},
                              .background = "#pb_white_rounded.png",
                              .fontSize = 30,
                              .color = Palette::Ink,
                              .placeholder = LocalText("SendQAContent").resolve(),
                              .maxLength = LongestReply});
    _field->setName("reply");
    _send = ButtonFactory::createNormalYellowLabelButton(200, "send", [this] { Send(); });
    _send->setName("send");
    addChild(row({_field, _send}, 16), pinTo(PageFrame::body(), Anchor::Bottom, {0, 8}));
}

void FeedbackChatLayer::AddMessage(const std::string& userName, const std::string& content) {
    const bool isOwn = userName == UserInfo::getUserName();
    const auto name = label(ReadyText(userName + ":"), Style::Heading.in(isOwn ? Palette::Gold : Palette::Steel), 800);
    const auto words = paragraph(ReadyText(content), {24, Palette::Ink, 0}, {WordsWidth, 0});
    const Size sheet{words->width() + 40, words->height() + 24};
    const auto bubble = NineSlice::create("#pb_white_rounded.png", sheet);
    bubble->addChild(words, {.at = sheet.center(), .anchor = Anchor::Center});
    const auto indented = Node::create({TalkWidth, sheet.height});
    indented->addChild(bubble, Vec2{WordsIndent + sheet.width / 2, sheet.height / 2});
    _list->pushItem(column({name, indented}, 4, Align::Left));
    _list->jumpToBottom();
}

void FeedbackChatLayer::Send() {
    const std::string content = _field->text();
    if (content.empty()) return Toast::show("ContentNoEmpty");
    const auto onReply = [content, talk = Weak<FeedbackChatLayer>(this)](const GC_CREATE_FEEDBACK& reply) {
        if (reply.success != 1) return Toast::show(LocalText(reply.errMsg));
        Toast::show("QACommitted");
        if (talk) talk->OnSent(content);
    };
    askServer<GC_CREATE_FEEDBACK>(CG_CREATE_FEEDBACK{.feedBackId = _feedBackId, .content = content}, onReply,
                                  {.control = Weak<Control>(_send)});
}

void FeedbackChatLayer::OnSent(const std::string& content) {
    AddMessage(UserInfo::getUserName(), content);
    // The player may have begun to type the next message.
    if (_field->text() == content) _field->setText("");
    _ask(_feedBackId);
    _ask(0);
}
