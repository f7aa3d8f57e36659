#include "game/ui/EditProfileView.h"

#include "app/layer/Toast.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/scenes/Registration.h"
#include "app/sdk/VideoManager.h"
#include "app/utility/RenamePlayer.h"
#include "app/utility/UserInfo.h"
#include "game/ui/dialog/FormField.h"
#include "varogame/ButtonFactory.h"
#include "varogame/RadioGroup.h"

namespace {
constexpr Size PanelSize{640, 540};
constexpr float Left = -240;

// The server may also send 0 for a girl, for which the radio group has no button.
int buttonOf(int sex) { return sex == 1 ? 1 : 2; }
} // namespace

EditProfileView::EditProfileView(Data data)
    : _data{buttonOf(data.sex), std::move(data.nickName)}, _editSex(_data.sex), _editName(_data.nickName) {
    InitRoot();
    AddCompactBg("EditProfile", PanelSize);
    AddToRoot(label("Name", Style::Body), {.at = Vec2{Left, 146}, .anchor = Anchor::Left});
    _tips = AddToRoot(createFormTip(), {.at = Vec2{0, 46}});
    AddToRoot(label("GenderSelect", Style::Body), {.at = Vec2{Left, 8}, .anchor = Anchor::Left});
    AddToRoot(RadioGroupFactory::createSelectSexGroup([this](int index) { _editSex = index; }), {.at = Vec2{0, -50}})
        ->setHighlightedByIndex(_editSex);
    AddAgreeButton("Confirm", [this](Dialog&) {
        if (_TakeChanges()) _SendChanges();
    });
    _agreeButton->setY(-146);
    AddClose("#main_close.png");

    const auto onVideo = [this](const auto& event) { _OnVideo(event.video); };
    listen<VIDEO_MODIFY_PERSONAL_DATA>(this, onVideo);
    listen<VIDEO_MODIFY_PERSONAL_DATA_TOPON>(this, onVideo);
}

void EditProfileView::_OnShowEnd() {
    Dialog::_OnShowEnd();
    _editBox = AddToRoot(createFormField({.width = -2 * Left, .fontSize = 30, .placeholder = "editNnickname"}),
                         {.at = Vec2{0, 96}, .name = "nameBox"});
    _editBox->setText(_data.nickName);
}

std::shared_ptr<UIButton> EditProfileView::CreateVideoButton(const LocalText& text) {
    return ButtonFactory::createVideoButton({240, 70}, text, [this] {
        _awaitsVideo = _TakeChanges();
        if (_awaitsVideo) GetVideoManager().showOrGrant(VideoSlot::modifyPersonalData);
    });
}

bool EditProfileView::_TakeChanges() {
    _editName = _editBox->getText();
    const bool hasEmoji = Registration::hasEmoji(_editName);
    _tips->setStringByKey(hasEmoji ? "NameCannotEmoji" : "");
    if (hasEmoji) return false;
    if (_editSex != _data.sex || _editName != _data.nickName) return true;
    Toast::show("没有修改");
    return false;
}

void EditProfileView::_SendChanges() {
    const bool sexChanged = _editSex != _data.sex;
    const bool nameChanged = _editName != _data.nickName;
    _checkCount = int{sexChanged} + int{nameChanged};
    if (sexChanged) _SendSex(_editSex);
    if (nameChanged) _SendName(_editName);
}

void EditProfileView::_OnVideo(const VideoOutcome& video) {
    if (!video.isOver()) return;
    if (std::exchange(_awaitsVideo, false) && video.isRewarded()) _SendChanges();
}

void EditProfileView::_SendSex(int sex) {
    askServer<GC_RESET_SEX>(CG_RESET_SEX{.sex = sex},
                            [view = Weak<EditProfileView>(this), sex](const GC_RESET_SEX& reply) {
                                if (reply.success != 1) return Toast::show(LocalText(reply.errMsg));
                                UserInfo::setSex(sex);
                                if (!view) return;
                                view->_data.sex = sex;
                                view->_OnConfirmed(Types::Sex);
                            });
}

void EditProfileView::_SendName(const std::string& name) {
    renamePlayer(name, [view = Weak<EditProfileView>(this), name](const GC_RESET_ROLE_NAME& reply) {
        if (reply.success != 1) return Toast::show(LocalText(reply.errMsg));
        if (!view) return;
        view->_data.nickName = name;
        view->_OnConfirmed(Types::Name);
    });
}

void EditProfileView::_OnConfirmed(Types kind) {
    --_checkCount;
    if (_callHandler) _callHandler(kind, _data);
    if (_checkCount != 0) return;
    Toast::show("ProfileEditTip");
    OnClose();
}
