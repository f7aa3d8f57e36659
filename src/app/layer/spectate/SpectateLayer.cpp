#include "app/layer/spectate/SpectateLayer.h"

#include "app/layer/spectate/SpectateRoomModule.h"
#include "app/layer/spectate/SpectateRoomTable.h"
#include "app/messages_cn/prepareinfo/PrepareinfoMessages.h"
#include "app/sdk/EventDataStatistics.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "game/ui/main/ViewManager.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace classic {
namespace {
constexpr Size PanelSize{913, 563};
constexpr Size TitleSize{907, 81};
constexpr int VeilOpacity = 102;
} // namespace

SpectateLayer::SpectateLayer() : _module(SpectateRoomModule::Create()) {
    addChild(ButtonFactory::shade(VeilOpacity), Director::center());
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
    panel->addChild(NineSlice::create("#dialog_bg1.png", PanelSize));
    panel->addChild(NineSlice::create("#dialog_title_bg.png", TitleSize), Vec2{0, 241});
    panel->addChild(label("精彩战局", Style::Title, 600), Vec2{0, 243});
    panel->addChild(ButtonFactory::pictureButton("#main_close.png", [this] { removeFromParent(); }),
                    {.at = Vec2{410, 243}, .name = "close"});
    _empty = panel->addChild(label("暂无观战内容，请刷新重试", Style::Heading.in(Palette::Silver), 800), Vec2{0, 10});
    _empty->setVisible(false);
    panel->addChild(SpectateRoomTable::Create(_module->List()), Vec2{-SpectateRoomTable::ViewSize.width / 2, -195});
    panel->addChild(ButtonFactory::createNormalBlueLabelButton(
                        {180, 66}, "刷新", [this] { _module->SendGetList(); }, 24),
                    {.at = Vec2{0, -236}, .name = "refresh"});
}

} // namespace classic
