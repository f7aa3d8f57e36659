#include "game/ui/main/WeChatBinding.h"

#include "app/layer/LoadingSign.h"
#include "app/layer/Toast.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/sdk/LoginWays.h"
#include "app/sdk/UShare.h"
#include "app/utility/GameInfo.h"
#include "engine/Platform.h"
#include "game/ClientConfig.h"
#include "game/ui/Popup.h"
#include "game/ui/dialog/Dialog.h"
#include "game/utility/Requests.h"
#include "host/Device.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {

class BindingPrompt : public Dialog {
public:
    explicit BindingPrompt(Callback authorise) {
        InitText("账号绑定", "授权绑定微信账号");
        _label->setY(50);
        AddAgreeButton("确定", std::move(authorise));
        _agreeButton->setY(-0.15f * DefaultSize.height);
        AddClose();
        AddToRoot(label("绑定微信将更好的保证游戏数据", {20}), {.at = Vec2{0, -140}});
        AddToRoot(label("如有疑问请关注【星火乱斗】微信公众号", {20}), {.at = Vec2{0, -165}});
    }
};

void reportBinding(const char* state) { G_Utility::SendStatisticsEvent("wx_bind", Json::object({{"state", state}})); }

} // namespace

void WeChatBinding::AddWeChatBoundID() {
    if (G_ClientConfig::IsDebug() || !G_ClientConfig::IsCanPay() || !GameInfo::getWeChatBoundID().empty()) return;
    const auto dialog = std::make_shared<BindingPrompt>([this](Dialog&) {
        UShare::OAuth(umSharePlatform::WEIXIN, [this](const Host::Authorization& data, umSharePlatform platform) {
            oauthLogin(data, platform);
        });
    });
    _dialog = dialog;
    Popup::Enqueue(dialog);
}

WeChatBinding::Login WeChatBinding::_StoredLogin() {
    return {GameInfo::getChannel(), GameInfo::getPlatformId(), GameInfo::getBoundId(), GameInfo::getWXAccess_token(),
            GameInfo::getWXRefresh_token()};
}

void WeChatBinding::_Store(const Login& login) {
    GameInfo::setChannel(login.channel);
    GameInfo::setPlatformId(login.platformId);
    GameInfo::setBoundId(login.boundId);
    GameInfo::setPlatformAccess_token(login.accessToken);
    GameInfo::setPlatformRefresh_token(login.refreshToken);
}

void WeChatBinding::oauthLogin(const Host::Authorization& data, umSharePlatform platform) {
    if (platform != umSharePlatform::WEIXIN) return;
    if (Platform::isAndroid()) Host::device().setLandscape();
    _former = _StoredLogin();
    _WeChatBoundID = data.openid;
    _Store({LoginChannel::WeChat, data.openid, data.openid, data.accessToken.value_or(data.access_token.value_or("")),
            data.refresh_token});
    SendCG_ADD_USER_BOUNDID({.Channel = GameInfo::getChannel(),
                             .BoundId = GameInfo::getBoundId(),
                             .AccessToken = GameInfo::getWXAccess_token()});
    reportBinding("click");
    LoadingSign::show();
}

void WeChatBinding::receiveAddUserBoundID(const GC_ADD_USER_BOUNDID& reply) {
    LoadingSign::hide();
    if (_WeChatBoundID.empty()) return;
    const std::string bound = std::exchange(_WeChatBoundID, {});
    // Even if the prompt has been closed meanwhile: otherwise the next login would go to the refused account.
    if (!reply.errMsg.empty()) _Store(_former);
    if (!_dialog) return;
    if (!reply.errMsg.empty()) return Toast::show("绑定失败，请尝试切换微信账号或联系客服");
    GameInfo::setWeChatBoundID(bound);
    _dialog->OnClose();
    Toast::show("绑定成功");
    reportBinding("success");
}
