#include "app/layer/chat/PlayerChatLayer.h"

#include "app/events/SocialEvents.h"
#include "app/i18n/i18n.h"
#include "app/layer/Toast.h"
#include "app/layer/chat/ChatList.h"
#include "app/layer/chat/FriendChatLayer.h"
#include "app/layer/chat/PlayerChatHeadMenu.h"
#include "app/layer/chat/PlayerChatTableView.h"
#include "app/layer/chat/QuickChatLayer.h"
#include "app/manager/EventManager.h"
#include "app/sdk/EventDataStatistics.h"
#include "app/ui/Layout.h"
#include "engine/Actions.h"
#include "engine/ColorRect.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "engine/text/Utf8.h"
#include "engine/ui/Arrange.h"
#include "engine/ui/EditBox.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"
#include "varogame/RadioGroup.h"

namespace classic {
namespace {

constexpr size_t TextMaxLength = 50;
constexpr float MoveDuration = 0.2f;
constexpr float BlackLine = 4;
constexpr float TopBarHeight = 64, InputHeight = 88;
constexpr Color LineColor = Palette::Ink, GroundColor{208, 225, 243}, TopBarColor{52, 82, 128};
constexpr Size InputSize{394, 46}, SendButton{115, 71}, QuickButton{56, 71};
constexpr float InputGap = 6;
constexpr Outline ButtonRim{{27, 91, 169}, 2};

} // namespace

PlayerChatLayer::PlayerChatLayer() {
    setSize({PlayerChatCell::Width + safeMargin().left, Director::size().height});
    addChild(ButtonFactory::touchFullScreenButton([this] { _OnClose(); }));
    onBackKey(*this, [this] { _OnClose(); });
    _AddGround();
    const auto column = addChild(Node::create({PlayerChatCell::Width, height()}), Vec2{safeMargin().left, 0});
    column->addChild(RadioGroupFactory::createChatPage(), Vec2{100, height() - TopBarHeight / 2});
    _view = column->addChild(
        PlayerChatTableView::Create({PlayerChatCell::Width - BlackLine, height() - TopBarHeight - InputHeight}),
        Vec2{0, InputHeight});
    _AddInput(*column);
    addChild(PlayerChatHeadMenu::Create());
    listen<CHAT_CLOSE>(this, &PlayerChatLayer::_OnClose);
}

PlayerChatLayer::~PlayerChatLayer() = default;

void PlayerChatLayer::_AddGround() {
    addChild(ButtonFactory::touchButton(size()), size().center());
    addChild(ColorRect::create(LineColor, size()));
    const float inner = width() - BlackLine;
    addChild(ColorRect::create(GroundColor, {inner, height()}));
    addChild(ColorRect::create(TopBarColor, {inner, TopBarHeight}), Vec2{0, height() - TopBarHeight});
    addChild(NineSlice::create("#pb_chat_bg_1.png", {inner, InputHeight}), {.anchor = Anchor::BottomLeft});

    const auto face = Sprite::create("#pb_chat_fold_btn.png");
    face->addChild(Sprite::create("#pb_chat_fold_arrow.png"), face->size().center() - Vec2{3, 0});
    addChild(ButtonFactory::faceButton(face, [this] { _OnClose(); }),
             {.at = Vec2{width() + 25, height() / 2}, .name = "foldChat"});
}

void PlayerChatLayer::_AddInput(Node& column) {
    _inputBox = EditBox::create({.size = InputSize,
                                 .background = "#pb_chat_input_box.png",
                                 .fontSize = 24,
                                 .color = {170, 177, 205},
                                 .placeholder = i18n::text("点击输入"),
                                 .maxLength = TextMaxLength,
                                 .returnKey = EditBox::ReturnKey::Send});
    _inputBox->setName("chatLine");
    const auto quick = UIButton::create(
        [this](UIButton& button) { _OnQuickChat(toLocal(button.toWorld(button.size().at(Anchor::Top)))); });
    quick->setName("quickChat");
    quick->init9Sprite("#pb_chat_btn_1.png", QuickButton);
    quick->getNormalNode()->addChild(Sprite::create("#pb_chat_quick_btn.png"), QuickButton.center());
    const auto send = UIButton::create([this] { _OnSend(); });
    send->setName("sendLine");
    send->init9SpriteLabel("#pb_chat_btn_1.png", SendButton, {.text = "发送", .size = 24, .outline = ButtonRim});
    column.addChild(row({_inputBox, quick, send}, InputGap),
                    {.at = Vec2{InputGap, InputHeight / 2}, .anchor = Anchor::Left});
}

void PlayerChatLayer::Show() {
    if (std::exchange(_runing, true)) return;
    using namespace Actions;
    EventDataStatistics::event("clickChatWindow");
    setPosition({-width(), 0});
    runAction(sequence({moveTo(MoveDuration, {}), call([this] { _runing = false; })}));
}

void PlayerChatLayer::Hide() {
    if (std::exchange(_runing, true)) return;
    using namespace Actions;
    EventDataStatistics::event("closeChatWindow");
    runAction(sequence({moveTo(MoveDuration, {-width(), 0}), removeSelf()}));
}

void PlayerChatLayer::_OnClose() {
    Hide();
    EventManager::dispatchEvent(CHAT_UNREAD_RED{.visible = _view->Unread() > 0});
}

void PlayerChatLayer::_OnSend() {
    const std::string& text = _inputBox->text();
    if (text.empty()) return Toast::show("ContentNoEmpty");
    if (FriendChatLayer::isEmoji(text)) return Toast::show("SignatureDontUseEmoji");
    if (Utf8::length(text) > TextMaxLength) return Toast::show("文本过长无法发送");
    GetChatListInstance().Send(text);
    _inputBox->setText("");
}

void PlayerChatLayer::_OnQuickChat(Vec2 above) {
    EventDataStatistics::event("clickQuickMsg");
    addChild(QuickChatLayer::Create(), above)->AddSelectCallFunc([this](const std::string& phrase) {
        _inputBox->setText(phrase);
        _OnSend();
    });
}

} // namespace classic
