#include "app/dialog/NameDialog.h"

#include "app/layer/SceneOrder.h"
#include "app/layer/Toast.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/scenes/Registration.h"
#include "app/sdk/EventDataStatistics.h"
#include "app/ui/InputPanel.h"
#include "app/utility/GameInfo.h"
#include "app/utility/RenamePlayer.h"
#include "game/ui/dialog/RegisterGenderDialog.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
constexpr float NameY = 212;
constexpr float InvitationY = NameY - 70;
constexpr float FieldX = 300;
constexpr float FieldHeight = 50;
constexpr float CaptionX = 118; // where captions end
constexpr size_t InviteCodeLength = 6;

std::shared_ptr<InputPanel> createNameField(float width, const LocalText& placeholder, size_t maxLength = 0) {
    return getEditBox({.bg = "#privacy_bg.png",
                       .size = {width, FieldHeight},
                       .color = Colors::Black,
                       .placeHolder = placeholder.resolve(),
                       .maxLength = maxLength,
                       .opacity = 255,
                       .position = Vec2{}});
}
} // namespace

NameDialog::NameDialog(Data data) : _type(data.type), _nameList(std::move(data.nameList)) {
    const bool isNewAccount = _type == NameDialogType::registration;
    setTitle(isNewAccount ? "CreateCharacter" : "change_name");
    _bg->addChild(label("昵称: ", {24, Colors::Black, 0}, CaptionX - 20),
                  {.at = Vec2{CaptionX, NameY}, .anchor = Anchor::Right});
    _nameBox = _bg->addChild(createNameField(340, "EnterANewName"), {.at = Vec2{FieldX, NameY}, .name = "nameBox"});
    _error = _bg->addChild(label({}, {18, Palette::Red, 0}, 0.85f * _bgSize.width),
                           {.at = Vec2{_cx, (NameY + InvitationY) / 2}, .name = "error"});
    setSureBtn();
    if (isNewAccount) {
        if (!_nameList.empty()) _nameBox->setText(_nameList.front());
        addRandomButton();
        setKeyHandler({}); // or the back key would press the button that creates the account
    } else {
        addPrice();
        setCloseBtn();
    }
}

void NameDialog::addPrice() {
    _bg->addChild(label({"ChangeNameMoney", {GameInfo::getChangeNameMoney()}}, {24, Colors::Black, 0}, 480),
                  {.at = Vec2{_cx, 272}});
}

void NameDialog::addRandomButton() {
    const auto showNextName = [this] {
        if (_nameList.size() < 2) return;
        _nameBox->setText(_nameList[_nextName]);
        _nextName = (_nextName + 1) % _nameList.size();
    };
    const auto button = _bg->addChild(ButtonFactory::pictureButton("#random_name.png", showNextName),
                                      {.at = Vec2{FieldX + 210, NameY}, .name = "random"});
    button->setNodeScale(0.7f);
}

void NameDialog::addInvitationInput() {
    const TextStyle style{20, Colors::Black, 0};
    _bg->addChild(label("邀请码: ", style, CaptionX - 20),
                  {.at = Vec2{CaptionX, InvitationY + 10}, .anchor = Anchor::Right});
    _bg->addChild(label("(选填)", {16, Palette::Slate, 0}, CaptionX - 20),
                  {.at = Vec2{CaptionX, InvitationY - 14}, .anchor = Anchor::Right});
    _invitationBox = _bg->addChild(createNameField(340, "请输入邀请码", InviteCodeLength),
                                   {.at = Vec2{FieldX, InvitationY}, .name = "invitationBox"});
}

void NameDialog::onEnterTransitionFinish() {
    pushEventListener<GC_REGISTER_ERR>([this](const GC_REGISTER_ERR& refusal) {
        _busy.release();
        showError(refusal.errMsg);
    });
    pushEventListener<GC_REGISTER_SUCCESS>([this](const GC_REGISTER_SUCCESS& reply) {
        _sureBtn->setEnabled(true);
        Registration::storeId(reply);
    });
}

void NameDialog::sureCallback() {
    const std::string name = _nameBox->getText();
    const std::string inviteCode = _invitationBox ? _invitationBox->getText() : "";
    if (Registration::hasEmoji(name + inviteCode)) return Toast::show("NameCannotEmoji");
    if (name.empty()) return Toast::show("NameCannotBeNull");
    if (_type == NameDialogType::changeName) return changeName(name);
    _sureBtn->setEnabled(false);
    registerAs(name, inviteCode);
}

void NameDialog::changeName(const std::string& name) {
    const auto onAnswer = [dialog = Weak<NameDialog>(this)](const GC_RESET_ROLE_NAME& reply) {
        if (reply.success == 1) {
            EventDataStatistics::event("rename");
            EventDataStatistics::event("changeNameSuccess");
        }
        if (!dialog) return;
        if (reply.success != 1) return dialog->showError(reply.errMsg);
        dialog->closeCallback();
        Toast::show("changeSuccess");
    };
    renamePlayer(name, onAnswer, {.control = _sureBtn});
}

void NameDialog::registerAs(const std::string& name, const std::string& inviteCode) {
    const bool isFirstTry = !_registration;
    const int gender = isFirstTry ? RegisterGenderDialog::Boy : _registration->sex;
    _registration = Registration::request();
    _registration->nickname = name;
    _registration->inviteCode = inviteCode;
    if (!isFirstTry) return _SendRegister(gender);
    ShowGenderDialog();
}

void NameDialog::ShowGenderDialog() {
    setVisible(false);
    const auto choice = RegisterGenderDialog::Create();
    choice->registerSelectHandler([dialog = Weak<NameDialog>(this)](int gender) {
        if (dialog) dialog->_SendRegister(gender);
    });
    parent()->addChild(choice, SceneOrder::Dialog);
}

void NameDialog::_SendRegister(int gender) {
    _busy.take();
    _registration->sex = gender;
    SendCG_REGISTER(*_registration);
    setVisible(true);
}

void NameDialog::showError(const std::string& errMsg) {
    _sureBtn->setEnabled(true);
    _error->setStringByKey(LocalText(errMsg));
}
