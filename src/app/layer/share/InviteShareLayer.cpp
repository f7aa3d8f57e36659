#include "app/layer/share/InviteShareLayer.h"

#include "app/events/PlayerEvents.h"
#include "app/i18n/i18n.h"
#include "app/layer/Toast.h"
#include "app/layer/share/InviteShareItemList.h"
#include "app/layer/share/InviteShareModule.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/sdk/DeepLinkManager.h"
#include "app/sdk/Sharing.h"
#include "app/utility/UserInfo.h"
#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/Director.h"
#include "engine/Sprite.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Arrange.h"
#include "game/ui/main/ViewManager.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
constexpr int Host = 100011;
constexpr Vec2 RowsPlace{208, 107};
} // namespace

std::shared_ptr<InviteShareLayer> InviteShareLayer::create() { return std::make_shared<InviteShareLayer>(); }

InviteShareLayer::InviteShareLayer(std::string_view background) {
    Pictures::loadSheet("plist/ui_share");
    listen<SHARE_SUCESS>(this, &InviteShareLayer::_OnShared);
    addChild(ButtonFactory::shade(0.7f));
    _page = addChild(Node::create());
    const auto ground = _page->addChild(Sprite::create(background));
    _page->setScale(std::min(1.f, (Director::safeArea().width - 30) / ground->width()));
    const auto close = _page->addChild(ButtonFactory::pictureButton("#main_close.png", [this] { removeFromParent(); }),
                                       {.at = ground->size().at({0.48f, 0.45f}), .z = 2, .name = "close"});
    onBackKey(*this, [this] { removeFromParent(); });
}

InviteShareLayer::InviteShareLayer()
    : InviteShareLayer(fmt::format("bg_{}/bg_main_invite.png", i18n::getLangageFolder())) {
    _AddCode({RowsPlace.x, 227});
    _AddRows(RowsPlace);
    _AddLight({-345, -40});
    _AddHero({-345, -190});
    _AddInviteButton({RowsPlace.x, -218});
    _AddFirstTips(Sprite::create("#main_invite_tips_3.png"), {RowsPlace.x + 225, -218});
}

void InviteShareLayer::popup() {
    setPosition(Director::center());
    G_ViewManager::Add(shared_from_this());
}

void InviteShareLayer::_AddCode(Vec2 at) {
    const auto code = label(ReadyText(UserInfo::getInvitationCode()), Style::Title.in(Palette::Gold));
    _page->addChild(fit(row({label("InvitationCode", Style::Body), code}, 14), {560, 50}), at);
}

void InviteShareLayer::_AddRows(Vec2 top) {
    const InviteShareManager& shares = GetInviteShareInstance();
    float y = top.y;
    for (const InviteShareItemListData* data : {&shares.getRegist(), &shares.getFight()}) {
        _page->addChild(label(data->title, Style::Body.in(Palette::Cream), 560), Vec2{top.x, y + 54});
        _page->addChild(std::make_shared<InviteShareItemList>(*data), Vec2{top.x, y - 16});
        y -= 162;
    }
}

void InviteShareLayer::_AddLight(Vec2 at) {
    const auto light = _page->addChild(Sprite::create("#main_invite_effect1.png"), at);
    light->runAction(Actions::forever(Actions::animate(Animation::numbered("main_invite_effect%d.png", 1, 10, 0.1f))));
}

void InviteShareLayer::_AddHero(Vec2 at) {
    const auto hero = _page->addChild(Skeleton::createUnshared(fmt::format("spine/mainPlayer/{}", Host)), at);
    hero->setSkin(std::to_string(Host));
    hero->play("await", true);
}

void InviteShareLayer::_AddInviteButton(Vec2 at) {
    _page->addChild(
        ButtonFactory::createNormalYellowLabelButton(ButtonSize(240), "invite", [this] { _OnClickInvite(); }),
        {.at = at, .name = "invite"});
}

void InviteShareLayer::_AddFirstTips(std::shared_ptr<Node> tips, Vec2 at) {
    using namespace Actions;
    _firstTips = _page->addChild(tips, at);
    tips->runAction(forever(sequence({fadeTo(0.8f, 153), fadeTo(0.6f, 255)})));
    const auto refresh = [tips = tips.get()] { tips->setVisible(GetInviteShareInstance().getShareCount() == 0); };
    listen<GC_GET_SHARE_INFO>(this, refresh);
    refresh();
}

void InviteShareLayer::_OnClickInvite() {
    if (!canShare()) return Toast::show("InvitationsUnavailable");
    shareWeb(GetDeepLinkManager().createInvitation());
}

void InviteShareLayer::_OnShared() {
    GetInviteShareInstance().sendDailyShare();
    if (_firstTips) _firstTips->setVisible(false);
}
