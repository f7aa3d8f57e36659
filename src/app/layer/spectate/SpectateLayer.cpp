#include "app/layer/spectate/SpectateLayer.h"

#include "app/layer/spectate/SpectateRoomModule.h"
#include "app/layer/spectate/SpectateRoomTable.h"
#include "app/messages_cn/prepareinfo/PrepareinfoMessages.h"
#include "app/sdk/EventDataStatistics.h"
#include "engine/Director.h"
#include "game/ui/main/ViewManager.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"
#include "varogame/DialogFrame.h"

namespace classic {
namespace {
constexpr Size PanelSize{913, 563};
} // namespace

SpectateLayer::SpectateLayer() : _module(SpectateRoomModule::Create()) {
    addChild(ButtonFactory::shade(), Director::center());
    onBackKey(*this, [this] { removeFromParent(); });
    listen<GC_GET_PLAYING_PLAYER>(this, [this](const GC_GET_PLAYING_PLAYER& reply) {
        _module->OnReceiveInFightBrawlerArray(reply);
        _empty->setVisible(_module->List().isEmpty());
    });
    listen<GC_WATCH_BATTLE_KEY>(this, [this](const GC_WATCH_BATTLE_KEY& reply) { _module->OnReceiveKey(reply); });
    addPanel();
    _module->SendGetList();
    keep(G_ViewManager::HoldController());
    EventDataStatistics::event("clickSpectate");
}

void SpectateLayer::addPanel() {
    const auto panel = addChild(Node::create(), Director::center());
    const auto card = panel->addChild(DialogFrame::create(PanelSize));
    DialogFrame::addBar(*card, "精彩战局", {907, 81}, 241);
    DialogFrame::addClose(*card, {410, 241}, [this] { removeFromParent(); });
    _empty = panel->addChild(label("暂无观战内容，请刷新重试", DialogFrame::Heading, 800), Vec2{0, 10});
    _empty->setVisible(false);
    panel->addChild(SpectateRoomTable::Create(_module->List()), Vec2{-SpectateRoomTable::ViewSize.width / 2, -195});
    panel->addChild(ButtonFactory::createNormalBlueLabelButton(
                        {180, 66}, "刷新", [this] { _module->SendGetList(); }, 24),
                    {.at = Vec2{0, -236}, .name = "refresh"});
}

} // namespace classic
