#include "game/ui/login/CreateRolePanel.h"

#include "app/scenes/Registration.h"
#include "app/utility/AskServer.h"
#include "game/ui/dialog/FormField.h"
#include "varogame/ButtonFactory.h"
#include "varogame/RadioGroup.h"

CreateRolePanel::CreateRolePanel(const GC_NEED_REGISTER& data)
    : _names(data.nameList), _request(Registration::request()) {
    InitRoot();
    setPosition({});
    AddBg("创建角色");
    AddToRoot(label("昵称", Style::Body), {.at = Vec2{-170, 92}, .anchor = Anchor::Right});
    _editBox = AddToRoot(createFormField({.width = 360, .fontSize = 36, .placeholder = "点击输入昵称"}),
                         {.at = Vec2{30, 92}, .name = "nameBox"});
    if (!_names.empty()) _editBox->setText(_names.front());
    AddToRoot(ButtonFactory::pictureButton("#login_dice.png", [this] { _OnClickRandom(); }),
              {.at = Vec2{254, 92}, .name = "dice"});
    _tips = AddToRoot(createFormTip(), {.at = Vec2{0, 40}});
    AddToRoot(label("性别选择", Style::Body), {.at = Vec2{-170, -24}, .anchor = Anchor::Right});
    AddToRoot(RadioGroupFactory::createSelectSexGroup([this](int index) { _OnClickSex(index); }),
              {.at = Vec2{-150, -24}, .anchor = Anchor::Left});
    AddAgreeButton("确定", [this](Dialog&) { _OnClickConfirm(); });
    setKeyHandler({}); // the back key must not create an account
    _OnShowEnd();
}

void CreateRolePanel::ShowError(const LocalText& errMsg) {
    _busy.release();
    stopAction(_patience);
    _tips->setStringByKey(errMsg);
}

void CreateRolePanel::_OnClickRandom() {
    if (_names.empty()) return;
    _nameIndex = (_nameIndex + 1) % _names.size();
    _editBox->setText(_names[_nameIndex]);
}

void CreateRolePanel::_OnClickConfirm() {
    if (Registration::hasEmoji(_editBox->getText())) return ShowError("NameCannotEmoji");
    _tips->setString({});
    _request.nickname = _editBox->getText();
    SendCG_REGISTER(_request);
    _busy.take();
    // On success, the login's reply comes.
    _patience = after(AskOptions{}.patience, [this] { ShowError("ServerNoAnswer"); });
}
