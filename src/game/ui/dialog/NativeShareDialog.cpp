#include "game/ui/dialog/NativeShareDialog.h"

#include "Settings.h"
#include "app/i18n/i18n.h"
#include "app/layer/Toast.h"
#include "engine/Log.h"
#include "engine/NineSlice.h"
#include "game/utility/Requests.h"
#include "host/Accounts.h"
#include "host/Sharing.h"
#include "varogame/ButtonFactory.h"

namespace {
void shareCallback(umSharePlatform, Host::ShareStatus status, const std::string& errorMsg) {
    logInfo("[NativeShareDialog] stCode: {}, errorMsg: {}", static_cast<int>(status), errorMsg);
}
} // namespace

std::shared_ptr<NativeShareDialog> NativeShareDialog::Create() { return std::make_shared<NativeShareDialog>(); }

NativeShareDialog::NativeShareDialog() {
    InitRoot();
    AddBg({}, {540, 378});
    AddText("快找好友一起玩吧");
    AddInviteButton();
    AddClose();
}

void NativeShareDialog::AddBg(const LocalText& title, Size size) {
    Dialog::AddBg(title, size);
    _root->addChild(Sprite::create("#main_ui_Invite.png"), Vec2{0, size.height / 2 - 46});
    const Vec2 corner = -size.center();
    AddToRoot(Sprite::create("#main_setting_cdkicon1.png"), {.at = corner + Vec2{20, 50}, .scale = 1.5f});
    AddToRoot(Sprite::create("#main_setting_cdkicon2.png"), {.at = corner + Vec2{85, 25}, .scale = 1.5f})
        ->setFlippedX(true);
}

void NativeShareDialog::AddText(const LocalText& text) {
    Dialog::AddText(text);
    if (_label) _label->setY(40);
}

void NativeShareDialog::AddInviteButton() {
    const auto face = NineSlice::create("#main_ui_Invitebtn.png", {262, 99});
    face->addChild(Sprite::create("#main_ui_wx.png"), Vec2{58, 52});
    face->addChild(UILanguageLabel::create({.text = "去邀请", .size = 35, .outline = {Colors::Black, 3}}),
                   Vec2{166, 52});
    const auto button = ButtonFactory::faceButton(face);
    AddCustomAgreeButton(button, [this](Dialog&) { _OnClickShare(); });
    button->setY(-_bgSize.height / 2 + 124);
}

void NativeShareDialog::_OnClickShare() {
    if (Host::accounts().isWXAppInstalled().value_or(false)) {
        const Host::ShareContent card{
            .title = i18n::text("刚组了一局3分钟吃鸡，来跟我双排！"),
            .text = i18n::text("超好玩的2D吃鸡游戏！真实枪械英雄技能随机搭配！和我一起战斗吧！"),
            .image = Settings::current().shareIconUrl,
            .url = Settings::current().shareLinkUrl};
        Host::sharing().directShare(umSharePlatform::WechatSession, card, shareCallback);
        G_Utility::SendStatisticsEvent("wx_invite_friend");
    } else {
        Toast::show("分享失败, 未安装微信");
    }
    OnClose();
}
