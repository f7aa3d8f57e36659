#include "app/layer/main/SpectateTV.h"

#include "app/events/LinkEvents.h"
#include "app/layer/spectate/SpectateLayer.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/prepareinfo/PrepareinfoMessages.h"
#include "engine/Sprite.h"
#include "game/ui/main/ViewManager.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

SpectateTV::SpectateTV() {
    const auto set = Sprite::create("#main_spectate_tv_bg.png");
    const Vec2 screen{SetSize.width / 2, 63};
    set->addChild(Sprite::create("#main_spectate_tv.png"),
                  {.at = Vec2{SetSize.width / 2, SetSize.height + 16}, .z = -1});
    _rootLabel = set->addChild(paragraph({}, {18, {160, 220, 255}, 1}, {135, 62}, Align::Center), screen);
    _voidLabel =
        set->addChild(paragraph("暂时没有观战内容", {18, Palette::Steel, 1}, {135, 62}, Align::Center), screen);
    _rootLabel->setVisible(false);
    _voidLabel->setVisible(false);

    const auto button = addChild(ButtonFactory::faceButton(set, [] { OnClickTV(); }));
    button->setName("tv");
    listen<GC_GET_PLAYING_PLAYER>(this, &SpectateTV::_OnReceiveSpectatePlayerList);
    listen<ASK_ANEW>(this, &SpectateTV::_AskForPlayers);
}

void SpectateTV::_AskForPlayers() { SendCG_GET_PLAYING_PLAYER({.matchMode = 0}); }

void SpectateTV::OnClickTV() { G_ViewManager::Add(classic::SpectateLayer::Create()); }

void SpectateTV::_OnReceiveSpectatePlayerList(const GC_GET_PLAYING_PLAYER& reply) {
    _rootLabel->setVisible(!reply.players.empty());
    _voidLabel->setVisible(reply.players.empty());
    int cups = 0;
    for (const auto& player : reply.players) cups = std::max(cups, player.cups);
    _rootLabel->setStringByKey("%d 杯高手\n正在直播", {cups});
}
