#include "app/layer/setting/SettingLayer_cn.h"

#include "app/events/PlayerEvents.h"
#include "app/i18n/i18n.h"
#include "app/layer/setting/CDKDialog.h"
#include "app/layer/setting/SettingParts.h"
#include "app/manager/GameManager.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/sdk/EventDataStatistics.h"
#include "app/utility/UserInfo.h"
#include "engine/Sprite.h"
#include "game/ClientConfig.h"
#include "game/ui/Popup.h"
#include "game/ui/main/MainViewModule.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
constexpr Color BoundColor{108, 255, 0}, UnboundColor{255, 234, 0};
constexpr Size SettingButton{266, 76};

bool hasAccountPart() { return !G_ClientConfig::IsAudit() && !G_ClientConfig::IsBaseAPK(); }
} // namespace

void SettingLayer::OnEnterContext(const ViewArgs& args) {
    PageView::OnEnterContext(args);
    std::vector<Nodes> columns{
        {createSettingSection("language_selection", label("english", Style::Body)),
         createSettingSection("sound_effect_setting", createSettingSwitches({{"bgm", createMusicToggle()},
                                                                             {"sound_effect", createSoundToggle()}}))}};
    if (hasAccountPart()) {
        columns.front().push_back(AddCustomerService());
        columns.push_back({AddAccount(), AddButtons()});
    }
    addSettingBoard(*Root(), columns);
    initBoundState();
    Listen<CHANGE_BOUND_STATE>(this, &SettingLayer::initBoundState);
    Listen<GC_CDK_EXCHANGE>(this, &SettingLayer::_OnReceiveCDKRewar);
}

std::shared_ptr<Node> SettingLayer::AddCustomerService() {
    const bool isOpening = G_ClientConfig::values().AndroidChannel == "oppo";
    return createSettingSection("contact_customer_service",
                                paragraph(isOpening ? "客服通道正在努力开通中，敬请期待~" : "customer_service_tip",
                                          {20, Colors::White}, {394, 0}, Align::Center));
}

std::shared_ptr<Node> SettingLayer::AddAccount() {
    const auto state = label("未绑定", Style::Body);
    _boundState = state;
    return createSettingSection(
        "account_setting",
        column({state, paragraph("logon_wechat_tip", {20, Colors::White}, {SettingWidth - 30, 0}, Align::Center)}, 10));
}

std::shared_ptr<Node> SettingLayer::AddButtons() {
    const auto logOut = ButtonFactory::createNormalRedLabelButton(SettingButton, "exit_logon", [] {
        EventDataStatistics::event("logout");
        GameManager::logout(1);
    });
    logOut->setName("logout");
    const auto codes =
        ButtonFactory::createNormalYellowIconButton(SettingButton, {}, "#main_setting_cdkicon1.png", [this] {
            if (!MainViewModule::get().checkUnlockState(MainViewModule::LuckDrawmatchTimes)) CreateCDKDialog();
        });
    codes->setCaption("礼包码兑换");
    codes->setName("codes");
    return row({logOut, codes}, 20);
}

void SettingLayer::initBoundState() {
    if (!_boundState) return;
    const bool isBound = UserInfo::getUserBoundState() != 0;
    _boundState->setMyString("(" + i18n::text(isBound ? "已绑定" : "未绑定") + ")");
    _boundState->setColor(isBound ? BoundColor : UnboundColor);
}

void SettingLayer::CreateCDKDialog() {
    const auto dialog = std::make_shared<CDKDialog>();
    _codeDialog = dialog;
    Popup::Enqueue(dialog);
}

void SettingLayer::_OnReceiveCDKRewar(const GC_CDK_EXCHANGE& reply) {
    if (!_codeDialog) return;
    reply.errMsg.empty() ? _codeDialog->OnClose() : _codeDialog->ShowError(ReadyText(reply.errMsg));
}
