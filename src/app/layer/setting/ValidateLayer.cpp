#include "app/layer/setting/ValidateLayer.h"

#include "app/events/PlayerEvents.h"
#include "app/layer/SceneOrder.h"
#include "app/layer/Toast.h"
#include "app/layer/setting/SettingParts.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/Actions.h"
#include "engine/Director.h"
#include "engine/Modules.h"
#include "engine/NineSlice.h"
#include "engine/Scene.h"
#include "varogame/Look.h"

namespace {
constexpr Size EntryField{260, 45};
constexpr float EntryX = 335;
constexpr float TypingRise = 150;
constexpr float ValidatePatience = 15; // seconds
constexpr TextStyle FormText{20, Colors::Black, 0};

struct OpenForm {
    Weak<ValidateLayer> form;
};
} // namespace

void ValidateLayer::show(std::function<void()> closeCallback) {
    Weak<ValidateLayer>& open = Modules::get<OpenForm>().form;
    if (open || !Director::runningScene()) return;
    open = Director::runningScene()->addChild(std::make_shared<ValidateLayer>(std::move(closeCallback)),
                                              SceneOrder::Notice - 1);
}

void ValidateLayer::close() {
    const Weak<ValidateLayer> form = std::exchange(Modules::get<OpenForm>().form, {});
    if (!form) return;
    const auto closeCallback = form->_closeCallback;
    form->removeFromParent();
    if (closeCallback) closeCallback();
}

ValidateLayer::ValidateLayer(std::function<void()> closeCallback) : _closeCallback(std::move(closeCallback)) {
    _titleFontSize = 30;
    setTitle("validate");
    _realName = AddField("真实姓名", "请输入您的姓名", 20, 276);
    _idCard = AddField("身份证号", "请输入您的身份证号", 18, 222);
    _error = _bg->addChild(label({}, {18, Palette::Red, 0}, 480), Vec2{_cx, 184});
    _submit = _bg->addChild(getGeneralButton({.text = "submit",
                                              .buttonSize = {210, 60},
                                              .index = ButtonColour::Yellow,
                                              .clickSelector = [this] { Submit(); }}),
                            {.at = Vec2{_cx, 138}, .name = "submit"});
    AddNotice();
    setCloseBtn();
    pushEventListener<GC_IDCARD_VALIDATE>(this, &ValidateLayer::receiveValidateResult);
}

std::shared_ptr<EditBox> ValidateLayer::AddField(const char* name, const char* hint, size_t maxLength, float y) {
    const float left = EntryX - EntryField.width / 2;
    _bg->addChild(label(name, FormText, left - 50), {.at = Vec2{left - 12, y}, .anchor = Anchor::Right});
    return _bg->addChild(EditBox::create({.size = EntryField,
                                          .background = "#pb_white_rounded.png",
                                          .fontSize = 22,
                                          .color = Colors::Black,
                                          .placeholder = LocalText(hint).resolve(),
                                          .placeholderSize = 18,
                                          .maxLength = maxLength,
                                          .onEvent = [this](EditBox::Event event) { OnEdit(event); }}),
                         {.at = Vec2{EntryX, y}, .name = name});
}

void ValidateLayer::AddNotice() {
    constexpr const char* Lines[] = {
        "根据文化部《网络游戏管理暂行办法》的要求，建立健康、良好的网络游戏环境，现对所",
        "有玩家进行实名认证，为了不影响您的正常游戏，请您及时进行实名认证，感谢您的配合。"};
    float y = 80;
    for (const char* line : Lines) {
        _bg->addChild(label(line, {14, Colors::Black, 0}, _bgSize.width - 60), Vec2{_cx, y});
        y -= 20;
    }
}

// Moves the form up, or the keyboard would cover it.
void ValidateLayer::OnEdit(EditBox::Event event) {
    if (event != EditBox::Event::Began && event != EditBox::Event::Ended) return;
    const float rise = event == EditBox::Event::Began ? TypingRise : 0;
    ShowError({});
    _bg->runAction(Actions::ease(Ease::SineOut, Actions::moveTo(0.1f, Director::center() + Vec2{0, rise})));
}

void ValidateLayer::Submit() {
    const std::string& idCard = _idCard->text();
    if (_realName->text().empty()) return ShowError("姓名不能为空");
    if (idCard.size() != 18 && idCard.size() != 15) return ShowError("身份证号长度不正确");
    disabled();
    ShowError({});
    SendCG_IDCARD_VALIDATE({.realName = _realName->text(), .idCard = idCard});
}

void ValidateLayer::ShowError(const LocalText& text) { _error->setStringByKey(text); }

void ValidateLayer::disabled() {
    setControlsEnabled(false);
    _busy = addChild(Sprite::create("#pb_reconnect_circle.png"), {.at = Director::center(), .scale = 0.8f});
    _busy->runAction(Actions::forever(Actions::rotateBy(1, 360)));
    _patience = after(ValidatePatience, [this] {
        enabled();
        ShowError("ServerNoAnswer");
    });
}

void ValidateLayer::enabled() {
    setControlsEnabled(true);
    stopAction(_patience);
    if (_busy) std::exchange(_busy, nullptr)->removeFromParent();
}

void ValidateLayer::setControlsEnabled(bool enabled) {
    for (const std::shared_ptr<Control>& control :
         {std::shared_ptr<Control>(_submit), std::shared_ptr<Control>(_closeBtn), std::shared_ptr<Control>(_realName),
          std::shared_ptr<Control>(_idCard)})
        control->setEnabled(enabled);
}

void ValidateLayer::receiveValidateResult(const GC_IDCARD_VALIDATE& reply) {
    enabled();
    if (reply.success != 1) return ShowError(LocalText(reply.errMsg));
    UserInfo::setIsValidate(true);
    EventManager::dispatchEvent(VALIDATE_SUCCESS{});
    if (!reply.errMsg.empty()) Toast::show(LocalText(reply.errMsg));
    close();
}

// Called by the close button and the back key.
void ValidateLayer::closeCallback() {
    if (_busy) return;
    close();
}
